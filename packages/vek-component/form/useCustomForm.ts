/** Gives a list whose first element is the form: its values by field name, read and written from anywhere. */
export { type FormInstance, useForm as useCustomForm } from 'rc-field-form';
