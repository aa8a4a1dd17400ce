/*
 * Merges the picked bills of each chosen customer group into one and sends the results together.
 * `send` first merges, then passes the merged id to `sendTogether`, and at last adds the customers
 * to the result by `customersOf`. The two steps can fail separately, so the list is updated after
 * the merge, whatever becomes of the delivery.
 */
import { injectable } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import type { Id } from '@client/contract/session';
import { PickingBillType } from '@client/contract/warehouse';
import type { SentGoods } from '../send-goods/afterDelivery';
import { announceSent } from '../send-goods/announceSent';
import { WmsApi } from '../WmsApi';
import { CombineByCustomerStore } from './CombineByCustomerStore';
import type { CombineRow } from './combineGroups';
import { sendTogether } from './sendTogether';

/** The customers of deliveries that were made together. */
export function customersOf(groups: readonly CombineRow[]): Partial<SentGoods> {
  const customers = groups.map(({ bizOwnerId, bizOwnerName }) => ({
    dwid: String(bizOwnerId),
    dwname: bizOwnerName,
  }));
  // Ids are compared as strings, so 7 and "7" are one customer. Two groups of customer 7 give one
  // id, but still two entries in `customers`.
  const ids = [...new Set(customers.map(({ dwid }) => dwid))];
  if (ids.length > 1) return { dwids: ids.join(','), customers };
  return { dwid: ids[0], customerName: customers[0]?.dwname, addr: groups[0]?.address, customers };
}

/** Picked goods by customer, to be sent together. */
@injectable()
export class CombineSendByCustomerStore extends CombineByCustomerStore {
  orderType?: Id;
  /** Joined by ",". */
  shopIds?: string;

  /**
   * Empty filters are left out of the request rather than sent as empty values.
   */
  protected get scope() {
    return {
      ...(this.orderType && { orderTypeValue: this.orderType }),
      ...(this.shopIds && { shopIds: this.shopIds }),
    };
  }

  /** Makes one delivery for each group. Resolves to undefined if nothing was sent. */
  async send(groups: readonly CombineRow[]): Promise<SentGoods | undefined> {
    if (!groups.length) {
      toast.show(i18n.t('chooseBillsToSend'));
      return undefined;
    }
    // One string for each group: bills 1 and 2 of one group and 3 of another give ["1,2", "3"].
    const pickBillIdsList = groups.map(({ combineDetails }) =>
      combineDetails.map(({ pickingBillId }) => pickingBillId).join(','),
    );
    const merge = await runWithLoading(
      () => WmsApi.mergePickingBillBatch({ jsonParam: { pickBillIdsList, allowSingle: 1 } }),
      { success: i18n.t('mergeSucceeded') },
    );
    const pickingBillId = merge.value?.data?.val;
    // Without a merged id there is nothing to deliver, so `sendTogether` is skipped.
    const billId = pickingBillId && (await sendTogether(pickingBillId));
    // Depends on the merge alone: after a failed delivery the old bills are merged all the same.
    if (merge.ok) this.onMerged(groups);
    else void this.reload();
    // Also after a failure, since the merged bills may have replaced the others.
    announceSent(PickingBillType.Order);
    if (!billId) return undefined;
    return { pickingBillId, billId, billType: PickingBillType.Order, ...customersOf(groups) };
  }
}
