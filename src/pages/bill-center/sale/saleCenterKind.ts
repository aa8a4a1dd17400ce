/*
 * Declares the sales entry of the bill center as data: three tabs, each pairing a key with a
 * permission and the component for its body. Two bodies come from factories that run once, when
 * the module loads, so the component types stay the same between renders.
 */
import { permissionMap } from '@client/contract/permissions';
import { saleKind } from '@/billing/kinds/sale';
import { BillCenterItemType } from '../BillCenterItemType';
import type { BillCenterKind } from '../BillCenterKind';
import { byDetailsTab } from '../by-details/byDetailsTab';
import { pendingTab } from '../pendingTab';
import { BillCenterSaleDetailsListStore } from './BillCenterSaleDetailsListStore';
import { BillCenterSaleListView } from './BillCenterSaleListView';
import { SalePendingBillCenterStore } from './SalePendingBillCenterStore';

const { billCenter, sale } = permissionMap;

export const saleCenterKind: BillCenterKind = {
  type: BillCenterItemType.sale,
  title: 'saleBillTicket',
  tabs: [
    { key: 'byBill', right: billCenter.sale.byBill, Body: BillCenterSaleListView },
    { key: 'byDetails', right: billCenter.sale.byDetail, Body: byDetailsTab(BillCenterSaleDetailsListStore) },
    { key: 'byPending', right: sale.pending, Body: pendingTab(SalePendingBillCenterStore, saleKind) },
  ],
};
