export interface LogFileConfig {
  /** Names the program that the log belongs to. */
  product: string;
  /** Where `upload` posts a day's log; without it no upload succeeds. */
  uploadUrl: string;
  /** Further fields go with each upload: who uses the device, for example. */
  [field: string]: string | undefined;
}

/** Keeps one log per day, named by its date as in "2026-01-31", and only the last days. */
export interface LogFile {
  setUp(config: LogFileConfig): void;
  write(category: number, text: string): void;
  /** Stores what was written up to now; otherwise that happens within a second. */
  flush(): void;
  setParameters(config: LogFileConfig): void;
  /** Fails with the server's message, or with an empty one when there is none to show. */
  upload(date: string, type: number): Promise<void>;
  /** The parts that are held of each day, by date. */
  list(): Promise<Record<string, string[]>>;
}
