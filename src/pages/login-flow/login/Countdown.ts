import { action, makeObservable, observable } from 'mobx';

/** Counts seconds down by the clock: a tick that comes late shows what is really left. */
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
