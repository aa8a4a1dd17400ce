import { action, makeObservable, observable } from 'mobx';

/** A countdown based on the clock, so that a late tick still shows the correct remaining time. */
export class Countdown {
  @observable secondsLeft = 0;
  private timer?: ReturnType<typeof setInterval>;

  constructor() {
    makeObservable(this);
  }

  @action start(seconds: number) {
    this.stop();
    const started = Date.now();
    this.secondsLeft = seconds;
    this.timer = setInterval(
      action(() => {
        this.secondsLeft = seconds - Math.floor((Date.now() - started) / 1000);
        if (this.secondsLeft <= 0) this.stop();
      }),
      1000,
    );
  }

  @action stop() {
    clearInterval(this.timer);
    this.secondsLeft = 0;
  }
}
