import { key, optionalText, tableOf } from './table';

/** When a table was last synchronised. Without a time it is loaded in full. */
export class DBSyncSchema extends tableOf('db_sync_schema', {
  epid: key,
  /** The sync type, or the entry beside it that holds the table's shop: see `syncRecords`. */
  table: key,
  lastSyncTime: optionalText,
}) {}
