/** Writes that a browser refuses, because its storage is full or blocked. The data is then kept in memory. */
export interface RefusedWrites {
  /** Can also be called in a worker. */
  report(): void;
  /** Calls the listener at the next report, in each open tab. */
  once(listener: () => void): void;
}
