import type { AccountSet, TableDefinition } from './AccountSet';

/** The name of a record, or an empty text when there is none with this id. */
export const nameOf = <Row extends { id: string; name: string }>(
  set: AccountSet,
  table: TableDefinition<Row>,
  id: string | undefined,
) => set.table(table).find(id)?.name ?? '';
