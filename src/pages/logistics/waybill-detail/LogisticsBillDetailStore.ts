import { injectable } from '@client/base/container/storeContainer';
import { isIdSet } from '@client/base/util/isIdSet';
import type { LogisticsBill } from '@client/contract/logistics';
import { makeObservable, observable, runInAction } from 'mobx';
import { LogisticsApi } from '../LogisticsApi';

/** The waybill of a bill. */
@injectable()
export class LogisticsBillDetailStore {
  /** Null if the bill has no waybill. It may have a logistics company all the same. */
  @observable.ref bill?: LogisticsBill | null;

  constructor(private readonly api: LogisticsApi) {
    makeObservable(this);
  }

  async load(billId: string): Promise<void> {
    const { data } = await this.api.fetchLogisticsBill({ billId });
    runInAction(() => {
      this.bill = data?.logisBillCode
        ? { ...data, billIds: isIdSet(data.billIds) ? data.billIds : billId }
        : null;
    });
  }

  /** Also removes the number from the bills that it was stored on. */
  async cancelBill(): Promise<void> {
    const billId = this.bill?.billIds;
    if (billId) await this.api.cancelLogisticsBill({ billId });
  }
}
