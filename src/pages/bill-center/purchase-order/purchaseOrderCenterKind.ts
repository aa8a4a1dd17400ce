/*
 * Declares the purchase order section of the bill centre with two tabs, one row per order and one
 * row per order line. Each tab couples a shared list component with the store that supplies its
 * data.
 */
import { withLocalStore } from '@client/base/container/storeContainer';
import { permissionMap } from '@client/contract/permissions';
import { BillCenterItemType } from '../BillCenterItemType';
import type { BillCenterKind } from '../BillCenterKind';
import { ByBillList } from '../by-bill/ByBillList';
import { byDetailsTab } from '../by-details/byDetailsTab';
import { BillCenterPurchageOrderByBillsStore } from './BillCenterPurchageOrderByBillsStore';
import { BillCenterPurchageOrderByDetailsStore } from './BillCenterPurchageOrderByDetailsStore';

/**
 * Both tabs show the same orders, so they share the right to order details.
 */
const right = permissionMap.purchaseOrder.detail;

/**
 * `ByBillList` knows nothing of purchase orders; the store bound to it here makes the difference.
 */
export const purchaseOrderCenterKind: BillCenterKind = {
  type: BillCenterItemType.purchageOrder,
  title: '_home.purchaseOrders',
  tabs: [
    { key: 'byBill', right, Body: withLocalStore(ByBillList, BillCenterPurchageOrderByBillsStore) },
    { key: 'byDetails', right, Body: byDetailsTab(BillCenterPurchageOrderByDetailsStore) },
  ],
};
