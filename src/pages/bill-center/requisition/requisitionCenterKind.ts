/*
 * Describes the requisition section of the bill center: one list per bill and one per line.
 */
import { permissionMap } from '@client/contract/permissions';
import { BillCenterItemType } from '../BillCenterItemType';
import type { BillCenterKind } from '../BillCenterKind';
import { byDetailsTab } from '../by-details/byDetailsTab';
import { RequireGoodsByBillsView } from './RequireGoodsByBillsView';
import { RequireGoodsByDetailsStore } from './RequireGoodsByDetailsStore';

const { add, finish, print } = permissionMap.requireGoods;
/** Whoever may end or print requisitions has to find them. */
const rights = { right: add, otherRights: [finish, print] };

/**
 * Both tabs spread the same `rights`, so they can't drift apart: whoever may see one list may see
 * the other. A change for one tab alone needs its own entry.
 */
export const requisitionCenterKind: BillCenterKind = {
  type: BillCenterItemType.requireGoods,
  title: '_billCenter.requisitions',
  tabs: [
    { key: 'byBill', ...rights, Body: RequireGoodsByBillsView },
    { key: 'byDetails', ...rights, Body: byDetailsTab(RequireGoodsByDetailsStore) },
  ],
};
