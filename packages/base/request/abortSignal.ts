/** A signal that aborts by itself after the given time. */
export function createAbortSignal(milliseconds?: number) {
  const controller = new AbortController();
  const abort = () => controller.abort();
  let timer = setTimeout(abort, milliseconds);
  const cancelTimer = () => clearTimeout(timer);
  return {
    signal: controller.signal,
    cancelTimer,
    /** Restarts the timeout, e.g. after progress. */
    restartTimer: () => {
      cancelTimer();
      timer = setTimeout(abort, milliseconds);
    },
    abort,
  };
}
