import { permissionMap } from '@client/contract/permissions';
import { BillCenterItemType } from '../BillCenterItemType';
import type { BillCenterKind } from '../BillCenterKind';
import { BillCenterSaleListView } from './BillCenterSaleListView';

const { billCenter } = permissionMap;

export const saleCenterKind: BillCenterKind = {
  type: BillCenterItemType.sale,
  title: 'saleBillTicket',
  tabs: [{ key: 'byBill', right: billCenter.sale.byBill, Body: BillCenterSaleListView }],
};
