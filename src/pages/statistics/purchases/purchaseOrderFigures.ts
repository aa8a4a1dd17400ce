import type { PurchaseOrderFigures } from '@client/contract/purchaseSums';
import { cost, quantity, type ReportField } from '@/components/report/reportFields';

/** What was ordered from providers, and how much of it has come. */
export const purchaseOrderFields: Record<keyof PurchaseOrderFigures, ReportField> = {
  num: quantity('orderNum'),
  recvnum: quantity('_list._inv.received'),
  restnum: quantity('_list._inv.toReceive'),
  cancelnum: quantity('endedQuantity'),
  total: cost('money'),
};

export const PURCHASE_ORDER_FIGURES = ['num', 'recvnum', 'restnum', 'cancelnum', 'total'] as const;
