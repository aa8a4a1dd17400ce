import type { SyncRow, SyncType } from '@client/contract/baseData';
import type { EntityClass } from './entities/table';

/** In characters, of which each may take three bytes: some SQLite builds refuse a statement above a million. */
const MAX_STATEMENT_LENGTH = 300_000;

const quote = (text: string) => `'${text.replaceAll("'", "''")}'`;

/** A field that is missing or no text is kept as "undefined", which readers take for absent. */
const literal = (value: unknown) => quote(typeof value === 'string' ? value : 'undefined');

/** Older servers leave the flag out: a style then keeps the one it has. */
function comboFlag(row: SyncRow): string {
  const flag = row.comboFlag;
  if (flag === undefined) {
    return `COALESCE((SELECT CASE WHEN "comboFlag" = 1 THEN 1 ELSE 0 END FROM "spu" WHERE "id" = ${literal(row.id)}), 0)`;
  }
  if (flag === 0 || flag === 1 || flag === '0' || flag === '1') return String(flag);
  throw new Error(`Invalid comboFlag: ${flag}`);
}

/** Statements that write the rows, each of at most `chunk` of them. */
export function* replaceStatements(
  type: SyncType,
  entity: EntityClass,
  rows: readonly SyncRow[],
  chunk: number,
): Generator<string> {
  const names = Object.keys(entity.columns);
  const head = `REPLACE INTO "${entity.tableName}" (${names.map((name) => `"${name}"`).join(',')}) VALUES `;
  const written = (row: SyncRow, name: string) => {
    if (name === 'comboFlag' && type === 'dres_style') return comboFlag(row);
    const value = row[name];
    return literal(name === 'optime' && typeof value === 'string' ? value.replaceAll('-', '/') : value);
  };

  let tuples: string[] = [];
  let length = 0;
  for (const row of rows) {
    const tuple = `(${names.map((name) => written(row, name)).join(',')})`;
    if (tuples.length === chunk || (tuples.length && length + tuple.length > MAX_STATEMENT_LENGTH)) {
      yield head + tuples.join(',');
      tuples = [];
      length = 0;
    }
    tuples.push(tuple);
    length += tuple.length;
  }
  if (tuples.length) yield head + tuples.join(',');
}
