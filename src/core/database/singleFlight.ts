const flights = new Map<string, Promise<unknown>>();

/** Lets callers that ask for the same key at the same time share one run of the task. */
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
  // An async function turns a throw before the first wait into a rejection, too.
  const run = (async () => task())().finally(() => flights.delete(key));
  flights.set(key, run);
  return run;
}
