/*
 * Describes the sale orders of the bill center: three tabs, each with its right and its component,
 * and the store class behind them. The first two rights belong to the bill center, while the one
 * for pending orders comes from the sale order permissions.
 */
import { withLocalStore } from '@client/base/container/storeContainer';
import { permissionMap } from '@client/contract/permissions';
import { saleOrderKind } from '@/billing/kinds/saleOrder';
import { SaleOrderPendingBillListStore } from '@/pages/pending-bills/SaleOrderPendingBillListStore';
import { BillCenterItemType } from '../BillCenterItemType';
import type { BillCenterKind } from '../BillCenterKind';
import { ByBillList } from '../by-bill/ByBillList';
import { byDetailsTab } from '../by-details/byDetailsTab';
import { pendingTab } from '../pendingTab';
import { BillCenterSaleOrderByDetailsStore } from './BillCenterSaleOrderByDetailsStore';
import { BillCenterSaleOrderListStore } from './BillCenterSaleOrderListStore';
import { BillCenterSaleOrderStore } from './BillCenterSaleOrderStore';

const { billCenter, saleOrder } = permissionMap;

/**
 * Each `Body` is bound to its own list store here. `BillCenterSaleOrderStore` is the one above
 * them, which works on the orders checked in a list.
 */
export const saleOrderCenterKind: BillCenterKind = {
  type: BillCenterItemType.saleOrder,
  title: '_home.saleOrders',
  tabs: [
    {
      key: 'byBill',
      right: billCenter.saleOrder.byBill,
      Body: withLocalStore(ByBillList, BillCenterSaleOrderListStore),
    },
    {
      key: 'byDetails',
      right: billCenter.saleOrder.byDetail,
      Body: byDetailsTab(BillCenterSaleOrderByDetailsStore),
    },
    {
      key: 'byPending',
      right: saleOrder.pending,
      Body: pendingTab(SaleOrderPendingBillListStore, saleOrderKind),
    },
  ],
  Store: BillCenterSaleOrderStore,
};
