import { ServerBillType } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import { PrintType } from '@client/contract/printTypes';
import { BillType } from '../BillType';
import { deviceEvent } from './changeEvents';
import { defineKind } from './defineKind';

/** A requisition: a shop asks another shop or a warehouse for goods. */
export const requireGoodsKind = defineKind({
  type: BillType.RequireGoods,
  serverType: ServerBillType.requisition,
  title: '_billing.requireGoods',
  side: 'stock',
  rights: permissionMap.requireGoods,
  printType: PrintType.RequireGoods,
  routes: { form: 'RequireGoodsForm' },
  event: deviceEvent('RequireGoodsOrderDidChangedEvent'),
  changes: [],
  deliveredBy: BillType.transferOut,
});
