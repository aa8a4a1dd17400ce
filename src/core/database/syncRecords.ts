import type { SyncType } from '@client/contract/baseData';
import type { EntityManager } from 'typeorm';
import type { Database } from './Database';
import { DBSyncSchema } from './entities/DBSyncSchema';

const shopEntryOf = (type: SyncType) => `${type} shop`;

async function read(database: Database, epid: string, entry: string): Promise<string> {
  const record = await database.getRepository(DBSyncSchema).findOneBy({ epid, table: entry });
  return record?.lastSyncTime ?? '';
}

const note = (manager: EntityManager, ...record: [epid: string, entry: string, value: string]) =>
  manager.query('REPLACE INTO "db_sync_schema" ("epid", "table", "lastSyncTime") VALUES (?, ?, ?)', record);

/** Noted in place of a time while the table keeps its rows until all are loaded again. */
export const RELOADING = 'reloading';

/** When the type was last synchronised, or `RELOADING`. Empty if the table lacks rows. */
export const readSyncTime = (database: Database, epid: string, type: SyncType): Promise<string> =>
  read(database, epid, type);

export const noteSyncTime = (
  manager: EntityManager,
  epid: string,
  type: SyncType,
  time: string,
): Promise<void> => note(manager, epid, type, time);

/** The shop whose rows the table holds. Empty if none was noted. */
export const readSyncedShop = (database: Database, epid: string, type: SyncType): Promise<string> =>
  read(database, epid, shopEntryOf(type));

export const noteSyncedShop = (
  manager: EntityManager,
  epid: string,
  type: SyncType,
  shopId: string,
): Promise<void> => note(manager, epid, shopEntryOf(type), shopId);
