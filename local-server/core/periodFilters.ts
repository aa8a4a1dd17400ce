/** Filters by the first and the last day of a field that holds a date, with or without the time of day. */
export const periodFilters = <Field extends string>(field: Field) => ({
  timeStart: (row: Record<Field, unknown>, day: string) => String(row[field]) >= day,
  timeEnd: (row: Record<Field, unknown>, day: string) => String(row[field]).slice(0, day.length) <= day,
});
