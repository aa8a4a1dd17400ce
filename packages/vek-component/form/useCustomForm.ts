/** Returns a tuple whose first element is the form instance, which reads and writes values by field name. */
export { type FormInstance, useForm as useCustomForm } from 'rc-field-form';
