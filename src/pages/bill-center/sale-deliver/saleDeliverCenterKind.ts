/*
 * Describes the deliveries of the bill center as one plain object. Both tabs take their right from
 * the `sendGoods` permissions, one for whole bills and one for lines. The title is a translation
 * key, and `Store` is the class itself, not an instance.
 */
import { permissionMap } from '@client/contract/permissions';
import { BillCenterItemType } from '../BillCenterItemType';
import type { BillCenterKind } from '../BillCenterKind';
import { byDetailsTab } from '../by-details/byDetailsTab';
import { BillCenterSaleDeliverPage } from './BillCenterSaleDeliverPage';
import { BillCenterSaleDeliverStore } from './BillCenterSaleDeliverStore';
import { SaleDeliverHistoryDetailsStore } from './SaleDeliverHistoryDetailsStore';

const { bill, billDetail } = permissionMap.sendGoods;

export const saleDeliverCenterKind: BillCenterKind = {
  type: BillCenterItemType.saleDeliver,
  title: '_billCenter.deliveries',
  tabs: [
    { key: 'byBill', right: bill, Body: BillCenterSaleDeliverPage },
    { key: 'byDetails', right: billDetail, Body: byDetailsTab(SaleDeliverHistoryDetailsStore) },
  ],
  Store: BillCenterSaleDeliverStore,
};
