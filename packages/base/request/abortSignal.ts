/** A signal that aborts by itself after the given time. */
export function createAbortSignal(milliseconds?: number) {
  const controller = new AbortController();
  const abort = () => controller.abort();
  let timer = setTimeout(abort, milliseconds);
  const cancelTimer = () => clearTimeout(timer);
  return {
    signal: controller.signal,
    cancelTimer,
    /** Gives the full time again, after a sign of life. */
    restartTimer: () => {
      cancelTimer();
      timer = setTimeout(abort, milliseconds);
    },
    abort,
  };
}
