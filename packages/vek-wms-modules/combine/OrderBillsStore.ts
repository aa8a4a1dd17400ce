import { injectable } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { LatestRequest } from '@client/base/request/LatestRequest';
import type { OrderSkuRow, PickedGoodsRow, PickingBillRow } from '@client/contract/pickingBills';
import type { Id } from '@client/contract/session';
import { PickingBillFlag, PickingBillType } from '@client/contract/warehouse';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import type { SentGoods } from '../send-goods/afterDelivery';
import { announceSent } from '../send-goods/announceSent';
import { WmsApi } from '../WmsApi';
import { sendTogether } from './sendTogether';

/** The picking bills of one order, from which the user chooses those to combine. */
@injectable()
export class OrderBillsStore {
  billId: Id = '';
  /** The state of the bills to choose from. */
  flag: PickingBillFlag = PickingBillFlag.Picked;
  @observable.ref pickingOrderList: readonly PickingBillRow[] = [];
  @observable.ref private checkedIds: ReadonlySet<string> = new Set();
  /** The goods of the checked bills. */
  @observable.ref goodsList: readonly PickedGoodsRow[] = [];
  @observable.ref orderDetailList?: readonly OrderSkuRow[];
  private readonly goodsRequests = new LatestRequest();

  constructor() {
    makeObservable(this);
  }

  /** Loads the bills, all of which are checked at first. */
  async load(): Promise<void> {
    const { data } = await WmsApi.findPickingBillsByOrder({
      jsonParam: { orderId: this.billId, flag: this.flag },
    });
    const rows = data?.rows ?? [];
    runInAction(() => {
      this.pickingOrderList = rows;
      this.checkedIds = new Set(rows.map(({ id }) => id));
    });
    await this.getPickOrderDetail();
  }

  @computed get checkedBills(): readonly PickingBillRow[] {
    return this.pickingOrderList.filter(({ id }) => this.checkedIds.has(id));
  }

  @action toggle(id: string) {
    const checkedIds = new Set(this.checkedIds);
    if (!checkedIds.delete(id)) checkedIds.add(id);
    this.checkedIds = checkedIds;
    void this.getPickOrderDetail();
  }

  /** Loads the goods of the checked bills. */
  async getPickOrderDetail(): Promise<void> {
    const isLatest = this.goodsRequests.start();
    const pickingBillIds = this.checkedBills.map(({ id }) => id).join(',');
    const { ok, value } = await runWithLoading(async () =>
      pickingBillIds ? (await WmsApi.findMergedByMatDetList({ pickingBillIds })).data?.rows : [],
    );
    if (!ok || !isLatest()) return;
    runInAction(() => {
      this.goodsList = value ?? [];
    });
  }

  async loadOrderDetail(): Promise<void> {
    const { ok, value } = await runWithLoading(() => WmsApi.findOrderDetailSkuList({ orderId: this.billId }));
    if (!ok) return;
    runInAction(() => {
      this.orderDetailList = value.data?.rows ?? [];
    });
  }

  /** Sends the goods of the checked bills with one delivery. Resolves to undefined if nothing was sent. */
  async sendChecked(): Promise<SentGoods | undefined> {
    const addr = this.checkedBills[0]?.address;
    const pickingBillId = await this.mergeChecked();
    const billId = pickingBillId && (await sendTogether(pickingBillId));
    // Also after a failed delivery, since the bills may have been merged.
    announceSent(PickingBillType.Order);
    return billId ? { pickingBillId, billId, billType: PickingBillType.Order, addr } : undefined;
  }

  /** The id of the checked bill, or of the one that several were merged into. Undefined after a failure. */
  private async mergeChecked(): Promise<string | undefined> {
    const ids = this.checkedBills.map(({ id }) => id).join(',');
    if (this.checkedBills.length < 2) return ids;
    const { value } = await runWithLoading(() =>
      WmsApi.mergePickingBillBatch({ jsonParam: { pickBillIdsList: ids } }),
    );
    return value?.data?.val;
  }
}
