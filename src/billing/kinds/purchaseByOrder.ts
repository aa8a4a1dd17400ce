import { ServerBillType } from '@client/contract/bills';
import { BillType } from '../BillType';
import { busEvent } from './changeEvents';
import { defineKind } from './defineKind';

/** A purchase that receives an order. */
export const purchaseByOrderKind = defineKind({
  type: BillType.PurchaseByOrder,
  serverType: ServerBillType.purchase,
  title: '_billing.purchaseByOrderBill',
  side: 'purchase',
  hasPayments: true,
  event: busEvent('PurchaseBillByOrderDidChangedEvent'),
  changes: ['stock', 'providers'],
});
