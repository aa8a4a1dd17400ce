const flights = new Map<string, Promise<unknown>>();

/** Concurrent callers with the same key share one run of the task. */
export function singleFlight<Result>(
  key: string,
  task: () => Promise<Result> | Result,
  onJoin?: (key: string) => void,
): Promise<Result> {
  const inFlight = flights.get(key);
  if (inFlight) {
    onJoin?.(key);
    return inFlight as Promise<Result>;
  }
  // The async wrapper turns a synchronous throw into a rejection.
  const run = (async () => task())().finally(() => flights.delete(key));
  flights.set(key, run);
  return run;
}
