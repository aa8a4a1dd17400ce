type Task = () => unknown;

const INTERVAL = 120_000;

let timer: ReturnType<typeof setInterval> | undefined;

async function run(task: Task) {
  try {
    await task();
  } catch {
    // The next run will try again.
  }
}

/** Runs one task immediately and then at an interval, while the app is in the foreground. */
export const periodicRunner = {
  start(task: Task, interval = INTERVAL): void {
    periodicRunner.stop();
    run(task);
    timer = setInterval(() => run(task), interval);
  },

  stop(): void {
    clearInterval(timer);
    timer = undefined;
  },
};
