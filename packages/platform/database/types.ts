import type { DataSourceOptions } from 'typeorm';

/** The driver part of TypeORM's options. */
export type DatabaseDriver = Extract<DataSourceOptions, { type: 'expo' | 'sqljs' }>;

export interface DatabasePart {
  /** File name. */
  name: string;
  content: Uint8Array;
}

export interface DatabaseFiles {
  /** Statements to run on each new connection. */
  readonly pragmas: readonly string[];
  /** Called before a file is opened. Falls back to memory where files are unavailable. */
  driverFor(name: string): Promise<DatabaseDriver>;
  remove(name: string): Promise<void>;
  /** The file's path. In a browser, where no other facility can access it, only its name. */
  pathOf(name: string): string;
  /** The most recently used file, of any user. */
  newest(): string | undefined;
  /** The current contents of the file and its WAL files. Empty if it does not exist. */
  read(name: string): Promise<DatabasePart[]>;
}
