interface FollowUp {
  clear: boolean;
  requestTime: number;
  done: Promise<void>;
}

/**
 * Runs the syncs of one type, one at a time. Requests during a run share one follow-up run, because the
 * running one may have been served before the change was made.
 */
export class SyncQueue {
  private running?: Promise<void>;
  private followUp?: FollowUp;

  constructor(
    private readonly run: (clear: boolean, requestTime: number) => Promise<void>,
    private readonly onFollowUp: () => void,
  ) {}

  request(clear: boolean): Promise<void> {
    const requestTime = Date.now();
    if (this.followUp) {
      this.followUp.clear ||= clear;
      this.followUp.requestTime = requestTime;
      return this.followUp.done;
    }
    if (!this.running) return this.start(() => this.run(clear, requestTime));
    const followUp = { clear, requestTime, done: Promise.resolve() };
    followUp.done = this.whenFree(() => {
      this.followUp = undefined;
      this.onFollowUp();
      return this.run(followUp.clear, followUp.requestTime);
    });
    this.followUp = followUp;
    return followUp.done;
  }

  /** Runs a task when no sync of this type is running. */
  async whenFree(task: () => Promise<void>): Promise<void> {
    while (this.running) await this.running.catch(() => {});
    await this.start(task);
  }

  private start(task: () => Promise<void>): Promise<void> {
    const running = task().finally(() => {
      this.running = undefined;
    });
    this.running = running;
    return running;
  }
}
