import * as SQLite from 'expo-sqlite';
import type { DatabaseFiles } from './types';

const LOCK = 'local-database';
const FILE_KEY = 'local-database-file';
/** A page that is reloaded may start before the one before it has let go. */
const WAIT_FOR_LOCK_MS = 3000;

let lock: Promise<boolean> | undefined;
let open: { name: string; database: Promise<SQLite.SQLiteDatabase> } | undefined;
let reading: Promise<unknown> = Promise.resolve();

/**
 * Whether this page has the files. One page at a time can, and only one that came over a safe connection; the data
 * of all others lie in memory. Asked before the first file, as SQLite looks for its files once.
 */
function holdFiles(): Promise<boolean> {
  lock ??= new Promise((resolve) => {
    if (!navigator.locks) return resolve(false);
    const holdUntilThePageIsLeft = () => new Promise<never>(() => resolve(true));
    navigator.locks
      .request(LOCK, { signal: AbortSignal.timeout(WAIT_FOR_LOCK_MS) }, holdUntilThePageIsLeft)
      .catch(() => resolve(false));
  });
  return lock;
}

async function remove(name: string): Promise<void> {
  await SQLite.deleteDatabaseAsync(name);
  await SQLite.deleteDatabaseAsync(`${name}-journal`);
}

// SQLite shares one connection among all who open a file, and the first who closes it closes it for all. A second
// connection would take the transaction of the first for one that a crash left behind, and undo it. So the file is
// opened once, and who reads it whole does so through that connection or before it is there.

function openDatabaseAsync(name: string): Promise<SQLite.SQLiteDatabase> {
  const database = reading.then(() => SQLite.openDatabaseAsync(name));
  open = { name, database };
  return database;
}

async function readClosed(name: string): Promise<Uint8Array> {
  const database = await SQLite.openDatabaseAsync(name);
  return database.serializeAsync().finally(() => database.closeAsync());
}

export const databaseFiles: DatabaseFiles = {
  // Each page that is written is a call to the browser, which takes long in a private window.
  pragmas: ['PRAGMA page_size = 32768', 'PRAGMA cache_size = -32000'],
  async driverFor(name) {
    if (await holdFiles()) {
      // There is room for a few files only, so the one that was used before goes.
      const left = localStorage.getItem(FILE_KEY);
      if (left && left !== name) await remove(left);
      localStorage.setItem(FILE_KEY, name);
    } else if (open && open.name !== name) {
      await remove(open.name);
    }
    return { type: 'expo', database: name, driver: { openDatabaseAsync } };
  },
  remove,
  pathOf: (name) => name,
  newest: () => open?.name ?? localStorage.getItem(FILE_KEY) ?? undefined,
  async read(name) {
    if (databaseFiles.newest() !== name) return [];
    await holdFiles();
    if (open) return [{ name, content: await (await open.database).serializeAsync() }];
    const content = readClosed(name);
    reading = content.catch(() => {});
    return [{ name, content: await content }];
  },
};
