import { ServerBillType } from '@client/contract/bills';
import { BillType } from '../BillType';
import { busEvent } from './changeEvents';
import { defineKind } from './defineKind';

/** A sales bill that delivers an order. */
export const saleByOrderKind = defineKind({
  type: BillType.SaleByOrder,
  serverType: ServerBillType.sale,
  title: '_billing.saleByOrderBill',
  side: 'sale',
  hasPayments: true,
  event: busEvent('saleBillByOrderDidChangedEvent'),
  changes: ['stock', 'customers'],
});
