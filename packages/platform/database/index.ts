import * as SQLite from 'expo-sqlite';
import type { DatabaseFiles } from './types';

export const databaseFiles: DatabaseFiles = {
  pragmas: ['PRAGMA journal_mode = WAL', 'PRAGMA synchronous = NORMAL'],
  driverFor: async (name) => ({ type: 'expo', database: name, driver: SQLite }),
  remove: (name) => SQLite.deleteDatabaseAsync(name),
  pathOf: (name) => `${SQLite.defaultDatabaseDirectory}/${name}`,
};
