/*
 * Keeps the databases in SQLite's default folder and reaches them in two ways: `expo-sqlite` opens
 * and deletes them by name, while the file API lists and reads them by URI.
 */
import { Directory, File } from 'expo-file-system';
import * as SQLite from 'expo-sqlite';
import type { DatabaseFiles } from './types';

/** Delete SQLite's WAL files too, or their contents would be applied to the next database. */
const COMPANIONS = ['-wal', '-shm', ''];

const pathOf = (name: string) => `${SQLite.defaultDatabaseDirectory}/${name}`;

const fileOf = (name: string) => new File(`file://${pathOf(name)}`);

export const databaseFiles: DatabaseFiles = {
  pragmas: ['PRAGMA journal_mode = WAL', 'PRAGMA synchronous = NORMAL'],
  driverFor: async (name) => ({ type: 'expo', database: name, driver: SQLite }),
  async remove(name) {
    // Deleting a missing file fails, which is fine.
    for (const ending of COMPANIONS) await SQLite.deleteDatabaseAsync(name + ending).catch(() => {});
  },
  pathOf,
  // The ending leaves out `-wal` and `-shm` files. A file without a modification time sorts as the
  // oldest, and a missing or empty folder gives undefined.
  newest() {
    const folder = new Directory(`file://${SQLite.defaultDatabaseDirectory}`);
    const files = folder.exists ? folder.list().filter((entry) => entry instanceof File) : [];
    return files
      .filter(({ name }) => name.endsWith('.db'))
      .sort((a, b) => (b.modificationTime ?? 0) - (a.modificationTime ?? 0))[0]?.name;
  },
  // The `-shm` file is only an index of the log, so it is left out when there is no `-wal` file.
  async read(name) {
    const hasLog = fileOf(`${name}-wal`).exists;
    const parts = [name, ...(hasLog ? [`${name}-shm`, `${name}-wal`] : [])].filter(
      (part) => fileOf(part).exists,
    );
    return Promise.all(parts.map(async (part) => ({ name: part, content: await fileOf(part).bytes() })));
  },
};
