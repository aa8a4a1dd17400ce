import { permissionMap } from '@client/contract/permissions';
import { BillType } from '../BillType';
import { defineKind } from './defineKind';
import { returnFactoryPickingKind } from './returnFactoryPicking';

/** Goods to pick that leave the warehouse for any other reason. */
export const otherStockOutPickingKind = defineKind({
  ...returnFactoryPickingKind,
  type: BillType.OtherStockOutPicking_WMS,
  title: 'otherStockOut',
  rights: { add: permissionMap.warehouse.picking.addOther },
});
