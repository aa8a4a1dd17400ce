/*
 * Fetches the positions in a single request and holds them for the list screen to observe.
 */
import { injectable } from '@client/base/container/storeContainer';
import type { RoleEntry } from '@client/contract/session';
import { PositionApi as PositionRightsApi } from '@client/vek-component/position-edit/PositionApi';
import { makeObservable, observable, runInAction } from 'mobx';

@injectable()
export class PositionStore {
  /**
   * Only assigning a new array notifies observers. Changing this one in place would leave the
   * screen as it was.
   */
  @observable.ref PositionList: RoleEntry[] = [];

  constructor(private readonly api: PositionRightsApi) {
    makeObservable(this);
  }

  async getPositionListData(): Promise<void> {
    const { dataList = [] } = await this.api.fecthPositionList({ pagesize: 999, curpageno: 1 });
    // Code after an await is outside any action, so the assignment needs one of its own.
    runInAction(() => {
      this.PositionList = dataList;
    });
  }
}
