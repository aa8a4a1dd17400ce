import * as SQLite from 'expo-sqlite';
import { sharedStorage } from '../browser/siteStorage';
import { timeoutSignal } from '../browser/timeoutSignal';
import { sendAhead } from './sendAhead';
import type { DatabaseFiles } from './types';

const LOCK = 'local-database';
const FILE_KEY = 'local-database-file';
/** After a reload, the new page may start before the old one has released the lock. */
const WAIT_FOR_LOCK_MS = 3000;

let lock: Promise<boolean> | undefined;
let open: { name: string; database: Promise<SQLite.SQLiteDatabase> } | undefined;
let reading: Promise<unknown> = Promise.resolve();

/**
 * Whether this page can use the files. Only one page at a time can, and only in a secure context; all others
 * keep their data in memory. Call before opening the first file, because SQLite checks for files only once.
 */
function holdFiles(): Promise<boolean> {
  lock ??= new Promise((resolve) => {
    if (!navigator.locks) return resolve(false);
    const holdUntilThePageIsLeft = () => new Promise<never>(() => resolve(true));
    navigator.locks
      .request(LOCK, { signal: timeoutSignal(WAIT_FOR_LOCK_MS) }, holdUntilThePageIsLeft)
      .catch(() => resolve(false));
  });
  return lock;
}

async function remove(name: string): Promise<void> {
  await SQLite.deleteDatabaseAsync(name);
  await SQLite.deleteDatabaseAsync(`${name}-journal`);
}

// SQLite shares one connection between all callers that open a file, and the first close ends it for all. A second
// connection would treat the first one's transaction as left over from a crash and roll it back. So the file is opened
// once, and a full read either uses that connection or happens before it exists.

function openDatabaseAsync(name: string): Promise<SQLite.SQLiteDatabase> {
  const database = reading.then(async () => {
    const opened = await SQLite.openDatabaseAsync(name);
    sendAhead(opened);
    return opened;
  });
  open = { name, database };
  return database;
}

async function readClosed(name: string): Promise<Uint8Array> {
  const database = await SQLite.openDatabaseAsync(name);
  return database.serializeAsync().finally(() => database.closeAsync());
}

export const databaseFiles: DatabaseFiles = {
  // Each page write is a call into the browser, which is slow in a private window.
  pragmas: ['PRAGMA page_size = 32768', 'PRAGMA cache_size = -32000'],
  async driverFor(name) {
    if (await holdFiles()) {
      // The pool holds only a few files, so delete the previous one.
      const left = sharedStorage.get(FILE_KEY);
      if (left && left !== name) await remove(left);
      sharedStorage.set(FILE_KEY, name);
    } else if (open && open.name !== name) {
      await remove(open.name);
    }
    return { type: 'expo', database: name, driver: { openDatabaseAsync } };
  },
  remove,
  pathOf: (name) => name,
  newest: () => open?.name ?? sharedStorage.get(FILE_KEY),
  async read(name) {
    if (databaseFiles.newest() !== name) return [];
    await holdFiles();
    if (open) return [{ name, content: await (await open.database).serializeAsync() }];
    const content = readClosed(name);
    reading = content.catch(() => {});
    return [{ name, content: await content }];
  },
};
