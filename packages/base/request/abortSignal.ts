/** A signal that aborts by itself after the given time. */
export function createAbortSignal(milliseconds?: number) {
  const controller = new AbortController();
  const timer = setTimeout(() => controller.abort(), milliseconds);
  return {
    signal: controller.signal,
    cancelTimer: () => clearTimeout(timer),
    abort: () => controller.abort(),
  };
}
