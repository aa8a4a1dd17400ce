import type { SyncType } from '@client/contract/baseData';
import type { EntityManager } from 'typeorm';
import type { Database } from './Database';
import { DBSyncSchema } from './entities/DBSyncSchema';

/** When the type was last synchronised. Empty if never, or if it needs a full reload. */
export async function readSyncTime(database: Database, epid: string, type: SyncType): Promise<string> {
  const record = await database.getRepository(DBSyncSchema).findOneBy({ epid, table: type });
  return record?.lastSyncTime ?? '';
}

export async function noteSyncTime(
  manager: EntityManager,
  epid: string,
  type: SyncType,
  time: string,
): Promise<void> {
  await manager.query('REPLACE INTO "db_sync_schema" ("epid", "table", "lastSyncTime") VALUES (?, ?, ?)', [
    epid,
    type,
    time,
  ]);
}
