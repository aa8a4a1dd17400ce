import { sumOf } from './numbers';

/** A predicate, or the values that fields must have. A value that is undefined or empty matches every row. */
export type Where<Row> = Partial<Row> | ((row: Row) => boolean);

type TextField<Row> = { [Field in keyof Row]: Row[Field] extends string ? Field : never }[keyof Row];

export function filterRows<Row extends object>(rows: readonly Row[], where: Where<Row> = {}): Row[] {
  if (typeof where === 'function') return rows.filter(where);
  const fields = (Object.keys(where) as (keyof Row)[]).filter(
    (field) => where[field] !== undefined && where[field] !== '',
  );
  if (!fields.length) return [...rows];
  return rows.filter((row) => fields.every((field) => row[field] === where[field]));
}

/** The exact sum of one field over the matching rows. */
export const sumRows = <Row extends object>(
  rows: readonly Row[],
  field: TextField<Row>,
  where?: Where<Row>,
) => sumOf(filterRows(rows, where).map((row) => row[field] as string));

export type Group<Row, Field extends keyof Row> = Record<Field, string> & { rows: [Row, ...Row[]] };

interface Grouping<Row, Field> {
  where?: Where<Row>;
  by: (row: Row) => string;
  sum: readonly Field[];
}

/** Filters, groups and sums. Groups are in the order of their first rows. */
export function sumGroups<Row extends object, Field extends TextField<Row>>(
  rows: readonly Row[],
  { where, by, sum }: Grouping<Row, Field>,
): Map<string, Group<Row, Field>> {
  const groups = new Map<string, [Row, ...Row[]]>();
  for (const row of filterRows(rows, where)) {
    const key = by(row);
    const group = groups.get(key);
    if (group) group.push(row);
    else groups.set(key, [row]);
  }
  return new Map(
    [...groups].map(([key, members]) => {
      const sums = Object.fromEntries(sum.map((field) => [field, sumRows(members, field)]));
      return [key, { ...(sums as Record<Field, string>), rows: members }];
    }),
  );
}
