import { makeObservable, observable, runInAction } from 'mobx';

/** How long a list must be still to count as at rest, in milliseconds. */
const REST_MS = 300;

/** Whether a list is being scrolled. Call `note` on each of its scroll events. */
export class ScrollMotion {
  @observable isMoving = false;
  private timer?: ReturnType<typeof setTimeout>;

  constructor() {
    makeObservable(this);
  }

  readonly note = (): void => {
    clearTimeout(this.timer);
    this.timer = setTimeout(() => this.setMoving(false), REST_MS);
    this.setMoving(true);
  };

  readonly stop = (): void => clearTimeout(this.timer);

  private setMoving(isMoving: boolean) {
    runInAction(() => {
      this.isMoving = isMoving;
    });
  }
}
