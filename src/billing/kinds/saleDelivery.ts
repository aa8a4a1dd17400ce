import { ServerBillType } from '@client/contract/bills';
import { PrintType } from '@client/contract/printTypes';
import { BillType } from '../BillType';
import { sharedEvent } from './changeEvents';
import { defineKind } from './defineKind';

export const saleDeliveryKind = defineKind({
  type: BillType.SaleDeliver,
  serverType: ServerBillType.saleDelivery,
  title: '_table.deliverList',
  side: 'sale',
  printType: PrintType.SaleDeliver,
  event: sharedEvent('SaleDeliverBillDidChangedEvent'),
  changes: ['stock', 'customers'],
});
