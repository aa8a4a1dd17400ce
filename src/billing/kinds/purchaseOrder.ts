import { ServerBillType } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import { PrintType } from '@client/contract/printTypes';
import { BillType } from '../BillType';
import { deviceEvent } from './changeEvents';
import { defineKind } from './defineKind';

export const purchaseOrderKind = defineKind({
  type: BillType.PurchaseOrder,
  serverType: ServerBillType.purchaseOrder,
  title: '_billing.purchaseOrder',
  side: 'purchase',
  rights: permissionMap.purchaseOrder,
  printType: PrintType.purchaseOrder,
  routes: { form: 'PurchaseOrderBillForm' },
  event: deviceEvent('PurchaseOrderBillDidChangedEvent'),
  changes: ['providers'],
  deliveredBy: BillType.Purchase,
});
