/** Accepts one press and ignores further presses within the interval. */
export class PressGuard {
  lastPressTime = 1;

  constructor(private readonly interval = 1000) {}

  /** Runs the action and returns its result, or returns undefined if the press is ignored. */
  onPress<Result>(action: () => Result): Result | undefined {
    const now = Date.now();
    const elapsed = now - this.lastPressTime;
    // A clock that was set back must not block the buttons.
    if (elapsed >= 0 && elapsed <= this.interval) return undefined;
    this.lastPressTime = now;
    return action();
  }
}

/** One guard for the whole client: a press accepted anywhere blocks every guarded press for a second. */
export const pressDebounce = new PressGuard();

/** So long must a page be displayed before a press on its main button counts: the user has to have seen it. */
export const NOTICE_MS = 500;

/** Two taps within this time are one double tap. */
export const DOUBLE_TAP_MS = 300;
