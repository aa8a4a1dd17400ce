/** Runs the first call of a burst immediately, and the last one after `wait` milliseconds without a call. */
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
