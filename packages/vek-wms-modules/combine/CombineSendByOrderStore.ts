/*
 * Loads pages of orders for a list, narrowed by the shop, the search bar's query and optional
 * filters. The fields are plain, not observable, so they have to be set before a page is
 * requested.
 */
import { injectable } from '@client/base/container/storeContainer';
import type { PickingOrderRow } from '@client/contract/pickingBills';
import type { Id } from '@client/contract/session';
import { RefreshListStore } from '@client/vek-component/refresh-list/RefreshListStore';
import { WmsApi } from '../WmsApi';

/** The orders whose picking bills can be combined, before they are sent or before they are picked. */
@injectable()
export class CombineSendByOrderStore extends RefreshListStore<PickingOrderRow> {
  isBeforePicking = false;
  invId: Id = '';
  orderType?: Id;
  /** Joined by ",". */
  shopIds?: string;

  protected requestPage(pageNo: number) {
    const { invId, orderType, shopIds } = this;
    // `timeEnd` is sent only along with `timeStart`; without a start the request has no date
    // limits.
    const { keyWord, timeStart, timeEnd } = this.query;
    return WmsApi.findSimplePickingOrders({
      pageNo,
      pageSize: this.pageSize,
      jsonParam: {
        invId,
        keyWord,
        ...(this.isBeforePicking ? { prePickMerge: 1 } : { hasPickedNum: 1 }),
        ...(orderType && { orderTypeValue: orderType }),
        ...(shopIds && { shopIds }),
        ...(timeStart && { timeStart, timeEnd }),
      },
    });
  }
}
