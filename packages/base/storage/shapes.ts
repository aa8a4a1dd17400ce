/** Checks a stored value, which an older version of the client or another tab may have written. */
export type Shape<Value> = (value: unknown) => value is Value;

export const isText: Shape<string> = (value) => typeof value === 'string';
export const isNumber: Shape<number> = (value) => typeof value === 'number';
export const isFlag: Shape<boolean> = (value) => typeof value === 'boolean';
export const isId: Shape<string | number> = (value): value is string | number =>
  isText(value) || isNumber(value);

export const oneOf =
  <Value>(values: readonly Value[]): Shape<Value> =>
  (value): value is Value =>
    (values as readonly unknown[]).includes(value);

/** A value of an enumeration of numbers. */
export const enumOf = <Value extends number>(values: Record<string, string | Value>): Shape<Value> =>
  oneOf(Object.values(values).filter((value) => typeof value === 'number'));

/** A list. Without `isEntry` its entries are trusted. */
export const listOf =
  <Value>(isEntry: Shape<Value> = (_): _ is Value => true): Shape<Value[]> =>
  (value): value is Value[] =>
    Array.isArray(value) && value.every(isEntry);

/** An object whose `fields` have these shapes. Its other fields are trusted. */
export const recordOf =
  <Value extends object>(fields: { [Name in keyof Value]?: Shape<Value[Name]> } = {}): Shape<Value> =>
  (value): value is Value =>
    typeof value === 'object' &&
    value !== null &&
    !Array.isArray(value) &&
    Object.entries(fields).every(([name, isField]) =>
      (isField as Shape<unknown>)((value as Record<string, unknown>)[name]),
    );
