import { injectable } from '@client/base/container/storeContainer';
import { PickingBillFlag } from '@client/contract/warehouse';
import type { SentGoods } from '../send-goods/afterDelivery';
import { CombineByCustomerStore } from './CombineByCustomerStore';
import type { CombineRow } from './combineGroups';
import { mergeBeforePick } from './mergeBeforePick';

/** Goods to pick by customer, of which several picking bills become one. */
@injectable()
export class CombinePickingByCustomerStore extends CombineByCustomerStore {
  protected get scope() {
    return { prePickMerge: 1 } as const;
  }

  /** Merges the bills of the groups. With `allowDirectDeliver` they are sent, too. */
  async merge(
    groups: readonly CombineRow[],
    allowDirectDeliver: boolean,
  ): Promise<{ ok: boolean; sent?: SentGoods }> {
    const candidates = groups.flatMap((group) =>
      group.combineDetails.map(({ pickingBillId, flag, assignStaffId, assignStaffName }) => ({
        pickingBillId,
        // The list has only bills that are not picked yet.
        flag: flag ?? PickingBillFlag.Prepared,
        assignStaffId: assignStaffId ?? assignStaffName,
        bizOwnerId: group.bizOwnerId,
        shopId: group.shopId,
      })),
    );
    // Intended: a single bill can be sent as soon as any customer has only one.
    const allowSingle = allowDirectDeliver && this.list.some(({ billCount }) => billCount === 1);
    const { ok, sent } = await mergeBeforePick(candidates, { allowDirectDeliver, allowSingle });
    if (ok) this.onMerged(groups);
    const [customer] = groups;
    return {
      ok,
      sent: sent && {
        ...sent,
        dwid: customer?.bizOwnerId,
        customerName: customer?.bizOwnerName,
        addr: customer?.address,
      },
    };
  }
}
