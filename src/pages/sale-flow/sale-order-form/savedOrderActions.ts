import { saleOrderKind } from '@/billing/kinds/saleOrder';
import type { ActionContext } from '@/pages/bill-detail-view/sharedBillActions';
import { savedSaleActions } from '../savedSaleActions';
import type { SaleOrderBillFormStore } from './SaleOrderBillFormStore';

/** What can be done with the saved order in the store, on its form or from a list. */
export const savedOrderActions = (store: SaleOrderBillFormStore, context: ActionContext) =>
  savedSaleActions(store, context, {
    kind: saleOrderKind,
    copyTargets: ['sale', 'saleOrder', 'purchase', 'purchaseOrder', 'transferOut'],
    finishBill: store.orderApi.finishBill,
  });
