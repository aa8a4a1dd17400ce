import { permissionMap } from '@client/contract/permissions';
import { BillCenterItemType } from '../BillCenterItemType';
import type { BillCenterKind } from '../BillCenterKind';
import { byDetailsTab } from '../by-details/byDetailsTab';
import { RequireGoodsByBillsView } from './RequireGoodsByBillsView';
import { RequireGoodsByDetailsStore } from './RequireGoodsByDetailsStore';

const right = permissionMap.requireGoods.add;

export const requisitionCenterKind: BillCenterKind = {
  type: BillCenterItemType.requireGoods,
  title: '_billCenter.requisitions',
  tabs: [
    { key: 'byBill', right, Body: RequireGoodsByBillsView },
    { key: 'byDetails', right, Body: byDetailsTab(RequireGoodsByDetailsStore) },
  ],
};
