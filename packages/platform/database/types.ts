import type { DataSourceOptions } from 'typeorm';

/** The part of the mapper's options that says how a file is reached. */
export type DatabaseDriver = Extract<DataSourceOptions, { type: 'expo' | 'sqljs' }>;

/** The files of the local database. */
export interface DatabaseFiles {
  /** Statements that each connection starts with. */
  readonly pragmas: readonly string[];
  /**
   * Called before a file is opened. Fails with an `UnavailableError` where no file can be kept, and with a
   * `DatabaseInUseError` while another window of the client holds the files.
   */
  driverFor(name: string): Promise<DatabaseDriver>;
  remove(name: string): Promise<void>;
  /** Where the file lies. Fails with an `UnavailableError` where other facilities can't reach it. */
  pathOf(name: string): string;
}
