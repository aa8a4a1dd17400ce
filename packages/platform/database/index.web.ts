import * as SQLite from 'expo-sqlite';
import { UnavailableError } from '../unavailable';
import { DatabaseInUseError } from './DatabaseInUseError';
import type { DatabaseFiles } from './types';

const LOCK = 'local-database';
const FILE_KEY = 'local-database-file';
/** A page that is reloaded may start before the one before it has let go. */
const WAIT_FOR_LOCK_MS = 3000;

let lock: Promise<void> | undefined;

/** One page at a time can open the files. Once SQLite has failed to, it never tries again, so this is asked first. */
function holdFiles(): Promise<void> {
  lock ??= new Promise<void>((resolve, reject) => {
    const holdUntilThePageIsLeft = () => new Promise<never>(() => resolve());
    navigator.locks
      .request(LOCK, { signal: AbortSignal.timeout(WAIT_FOR_LOCK_MS) }, holdUntilThePageIsLeft)
      .catch(() => {
        lock = undefined;
        reject(new DatabaseInUseError());
      });
  });
  return lock;
}

async function remove(name: string): Promise<void> {
  await SQLite.deleteDatabaseAsync(name);
  await SQLite.deleteDatabaseAsync(`${name}-journal`);
}

export const databaseFiles: DatabaseFiles = {
  // Each page that is written is a call to the browser, which takes long in a private window.
  pragmas: ['PRAGMA page_size = 32768', 'PRAGMA cache_size = -32000'],
  async driverFor(name) {
    // Pages that came over plain HTTP from another machine have no files.
    if (!navigator.storage?.getDirectory) throw new UnavailableError('database');
    await holdFiles();
    // There is room for a few files only, so the one that was used before goes.
    const left = localStorage.getItem(FILE_KEY);
    if (left && left !== name) await remove(left);
    localStorage.setItem(FILE_KEY, name);
    return { type: 'expo', database: name, driver: SQLite };
  },
  remove,
  pathOf: (name) => name,
  newest: () => localStorage.getItem(FILE_KEY) ?? undefined,
  async read(name) {
    if (!name || databaseFiles.newest() !== name) return [];
    await holdFiles();
    const database = await SQLite.openDatabaseAsync(name, { useNewConnection: true });
    try {
      return [{ name, content: await database.serializeAsync() }];
    } finally {
      await database.closeAsync();
    }
  },
};
