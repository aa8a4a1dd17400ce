import { injectable } from '@client/base/container/storeContainer';
import { send } from '@client/base/request/send';
import { homeOps, type UpgradeMessage } from '@client/contract/home';
import { deviceInfo } from '@client/platform/device';
import { makeObservable, observable, runInAction } from 'mobx';

/** Loads the message of the upgrade prompt. */
@injectable()
export class UpgradeStore {
  @observable.ref message: UpgradeMessage = {};

  constructor() {
    makeObservable(this);
  }

  /** If this fails, the prompt only says that there is a newer client. */
  async load(): Promise<void> {
    const { data } = await send(homeOps.clientRelease, { productVersion: deviceInfo.appVersion });
    runInAction(() => {
      this.message = { version: data?.version, ...data?.upgradeMsg };
    });
  }
}
