import * as SQLite from 'expo-sqlite';
import type { DatabaseFiles } from './types';

/** SQLite keeps what is not in the main file yet beside it; left alone it would come back into the next one. */
const COMPANIONS = ['-wal', '-shm', ''];

export const databaseFiles: DatabaseFiles = {
  pragmas: ['PRAGMA journal_mode = WAL', 'PRAGMA synchronous = NORMAL'],
  driverFor: async (name) => ({ type: 'expo', database: name, driver: SQLite }),
  async remove(name) {
    // A file that is not there can't be deleted, which is just as well.
    for (const ending of COMPANIONS) await SQLite.deleteDatabaseAsync(name + ending).catch(() => {});
  },
  pathOf: (name) => `${SQLite.defaultDatabaseDirectory}/${name}`,
};
