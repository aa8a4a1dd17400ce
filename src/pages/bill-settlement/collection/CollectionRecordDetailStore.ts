/*
 * Loads one collection, the bills it settled and the customer's present balance, and derives
 * display values from them. routeParam has to be set before the inherited refresh, which runs load
 * and handles its rejection. The bills go through showRows into the base class's map, while the
 * getters read the collection kept in data and yield undefined, false or an empty text until it
 * arrives.
 */
import { injectable } from '@client/base/container/storeContainer';
import { decimalMath } from '@client/base/math/decimalMath';
import { isIdSet } from '@client/base/util/isIdSet';
import { BillState } from '@client/contract/bills';
import type { CollectedBill, CollectionRecord } from '@client/contract/collections';
import { makeObservable, observable, runInAction } from 'mobx';
import { CollectionApi } from '@/core/api/CollectionApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import type { CollectionRecordDetailParams } from './collectionRecordParams';
import { chargeDescription, payDescription } from './payDescription';
import { ALL_ROWS, RecordListStore } from './RecordListStore';

/** One collection, and the bills that it settled. */
@injectable()
export class CollectionRecordDetailStore extends RecordListStore<CollectedBill> {
  routeParam: CollectionRecordDetailParams = { id: '' };
  @observable.ref data?: CollectionRecord;
  /** The customer's present balance and points. */
  @observable.ref balanceData: { balance?: string; score?: string } = {};

  constructor(api: CollectionApi, bizParmsStore: BizParamsStore, permissionSvc: PermissionSvc) {
    super(api, bizParmsStore, permissionSvc);
    makeObservable(this);
  }

  async load(): Promise<void> {
    const { id } = this.routeParam;
    // Neither request needs the other's answer, so they run together. If one rejects, nothing has
    // been assigned yet and the earlier data stays.
    const [data, { dataList = [] }] = await Promise.all([
      this.api.fetchCollectBillDetail({ pk: id }),
      this.api.fetchVerfiyBillDetail({ bizOrderId: id, pagesize: ALL_ROWS }),
    ]);
    // Has to wait for the record, as the customer's id comes from it.
    const balanceData = isIdSet(data.dwid)
      ? await this.api.fetchCustomerBalanceAndScore({ dwid: data.dwid })
      : {};
    // Code after an await runs outside any action; the wrapper lets observers see the three writes
    // as one change.
    runInAction(() => {
      this.data = data;
      this.balanceData = balanceData;
      this.showRows(dataList.map((bill) => [bill.id, bill]));
    });
  }

  get isDisabled(): boolean {
    return this.data?.invalidflag === BillState.disabled;
  }

  /** With what the customer was let off, as if it had been paid. */
  get reciveMoney(): number | string | undefined {
    const { finpayPaysum, payFavor } = this.data ?? {};
    // 95 paid and 5 let off give 100; without payFavor the paid sum is returned as it came.
    return payFavor ? decimalMath.plus(finpayPaysum, payFavor) : finpayPaysum;
  }

  get payDes(): string {
    return this.data ? payDescription(this.data) + chargeDescription(this.data.payFavor) : '';
  }
}
