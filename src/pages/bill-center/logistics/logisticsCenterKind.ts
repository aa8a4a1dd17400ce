/*
 * Declares the logistics section of the bill centre: one tab, which needs the same right as
 * viewing sales by bill.
 */
import { permissionMap } from '@client/contract/permissions';
import { BillCenterItemType } from '../BillCenterItemType';
import type { BillCenterKind } from '../BillCenterKind';
import { BillCenterLogisListView } from './BillCenterLogisListView';

export const logisticsCenterKind: BillCenterKind = {
  type: BillCenterItemType.logistics,
  title: '_logistics.list',
  tabs: [{ key: 'byBill', right: permissionMap.billCenter.sale.byBill, Body: BillCenterLogisListView }],
};
