import { ServerBillType } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import { PrintType } from '@client/contract/printTypes';
import { BillType } from '../BillType';
import { deviceEvent } from './changeEvents';
import { defineKind } from './defineKind';

export const purchaseKind = defineKind({
  type: BillType.Purchase,
  serverType: ServerBillType.purchase,
  title: '_billing.purchaseBilling',
  side: 'purchase',
  rights: permissionMap.purchase,
  printType: PrintType.Purchase,
  routes: { form: 'PurchaseBillForm' },
  event: deviceEvent('PurchaseBillDidChangedEvent'),
  changes: ['stock', 'providers'],
});
