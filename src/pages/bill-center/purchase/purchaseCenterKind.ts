/*
 * Describes the purchase section of the bill center as data: its type, its title, its tabs and the
 * store of the section. Each tab pairs a key and a right with a component that already knows its
 * own store class, so whoever renders the section needs no knowledge of the lists behind it.
 */
import { withLocalStore } from '@client/base/container/storeContainer';
import { permissionMap } from '@client/contract/permissions';
import { purchaseKind } from '@/billing/kinds/purchase';
import { PurchasePendingBillListStore } from '@/pages/pending-bills/PurchasePendingBillListStore';
import { BillCenterItemType } from '../BillCenterItemType';
import type { BillCenterKind } from '../BillCenterKind';
import { ByBillList } from '../by-bill/ByBillList';
import { byDetailsTab } from '../by-details/byDetailsTab';
import { pendingTab } from '../pendingTab';
import { BillCenterPurchageByBillsStore } from './BillCenterPurchageByBillsStore';
import { BillCenterPurchageByDetailsStore } from './BillCenterPurchageByDetailsStore';
import { BillCenterPurchageStore } from './BillCenterPurchageStore';

const { billCenter, purchase } = permissionMap;

/**
 * The pending tab takes its right from `purchase`, not from `billCenter.purchase` as the two lists
 * do, so those two rights don't cover it.
 */
export const purchaseCenterKind: BillCenterKind = {
  type: BillCenterItemType.purchage,
  title: '_home.purchaseBills',
  tabs: [
    {
      key: 'byBill',
      right: billCenter.purchase.byBill,
      Body: withLocalStore(ByBillList, BillCenterPurchageByBillsStore),
    },
    {
      key: 'byDetails',
      right: billCenter.purchase.byDetail,
      Body: byDetailsTab(BillCenterPurchageByDetailsStore),
    },
    {
      key: 'byPending',
      right: purchase.pending,
      Body: pendingTab(PurchasePendingBillListStore, purchaseKind),
    },
  ],
  Store: BillCenterPurchageStore,
};
