/*
 * Shows the prepared picking bills of one order in a sheet and merges those the user checks.
 * `confirm` guards the selection and asks first if part of the order would be left out, then
 * `merge` does the work. After a merge the caller is told, the bills are loaded again, and a
 * delivery is reported last, so that `onSent` meets an up-to-date sheet.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { slideModal } from '@client/base/dialogs/slideModal';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { decimalMath } from '@client/base/math/decimalMath';
import type { PickingOrderRow } from '@client/contract/pickingBills';
import { PickingBillFlag } from '@client/contract/warehouse';
import { useState } from 'react';
import type { SentGoods } from '../send-goods/afterDelivery';
import { mergeBeforePick } from './mergeBeforePick';
import { OrderBillsStore } from './OrderBillsStore';
import { OrderBillsView } from './OrderBillsView';
import { usePrePickMergeParams } from './usePrePickMergeParams';

interface PrePickOrderDetailProps {
  order: PickingOrderRow;
  /** Called after each merge. */
  onSuccess(): void;
  /** Called if the merged goods were sent, too. `close` closes the sheet. */
  onSent(sent: SentGoods, needLogis: boolean, close: () => Promise<void>): void;
}

/** Shows the goods to pick of an order, and merges the picking bills that the user checks. */
export function showViewPrePickOrderDetail(props: PrePickOrderDetailProps): void {
  const sheet = slideModal.show(<ViewPrePickOrderDetail {...props} onClose={() => sheet.hide()} />, {
    maskClosable: false,
  });
}

const ViewPrePickOrderDetail = withLocalStore(function ViewPrePickOrderDetail({
  order,
  onSuccess,
  onSent,
  onClose,
}: PrePickOrderDetailProps & { onClose(): Promise<void> }) {
  const store = useLocalStore<OrderBillsStore>();
  useState(() => Object.assign(store, { billId: order.id, flag: PickingBillFlag.Prepared }));
  const { allowDirectDeliver, btnTextKey, loading, needLogis } = usePrePickMergeParams(order.shopId);
  const { dwId, dwName, shopId } = order;

  async function merge() {
    // Shop and customer are taken from the order, so they are the same for all candidates; the
    // other fields differ by bill.
    const candidates = store.checkedBills.map(({ id, flag, assignStaffId }) => ({
      pickingBillId: id,
      flag,
      assignStaffId,
      shopId,
      bizOwnerId: dwId,
    }));
    // Read before the reload below, so that it belongs to the bills being merged. The first
    // checked bill stands for all.
    const addr = store.checkedBills[0]?.address;
    const { ok, sent } = await mergeBeforePick(candidates, { allowDirectDeliver });
    if (!ok) return;
    onSuccess();
    const reload = await runWithLoading(() => store.load());
    // A merge takes at least two bills, so with one or none left the sheet has no more use.
    if (reload.ok && store.pickingOrderList.length < 2) void onClose();
    if (sent) onSent({ ...sent, dwid: dwId, customerName: dwName, addr }, needLogis, onClose);
  }

  async function confirm() {
    const { checkedBills, pickingOrderList } = store;
    if (checkedBills.length < 2) return toast.show(i18n.t('pre_pick_merge_select_at_least_2'));
    const covered = decimalMath.plus(0, ...checkedBills.map(({ totalPlanNum }) => totalPlanNum));
    // With 10 still owed and checked bills of 4 and 3, `covered` is 7 and 3 are left. If the bills
    // cover 12, the result is 0 and not -2.
    const restNum = Math.max(0, decimalMath.minus(order.restNum, covered));
    // Either reason is enough: with 2 of 3 bills checked the question appears even if `restNum` is
    // 0.
    const isPart = checkedBills.length < pickingOrderList.length || restNum > 0;
    if (!isPart || (await askToConfirm(i18n.t('pre_pick_merge_unsent_warn', { restNum })))) await merge();
  }

  return (
    <OrderBillsView
      store={store}
      remark={order.remark}
      confirmTitle={i18n.t(btnTextKey)}
      isBusy={loading}
      onConfirm={confirm}
      onClose={onClose}
    />
  );
}, OrderBillsStore);
