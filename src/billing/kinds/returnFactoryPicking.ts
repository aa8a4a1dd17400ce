import { ServerBillType } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import { BillType } from '../BillType';
import { defineKind } from './defineKind';
import { purchaseKind } from './purchase';

/** Goods to pick that go back to a provider. */
export const returnFactoryPickingKind = defineKind({
  type: BillType.ReturnFactoryPicking_WMS,
  serverType: ServerBillType.pickingBill,
  title: 'returnToSupplier',
  side: 'purchase',
  prices: 'purchase',
  isPricedByService: true,
  moneyRight: purchaseKind.moneyRight,
  rights: { add: permissionMap.warehouse.picking.addReturn },
  event: purchaseKind.event,
  changes: [],
});
