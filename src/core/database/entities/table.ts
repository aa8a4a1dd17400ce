/** One column of a local table. `Value` is the field's type in a record. */
export interface Column<Value> {
  readonly type: 'varchar' | 'integer';
  readonly primary?: true;
  readonly nullable?: true;
  readonly default?: number;
  /** The field's value when the server sent none. */
  readonly absent: Value;
}

export type Columns = Readonly<Record<string, Column<unknown>>>;

export type RecordOf<Table extends Columns> = {
  -readonly [Name in keyof Table]: Table[Name] extends Column<infer Value> ? Value : never;
};

/** An entity class with its table definition. */
export interface EntityClass<Entity extends object = object> {
  new (): Entity;
  readonly tableName: string;
  /** In the order in which rows are written. */
  readonly columns: Columns;
}

export const key: Column<string> = { type: 'varchar', primary: true, absent: '' };
export const text: Column<string> = { type: 'varchar', absent: '' };
export const optionalText: Column<string | undefined> = {
  type: 'varchar',
  nullable: true,
  absent: undefined,
};
export const integer: Column<number> = { type: 'integer', absent: 0 };
export const optionalInteger: Column<number | undefined> = {
  type: 'integer',
  nullable: true,
  absent: undefined,
};

/**
 * Base class of an entity: `class Brand extends tableOf('brand', { id: key, … }) {}`. TypeORM is large and
 * loaded on the first query, so entities are defined without it and `openDatabase` registers them.
 */
export function tableOf<Table extends Columns>(
  tableName: string,
  columns: Table,
): EntityClass<RecordOf<Table>> {
  const records = class {} as new () => RecordOf<Table>;
  return Object.assign(records, { tableName, columns });
}
