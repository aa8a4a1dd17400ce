import { permissionMap } from '@client/contract/permissions';
import { BillType } from '../BillType';
import { defineKind } from './defineKind';
import { returnFactoryPickingKind } from './returnFactoryPicking';

/** Goods to pick that go to another shop, at purchase prices. */
export const transferOutPickingKind = defineKind({
  ...returnFactoryPickingKind,
  type: BillType.TransferOutPicking_WMS,
  title: 'transferOutPicking',
  rights: { add: permissionMap.warehouse.picking.addTransfer },
});
