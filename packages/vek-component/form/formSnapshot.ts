import type { FormInstance } from './useCustomForm';

export type FormValues = Record<string, unknown>;

const isRecord = (value: unknown): value is FormValues =>
  typeof value === 'object' && value !== null && Object.getPrototypeOf(value) === Object.prototype;

/** Copies arrays and plain objects. Other values, such as dates, are never mutated and can be shared. */
function copy<Value>(value: Value): Value {
  if (Array.isArray(value)) return value.map(copy) as Value;
  if (!isRecord(value)) return value;
  return Object.fromEntries(Object.entries(value).map(([key, each]) => [key, copy(each)])) as Value;
}

type Form = Pick<FormInstance<FormValues>, 'getFieldsValue' | 'setFields'>;

export const snapshotFormValues = (form: Form): FormValues => copy(form.getFieldsValue(true) ?? {});

/** The snapshot's fields with their values, plus undefined for every field set since. */
export function buildRestoreFields(snapshot: FormValues, current: FormValues) {
  const names = new Set([...Object.keys(snapshot), ...Object.keys(current)]);
  return [...names].map((name) => ({ name, value: snapshot[name] }));
}

export function restoreFormValues(form: Form, snapshot: FormValues): void {
  form.setFields(buildRestoreFields(snapshot, form.getFieldsValue(true) ?? {}));
}
