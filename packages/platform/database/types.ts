import type { DataSourceOptions } from 'typeorm';

/** The part of the mapper's options that says how a file is reached. */
export type DatabaseDriver = Extract<DataSourceOptions, { type: 'expo' | 'sqljs' }>;

export interface DatabasePart {
  /** File name. */
  name: string;
  content: Uint8Array;
}

/** The files of the local database. */
export interface DatabaseFiles {
  /** Statements that each connection starts with. */
  readonly pragmas: readonly string[];
  /** Called before a file is opened. Where no file can be kept the data lie in memory. */
  driverFor(name: string): Promise<DatabaseDriver>;
  remove(name: string): Promise<void>;
  /** Where the file lies; in a browser, where no other facility can reach it, just its name. */
  pathOf(name: string): string;
  /** The file that was used last, whoever was logged in. */
  newest(): string | undefined;
  /** The file as it is now, and what SQLite keeps beside it. Empty when there is none. */
  read(name: string): Promise<DatabasePart[]>;
}
