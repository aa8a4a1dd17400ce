import { type ReportField, textOf } from './reportFields';

/** Makes entries whose titles end in a colon. */
export const withColon =
  <Field extends string>(fields: Partial<Record<Field, ReportField>>) =>
  (field: Field) => ({ field, title: () => `${textOf(fields[field]!.title)}:` });
