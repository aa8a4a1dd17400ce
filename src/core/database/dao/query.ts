import type { ObjectLiteral, SelectQueryBuilder } from 'typeorm';
import type { Spu } from '../entities/Spu';
import type { EntityClass } from '../entities/table';
import type { Id } from './BaseDao';

/**
 * Adds a condition that one of the columns contains the text; "%" and "_" match literally. A value that the
 * server omitted is stored as "undefined" and never matches.
 */
export function whereContains<Entity extends ObjectLiteral>(
  query: SelectQueryBuilder<Entity>,
  columns: readonly string[],
  text: string,
): void {
  // Named after its column, so that one query can have several such conditions.
  const name = `text_${columns[0]}`;
  const matches = columns.map((column) => {
    const path = `${query.alias}.${column}`;
    return `(${path} LIKE :${name} ESCAPE '\\' AND ${path} <> 'undefined')`;
  });
  query.andWhere(`(${matches.join(' OR ')})`, { [name]: `%${text.replace(/[\\%_]/g, '\\$&')}%` });
}

/**
 * Adds a condition that a style column of ","-joined ids contains one of the ids. The style table must be
 * aliased "spu".
 */
export function multiQueryWidthIds<Entity extends ObjectLiteral>(
  query: SelectQueryBuilder<Entity>,
  ids: string | number | readonly Id[],
  field: keyof Spu,
): SelectQueryBuilder<Entity> {
  // The parameters are named after the column, so that one query can filter by several columns.
  const params = Object.fromEntries(
    String(ids)
      .split(',')
      .map((id, index) => [`${field}${index}`, `%,${id},%`]),
  );
  const conditions = Object.keys(params).map((name) => `',' || spu.${field} || ',' LIKE :${name}`);
  return query.andWhere(`(${conditions.join(' OR ')})`, params);
}

export const withoutDoubleQuotes = (text: string | undefined) => (text ?? '').replaceAll('"', '');

/** Column names are interpolated into SQL, so only the table's own columns are allowed. */
export const isColumn = (entity: EntityClass, name: string | undefined): name is string =>
  name !== undefined && Object.hasOwn(entity.columns, name);

/** A missing limit, or 0, returns every row. */
export function page<Entity extends ObjectLiteral>(
  query: SelectQueryBuilder<Entity>,
  limit = 0,
  offset = 0,
): SelectQueryBuilder<Entity> {
  return limit ? query.limit(limit).offset(offset) : query;
}
