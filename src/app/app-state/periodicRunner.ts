type Task = () => unknown;

const INTERVAL = 120_000;

let timer: ReturnType<typeof setInterval> | undefined;

async function run(task: Task) {
  try {
    await task();
  } catch {
    // The next run has its own chance.
  }
}

/** Runs one task at once and then at an interval, while the client is in front. */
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
