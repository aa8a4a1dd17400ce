import { ServerBillType } from '@client/contract/bills';
import { BillType } from '../BillType';
import { busEvent } from './changeEvents';
import { defineKind } from './defineKind';

/** A purchase order made from sale orders. */
export const purchaseOrderFromSalesKind = defineKind({
  type: BillType.PurchaseOrderByPurchase,
  serverType: ServerBillType.purchaseOrder,
  side: 'purchase',
  hasPayments: true,
  event: busEvent('PurchaseBillByOrderDidChangedEvent'),
  changes: ['providers'],
});
