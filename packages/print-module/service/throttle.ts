export interface Throttled<Value> {
  push(value: Value): void;
  /** Drops a value that is waiting, and all later ones. */
  cancel(): void;
}

/** Hands on the first value at once, and then the latest one at most every `milliseconds`. */
export function throttle<Value>(handle: (value: Value) => void, milliseconds: number): Throttled<Value> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let waiting: { value: Value } | undefined;
  let isCancelled = false;

  function flush() {
    const next = waiting;
    waiting = undefined;
    timer = next && setTimeout(flush, milliseconds);
    if (next) handle(next.value);
  }

  return {
    push(value) {
      if (isCancelled) return;
      waiting = { value };
      if (!timer) flush();
    },
    cancel() {
      isCancelled = true;
      clearTimeout(timer);
    },
  };
}
