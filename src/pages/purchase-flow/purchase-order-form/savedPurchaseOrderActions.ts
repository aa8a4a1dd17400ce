import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { i18n } from '@client/base/i18n/i18n';
import { purchaseOrderKind } from '@/billing/kinds/purchaseOrder';
import { mayLoadAgain } from '@/billing/screen/useLeaveGuard';
import { type ActionContext, sharedBillActions } from '@/pages/bill-detail-view/sharedBillActions';
import type { PurchaseOrderBillFormStore } from './PurchaseOrderBillFormStore';

/** What can be done with the saved order in the store, on its form or from a list. Each action reports its own outcome. */
export function savedPurchaseOrderActions(store: PurchaseOrderBillFormStore, context: ActionContext) {
  const { t } = i18n;
  return {
    ...sharedBillActions(store, context, {
      kind: purchaseOrderKind,
      copyTargets: ['sale', 'saleOrder', 'purchase', 'purchaseOrder'],
    }),

    async finish() {
      store.buryingPointSvc.sendBuyingPointMessage(purchaseOrderKind.detail.finish.usagePoint);
      if (!(await askToConfirm(t('purchaseOrder.askToEnd'))) || !(await mayLoadAgain(store))) return;
      const { ok } = await runWithLoading(() => store.finishBill(), { success: t('orderEnded') });
      if (ok) await context.onChanged();
    },
  };
}
