/*
 * Imitates the native SQLite module with sql.js databases that the host opens. The client first
 * calls `initSync`, then `prepareSync` puts a compiled statement into a `NativeStatement`, which
 * runs, steps and is finally freed. The classes are written with synchronous methods, and
 * `addAsyncMethods` derives the asynchronous ones.
 */
import type { Database, SqlValue, Statement } from 'sql.js';
import { host } from '../host';
import { addAsyncMethods, SharedObject } from './sharedObjects';

type Values = Record<string, SqlValue>;

class NativeDatabase extends SharedObject {
  /**
   * Unset until `initSync` has run, which must therefore come first.
   */
  database!: Database;

  constructor(private readonly path: string) {
    super();
  }

  initSync(): void {
    this.database = host.openDatabase(this.path);
  }

  /** The data stays, for the next time that the client opens the database. */
  closeSync(): void {}

  execSync(sql: string): void {
    this.database.exec(sql);
  }

  prepareSync(statement: NativeStatement, sql: string): void {
    statement.prepared = this.database.prepare(sql);
  }
}

class NativeStatement extends SharedObject {
  prepared!: Statement;

  /**
   * Binds the values and executes up to the first row, which it returns. `getAllSync` then
   * continues with the second.
   */
  runSync({ database }: NativeDatabase, values: Values, blobs: Values, isList: boolean): object {
    const given = { ...values, ...blobs };
    this.prepared.reset();
    // A list needs its values by position. Integer keys are ordered by JavaScript, so values {0:
    // 'a', 2: 'c'} and blobs {1: bytes} give 'a', bytes, 'c'.
    this.prepared.bind(isList ? Object.values(given) : given);
    const firstRowValues = this.stepSync() ?? [];
    // Asked after the step, since that is what inserts the row. This SELECT does not alter the
    // count of changed rows read below.
    const [last] = database.exec('SELECT last_insert_rowid()');
    return { firstRowValues, lastInsertRowId: last!.values[0]![0], changes: database.getRowsModified() };
  }

  stepSync(): SqlValue[] | null {
    return this.prepared.step() ? [...this.prepared.get()] : null;
  }

  getAllSync(): SqlValue[][] {
    const rows: SqlValue[][] = [];
    // Ends at the null that `stepSync` returns after the last row.
    for (let row = this.stepSync(); row; row = this.stepSync()) rows.push(row);
    return rows;
  }

  resetSync(): void {
    this.prepared.reset();
  }

  getColumnNamesSync(): string[] {
    return [...this.prepared.getColumnNames()];
  }

  finalizeSync(): void {
    this.prepared.free();
  }
}

// Adds `initAsync` for `initSync` and so on. It looks only at methods whose names end in "Sync".
addAsyncMethods(NativeDatabase);
addAsyncMethods(NativeStatement);

export const sqlite = {
  NativeDatabase,
  NativeStatement,
  defaultDatabaseDirectory: '/data/SQLite',
  async ensureDatabasePathExistsAsync() {},
  ensureDatabasePathExistsSync() {},
};
