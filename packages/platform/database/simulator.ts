/*
 * Runs databases in memory through sql.js, with the map `files` as their disk. `driverFor` loads
 * the bytes stored under a name, and each automatic save puts the new bytes back there, where
 * `read` finds them.
 */
import initSqlJs from 'sql.js';
import type { DatabaseDriver, DatabaseFiles, DatabasePart } from './types';

/** Keeps its files in memory. Put an old file into `files` to open it, or set `failure` to make opening fail. */
export class DatabaseSimulator implements DatabaseFiles {
  readonly pragmas = [];
  readonly files = new Map<string, Uint8Array>();
  failure?: Error;

  async driverFor(name: string): Promise<DatabaseDriver> {
    if (this.failure) throw this.failure;
    return {
      type: 'sqljs',
      driver: initSqlJs,
      database: this.files.get(name),
      autoSave: true,
      autoSaveCallback: (content: Uint8Array) => this.files.set(name, content),
    };
  }

  async remove(name: string): Promise<void> {
    this.files.delete(name);
  }

  pathOf(name: string): string {
    return `/databases/${name}`;
  }

  newest(): string | undefined {
    // A map keeps the order in which keys were first added, and saving again does not move a key:
    // after adding a.db and b.db, a save of a.db still leaves b.db as the result.
    return [...this.files.keys()].findLast((name) => name.endsWith('.db'));
  }

  async read(name: string): Promise<DatabasePart[]> {
    const hasLog = this.files.has(`${name}-wal`);
    return [name, ...(hasLog ? [`${name}-shm`, `${name}-wal`] : [])].flatMap((part) => {
      const content = this.files.get(part);
      return content ? [{ name: part, content }] : [];
    });
  }
}

export const databaseFiles = new DatabaseSimulator();
