import { key, optionalText, tableOf } from './table';

/** When a table was last synchronised. Without a time it is loaded in full. */
export class DBSyncSchema extends tableOf('db_sync_schema', {
  epid: key,
  /** The sync type. */
  table: key,
  lastSyncTime: optionalText,
}) {}
