const FIRST_PAUSE_MS = 5_000;
const LONGEST_PAUSE_MS = 60_000;

/** Repeats a failed load, with longer and longer pauses, until it succeeds. */
export class RepeatedLoad {
  /** Why the last attempt failed. Undefined if it succeeded. */
  failure?: Error;
  private timer?: ReturnType<typeof setTimeout>;
  private pause = FIRST_PAUSE_MS;

  constructor(private readonly load: () => Promise<unknown>) {}

  noteFailure(failure: Error): void {
    this.failure = failure;
    clearTimeout(this.timer);
    this.timer = setTimeout(() => void this.load().catch(() => {}), this.pause);
    this.pause = Math.min(2 * this.pause, LONGEST_PAUSE_MS);
  }

  /** Call it after a success, and when the session ends. */
  stop(): void {
    this.failure = undefined;
    clearTimeout(this.timer);
    this.pause = FIRST_PAUSE_MS;
  }
}
