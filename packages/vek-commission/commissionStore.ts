import { onGlobalDataClear } from '@client/base/container/storeContainer';
import { LatestRequest } from '@client/base/request/LatestRequest';
import type { PersonalBaseData } from '@client/contract/commission';
import type { Id } from '@client/contract/session';
import { action, makeObservable, observable, runInAction } from 'mobx';
import { getPersonalBaseData } from './commissionApi';

class CommissionStore {
  @observable.ref commisssionDic?: PersonalBaseData;

  private readonly requests = new LatestRequest();

  constructor() {
    makeObservable(this);
  }

  async getDic(staffid: Id): Promise<void> {
    const isNewest = this.requests.start();
    const { data } = await getPersonalBaseData(staffid);
    if (!isNewest()) return;
    runInAction(() => {
      this.commisssionDic = data;
    });
  }

  /** Also discards a response that is still on its way. */
  @action clear(): void {
    this.requests.start();
    this.commisssionDic = undefined;
  }
}

export const commissionStore = new CommissionStore();

// The store is not in the container, so the end of a session does not drop it.
onGlobalDataClear(() => commissionStore.clear());
