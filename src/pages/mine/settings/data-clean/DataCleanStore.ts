/*
 * Holds the state of one data clean and makes its server calls. The calls belong in a fixed order:
 * request a code, check it, then clean. The clean sends `verifyCode` again, so the code must stay
 * unchanged between the check and the clean.
 */
import { injectable } from '@client/base/container/storeContainer';
import type { KeptData } from '@client/contract/settings';
import { action, makeObservable, observable, runInAction } from 'mobx';
import { DBSvc } from '@/core/database/DBSvc';
import { UserStore } from '@/core/session/UserStore';
import { Countdown } from '@/pages/login-flow/login/Countdown';
import { SettingApi } from '../SettingApi';

export const CODE_LENGTH = 4;
const RESEND_SECONDS = 60;

@injectable()
export class DataCleanStore {
  /**
   * These are the kinds to keep, not to delete. All three start in the set, so data is given up
   * only where the user unticks it.
   */
  readonly kept = observable.set<KeptData>(['goods', 'customers', 'providers']);
  @observable isAgreeSelected = false;
  @observable verifyCode = '';
  @observable verifyCodeError = false;
  @observable private isRequestingCode = false;
  private readonly countdown = new Countdown();

  constructor(
    readonly userStore: UserStore,
    private readonly api: SettingApi,
    private readonly dbSvc: DBSvc,
  ) {
    makeObservable(this);
  }

  /** Seconds until a new code may be requested. */
  get countDownDuration(): number {
    return this.countdown.secondsLeft;
  }

  /**
   * Covers the request as well as the wait after it, so a second press during the request is held
   * back too.
   */
  get isSendingSMS(): boolean {
    return this.isRequestingCode || this.countDownDuration > 0;
  }

  @action toggleKept(kind: KeptData) {
    // `delete` returns false when the kind was absent. With 'goods' in the set, the first call
    // removes it and the second adds it again.
    if (!this.kept.delete(kind)) this.kept.add(kind);
  }

  @action setAgreed(isAgreed: boolean) {
    this.isAgreeSelected = isAgreed;
  }

  /**
   * Any call without `isWrong` also clears the error mark, so typing removes it.
   */
  @action setVerifyCode(code: string, isWrong = false) {
    this.verifyCode = code;
    this.verifyCodeError = isWrong;
  }

  @action async loadSMSCode(): Promise<void> {
    this.isRequestingCode = true;
    this.verifyCodeError = false;
    try {
      await this.api.sendCleanCode();
      // Reached only if the request succeeded. After a failure no wait begins and the user can ask
      // again at once.
      this.countdown.start(RESEND_SECONDS);
    } finally {
      // The action ends at the first await, so later changes need an action of their own.
      runInAction(() => {
        this.isRequestingCode = false;
      });
    }
  }

  /** Rejects if the code is wrong. */
  async verifyCodeCorrect(captcha: string): Promise<void> {
    await this.api.checkCleanCode({ jsonParam: { captcha } });
  }

  async handleDataClean(): Promise<void> {
    // A rejection here leaves the sync and the local data untouched.
    await this.api.cleanData({ jsonParam: { captcha: this.verifyCode, keep: [...this.kept] } });
    this.dbSvc.stopSync();
    // The clean has happened, whether or not the local copy can be emptied.
    await this.dbSvc.clearData().catch((error) => kwlog(`clearData after the data clean: ${error}`));
  }

  /**
   * Leaves the agreement alone, so returning to the first dialog keeps the tick.
   */
  @action resetCode() {
    this.setVerifyCode('');
    this.countdown.stop();
  }

  @action reset() {
    this.resetCode();
    this.isAgreeSelected = false;
  }
}
