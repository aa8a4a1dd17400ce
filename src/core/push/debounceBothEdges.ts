/**
 * Runs the first call of a burst at once, and the last of those that follow it when none has come for `wait`
 * milliseconds.
 */
export function debounceBothEdges<Value>(run: (value: Value) => void, wait: number): (value: Value) => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let held: { value: Value } | undefined;
  return (value) => {
    if (timer) held = { value };
    else run(value);
    clearTimeout(timer);
    timer = setTimeout(() => {
      const last = held;
      timer = held = undefined;
      if (last) run(last.value);
    }, wait);
  };
}
