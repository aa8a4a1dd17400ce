/*
 * Checks that a snapshot is independent of later changes to the form and that restoring it also
 * resets fields added afterwards.
 */
import { render } from '@testing-library/react-native';
import Form from 'rc-field-form';
import { restoreFormValues, snapshotFormValues } from './formSnapshot';
import { type FormInstance, useCustomForm } from './useCustomForm';

test('a restored form has its old values back and loses the fields set since', () => {
  let form!: FormInstance;
  function Page() {
    [form] = useCustomForm();
    return <Form form={form} component={false} />;
  }
  // Rendering assigns `form`, so it must come first.
  render(<Page />);
  form.setFieldsValue({ shop: { id: 3 }, tags: [{ id: 1 }] });
  const snapshot = snapshotFormValues(form);

  // Mutates the list in place, which a shallow snapshot would pick up.
  form.getFieldValue('tags').push({ id: 2 });
  form.setFieldsValue({ shop: { id: 4 }, remark: 'late' });
  restoreFormValues(form, snapshot);

  expect(form.getFieldsValue(true)).toEqual({ shop: { id: 3 }, tags: [{ id: 1 }], remark: undefined });
});
