import type { DataSourceOptions } from 'typeorm';

/** The part of the mapper's options that says how a file is reached. */
export type DatabaseDriver = Extract<DataSourceOptions, { type: 'expo' | 'sqljs' }>;

/** Files of the local database, by name. */
export interface DatabaseFiles {
  /** Called before a file is opened. Fails when the file can't be had, for instance while another tab holds it. */
  driverFor(name: string): Promise<DatabaseDriver>;
  /** Statements that a connection starts with. */
  readonly pragmas: readonly string[];
  remove(name: string): Promise<void>;
  /** Where the file lies, for the log upload. */
  pathOf(name: string): string;
}
