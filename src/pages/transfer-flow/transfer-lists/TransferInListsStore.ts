import { injectable } from '@client/base/container/storeContainer';
import { action, computed, makeObservable, observable } from 'mobx';
import { TransferPurchaseListStore } from './TransferPurchaseListStore';
import { TransferUnPurchaseListStore } from './TransferUnPurchaseListStore';

/** The page with the transfers that the user's shop has to receive, and those that it has received. */
@injectable()
export class TransferInListsStore {
  @observable activeIndex = 0;

  constructor(
    readonly waiting: TransferUnPurchaseListStore,
    readonly received: TransferPurchaseListStore,
  ) {
    makeObservable(this);
  }

  /** The list to export, with its template. */
  @computed get active() {
    return this.activeIndex === 0
      ? { list: this.waiting, target: '1867' }
      : { list: this.received, target: '1863' };
  }

  @action setActiveIndex(index: number) {
    this.activeIndex = index;
  }
}
