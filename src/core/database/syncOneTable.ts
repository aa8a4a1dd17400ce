import type { SyncPage, SyncRow } from '@client/contract/baseData';
import type { EntityManager } from 'typeorm';
import type { Database } from './Database';
import type { EntityClass } from './entities/table';

export interface TableSync {
  database: Database;
  entity: EntityClass;
  /** Requests all rows, not only the changed ones. */
  isWhole: boolean;
  fetchPage(afterKey: string): Promise<SyncPage>;
  writeRows(rows: readonly SyncRow[], manager: EntityManager): Promise<void>;
  noteTime(time: string, manager: EntityManager): Promise<void>;
  /** Called after each page, with the number of rows received so far. */
  onReceive(received: number, total: number): void;
  /** Called after each change to the table. */
  onChange(): void;
}

/** Each transaction rewrites most index pages, so a small one takes about as long as a large one. */
const ROWS_PER_WRITE = 10_000;

/** Keys that one statement deletes. */
const DELETE_CHUNK = 500;

/**
 * Synchronises one table, page by page. Deleted rows are removed last, together with saving the sync time, so
 * that every row the server has stays readable during the run and after a failure.
 */
export async function syncOneTable(sync: TableSync): Promise<void> {
  const { database, entity } = sync;
  const key = Object.keys(entity.columns).find((name) => entity.columns[name]?.primary)!;
  const newestBefore = sync.isWhole ? await newestRow(database, entity) : null;

  let page = await sync.fetchPage('');
  const { syncTime, total, deletedKeys = [] } = page;
  // A full load deletes stale rows by their position in the file, so nothing may leave a gap before that.
  if (deletedKeys.length && !sync.isWhole) {
    await database.write((manager) => deleteRows(manager, entity, key, deletedKeys));
    sync.onChange();
  }
  let received = 0;
  let rows: SyncRow[] = [];
  while (true) {
    rows = rows.concat(page.rows);
    received += page.rows.length;
    sync.onReceive(received, total);
    const last = page.rows.at(-1);
    // Prefetch the next page while writing rows. A failure surfaces when that page is awaited.
    const next = page.more && last ? sync.fetchPage(String(last[key])) : undefined;
    next?.catch(() => {});
    if (rows.length >= ROWS_PER_WRITE || (!next && rows.length)) {
      const written = rows;
      rows = [];
      await database.write((manager) => sync.writeRows(written, manager));
      sync.onChange();
    }
    if (!next) break;
    page = await next;
  }

  await database.write(async (manager) => {
    // A replaced row moves to the end of the table, so rows still at the front were not sent again.
    if (newestBefore !== null) {
      await manager.query(`DELETE FROM "${entity.tableName}" WHERE rowid <= ?`, [newestBefore]);
    }
    await sync.noteTime(syncTime, manager);
  });
}

async function newestRow(database: Database, entity: EntityClass): Promise<number | null> {
  const query = `SELECT MAX(rowid) AS "newest" FROM "${entity.tableName}"`;
  const [row] = await database.getRepository(entity).query(query);
  return row.newest;
}

async function deleteRows(
  manager: EntityManager,
  entity: EntityClass,
  key: string,
  keys: readonly string[],
): Promise<void> {
  for (let start = 0; start < keys.length; start += DELETE_CHUNK) {
    const chunk = keys.slice(start, start + DELETE_CHUNK);
    const marks = chunk.map(() => '?').join(',');
    await manager.query(`DELETE FROM "${entity.tableName}" WHERE "${key}" IN (${marks})`, chunk);
  }
}
