import { injectable } from '@client/base/container/storeContainer';
import { send } from '@client/base/request/send';
import { type Advert, type ClientRelease, homeOps, type VerificationReminder } from '@client/contract/home';
import { deviceInfo } from '@client/platform/device';
import { action, makeObservable, observable, reaction, runInAction } from 'mobx';
import { UserStore } from '@/core/session/UserStore';
import { BuryingPointSvc } from '@/core/usage/BuryingPointSvc';

const ANDROID_CLIENT = 70;

/** State of the home tab and its pages, for as long as it is mounted. */
@injectable()
export class TabsViewPageStore {
  /** The tenant's real name is still to be verified. */
  @observable shouldAuthRemind = false;
  /** The user was reminded already. */
  @observable hasKnowAuthRemind = false;
  @observable.ref autheModel: VerificationReminder = {};
  /** When the back key was last pressed on the home tab, in milliseconds. */
  lastBackPressed?: number;

  private stopFollowing = () => {};
  private isGone = false;

  constructor(
    readonly userStore: UserStore,
    readonly burySvc: BuryingPointSvc,
  ) {
    makeObservable(this);
  }

  /** Loads the verification reminder and whether it is due. */
  async AuthFeeRemind(): Promise<void> {
    const token = await this.userStore.getDeviceToken();
    const model = await send(homeOps.verificationReminder, { devType: ANDROID_CLIENT, token });
    runInAction(() => {
      this.autheModel = model;
    });
    if (this.isGone) return;
    this.stopFollowing();
    this.stopFollowing = reaction(
      () => this.userStore.isAuthored,
      action((isAuthored) => {
        kwlog(`crmRealNameLevel ----${isAuthored}`);
        this.shouldAuthRemind = !isAuthored;
      }),
      { fireImmediately: true },
    );
  }

  /** Empty if there is none. Never rejects. */
  async loadAdvertConfig(): Promise<Advert> {
    try {
      const { code, data } = await send(homeOps.advert);
      return Number(code) === 0 && data?.marketUrl ? data : {};
    } catch (error) {
      kwlog(`kwlog:loadAdvertConfig:error:${(error as Error).message}`);
      return {};
    }
  }

  async loadAppUpgradeInfo(): Promise<ClientRelease> {
    const { data = {} } = await send(homeOps.clientRelease, { productVersion: deviceInfo.appVersion });
    return data;
  }

  dispose(): void {
    this.isGone = true;
    this.stopFollowing();
  }
}
