import type { SyncPage, SyncRow } from '@client/contract/baseData';
import type { EntityManager } from 'typeorm';
import type { Database } from './Database';
import type { EntityClass } from './entities/table';

export interface TableSync {
  database: Database;
  entity: EntityClass;
  /** Requests all rows, not only the changed ones. */
  isWhole: boolean;
  rowsPerWrite: number;
  fetchPage(afterKey: string): Promise<SyncPage>;
  writeRows(rows: readonly SyncRow[], manager: EntityManager): Promise<void>;
  noteTime(time: string, manager: EntityManager): Promise<void>;
  /** Called after each page, with the number of rows received so far. */
  onReceive(received: number, total: number): void;
  /** Called after each change to the table. */
  onChange(): void;
}

/** Keys that one statement deletes. */
const DELETE_CHUNK = 500;

/**
 * Synchronises one table. The next rows are fetched while the previous ones are written. Rows that a full load no
 * longer has are removed with the last write, which also saves the sync time, so that every row the server has stays
 * readable during the run and after a failure.
 */
export async function syncOneTable(sync: TableSync): Promise<void> {
  const { database, entity } = sync;
  const key = Object.keys(entity.columns).find((name) => entity.columns[name]?.primary)!;
  const newestBefore = sync.isWhole ? await newestRow(database, entity) : null;

  const first = await sync.fetchPage('');
  const { syncTime = '', deletedKeys = [] } = first;
  // A full load deletes stale rows by their position in the file, so nothing may leave a gap before that.
  if (deletedKeys.length && !sync.isWhole) {
    await database.write((manager) => deleteRows(manager, entity, key, deletedKeys));
    sync.onChange();
  }

  const writer: Writer = { isBusy: false, hasEnded: false };
  const batches = fetchBatches(sync, first, key, writer);
  try {
    let batch = await batches.next();
    while (!batch.done) {
      const { rows, isLast } = batch.value;
      writer.isBusy = true;
      const next = batches.next();
      // A failed request is reported once these rows are written.
      next.catch(() => {});
      await database.write(async (manager) => {
        await sync.writeRows(rows, manager);
        if (!isLast) return;
        // A replaced row moves to the end of the table, so rows still at the front were not sent again.
        if (newestBefore !== null) {
          await manager.query(`DELETE FROM "${entity.tableName}" WHERE rowid <= ?`, [newestBefore]);
        }
        await sync.noteTime(syncTime, manager);
      });
      writer.isBusy = false;
      if (rows.length) sync.onChange();
      batch = await next;
    }
  } finally {
    writer.hasEnded = true;
  }
}

interface Batch {
  rows: SyncRow[];
  isLast: boolean;
}

interface Writer {
  isBusy: boolean;
  hasEnded: boolean;
}

/** The rows of all pages, in batches for one transaction each. Requests no more pages once the writer has ended. */
async function* fetchBatches(
  { fetchPage, onReceive, rowsPerWrite }: TableSync,
  first: SyncPage,
  key: string,
  writer: Readonly<Writer>,
): AsyncGenerator<Batch, void> {
  let rows: SyncRow[] = [];
  let received = 0;
  for (let page = first; !writer.hasEnded; ) {
    rows = rows.concat(page.rows);
    received += page.rows.length;
    onReceive(received, first.total);
    const last = page.rows.at(-1);
    const isLast = !page.more || !last;
    // While nothing is being written, fewer rows are enough.
    if (isLast || rows.length >= (writer.isBusy ? rowsPerWrite : rowsPerWrite / 2)) {
      yield { rows, isLast };
      rows = [];
    }
    if (isLast) return;
    page = await fetchPage(String(last[key]));
  }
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
