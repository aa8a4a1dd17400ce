/*
 * Shows the picking bills of one order in a sheet and sends the checked ones after the user
 * agrees. The local store holds the bills and the selection, and it needs `billId` before it
 * loads. After a delivery attempt the bills are loaded again, which decides whether the sheet
 * closes, and only then does the caller hear of the delivery.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { slideModal } from '@client/base/dialogs/slideModal';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import type { Id } from '@client/contract/session';
import { useState } from 'react';
import type { SentGoods } from '../send-goods/afterDelivery';
import { OrderBillsStore } from './OrderBillsStore';
import { OrderBillsView } from './OrderBillsView';

interface PickOrderDetailProps {
  /** The order. */
  billId: Id;
  remark?: string;
  /** Called after each delivery. `close` closes the sheet, which stays open while goods are left. */
  onSuccess(sent: SentGoods, close: () => Promise<void>): void;
}

/** Shows the picked goods of an order, and sends those that the user checks with one delivery. */
export function showViewPickOrderDetail(props: PickOrderDetailProps): void {
  const sheet = slideModal.show(<ViewPickOrderDetail {...props} onClose={() => sheet.hide()} />, {
    maskClosable: false,
  });
}

const ViewPickOrderDetail = withLocalStore(function ViewPickOrderDetail({
  billId,
  remark,
  onSuccess,
  onClose,
}: PickOrderDetailProps & { onClose(): Promise<void> }) {
  const store = useLocalStore<OrderBillsStore>();
  // Done once in the first render, so the store knows its order before `OrderBillsView` gets it.
  useState(() => Object.assign(store, { billId }));

  async function confirm() {
    if (!store.checkedBills.length) return toast.show(i18n.t('choosePickingListFirst'));
    if (!(await askToConfirm(i18n.t('confirmDeliverPickingLists')))) return;
    const sent = await store.sendChecked();
    // The list is reloaded even if nothing was sent. The sheet closes by itself only if this load
    // succeeded and came back empty; a failed load proves nothing about what is left.
    const { ok } = await runWithLoading(() => store.load());
    if (ok && !store.pickingOrderList.length) void onClose();
    if (sent) onSuccess(sent, onClose);
  }

  return (
    <OrderBillsView
      store={store}
      remark={remark}
      confirmTitle={i18n.t('deliverGoods')}
      onConfirm={confirm}
      onClose={onClose}
    />
  );
}, OrderBillsStore);
