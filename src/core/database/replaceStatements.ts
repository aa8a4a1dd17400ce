import type { SyncRow, SyncType } from '@client/contract/baseData';
import type { EntityClass } from './entities/table';

/** In characters, at up to three bytes each: some SQLite builds reject statements above a million bytes. */
const MAX_STATEMENT_LENGTH = 300_000;

/** Pasted text can hold NUL characters, which would end the statement. */
const withoutNul = (text: string) => (text.includes('\0') ? text.replaceAll('\0', '') : text);

/** Most values have no quote, and looking for one is much faster than replacing none. */
const escaped = (text: string) => (text.includes("'") ? text.replaceAll("'", "''") : text);

const quote = (text: string) => `'${escaped(withoutNul(text))}'`;

/** Queries compare these columns with 0: a record in use, and a partner of all shops. */
const zeroIfMissing: readonly string[] = ['delflag', 'invid'];

/** A missing or non-string field is stored as "undefined", which is read back as absent. */
const literal = (value: unknown) => quote(typeof value === 'string' ? value : 'undefined');

/** Older servers omit the flag, in which case a style keeps its current one. */
function comboFlag(row: SyncRow): string {
  const flag = row.comboFlag;
  if (flag === undefined) {
    return `COALESCE((SELECT CASE WHEN "comboFlag" = 1 THEN 1 ELSE 0 END FROM "spu" WHERE "id" = ${literal(row.id)}), 0)`;
  }
  if (flag === 0 || flag === 1 || flag === '0' || flag === '1') return String(flag);
  throw new Error(`Invalid comboFlag: ${flag}`);
}

/** Statements that write the rows, at most `chunk` rows each. */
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
    const value = row[name] ?? (zeroIfMissing.includes(name) ? '0' : undefined);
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
