import { ServerBillType } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import { BillType } from '../BillType';
import { busEvent } from './changeEvents';
import { defineKind } from './defineKind';

export const stockTakeKind = defineKind({
  type: BillType.check,
  serverType: ServerBillType.stockTake,
  title: '_billing.InventoryBill',
  side: 'stock',
  rights: permissionMap.inventory,
  routes: { form: 'InventoryFormScreen' },
  event: busEvent('InventoryListDataDidChangeEvent'),
  changes: [],
});
