import { injectable } from '@client/base/container/storeContainer';
import { send } from '@client/base/request/send';
import { homeOps, type UpgradeMessage } from '@client/contract/home';
import { deviceInfo } from '@client/platform/device';
import { makeObservable, observable, runInAction } from 'mobx';

/** What the upgrade prompt tells of the newer client. */
@injectable()
export class UpgradeStore {
  @observable.ref message: UpgradeMessage = {};

  constructor() {
    makeObservable(this);
  }

  /** The prompt also serves without it: it says only that there is a newer client. */
  async load(): Promise<void> {
    const { data } = await send(homeOps.clientRelease, { productVersion: deviceInfo.appVersion });
    runInAction(() => {
      this.message = { version: data?.version, ...data?.upgradeMsg };
    });
  }
}
