export interface LogFileConfig {
  /** Names the program that the log belongs to. */
  product: string;
  /** Where `upload` posts a day's log; without it no upload succeeds. */
  uploadUrl: string;
  /** Extra fields sent with each upload, e.g. the current user. */
  [field: string]: string | undefined;
}

/** Keeps one log per day, named by date ("2026-01-31"), for the most recent days only. */
export interface LogFile {
  setUp(config: LogFileConfig): void;
  write(category: number, text: string): void;
  /** Persists pending entries now. Otherwise they are persisted within a second. */
  flush(): void;
  setParameters(config: LogFileConfig): void;
  /** Rejects with the server's message, or with an empty message if there is none to show. */
  upload(date: string, type: number): Promise<void>;
  /** The stored parts of each day's log, by date. */
  list(): Promise<Record<string, string[]>>;
}
