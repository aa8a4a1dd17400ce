/*
 * Declares the collections section of the bill centre: a single tab, tied to the right to customer
 * collections, whose body is the list of collection records.
 */
import { permissionMap } from '@client/contract/permissions';
import { BillCenterItemType } from '../BillCenterItemType';
import type { BillCenterKind } from '../BillCenterKind';
import { BillCenterCollectListView } from './BillCenterCollectListView';

export const collectionCenterKind: BillCenterKind = {
  type: BillCenterItemType.collection,
  title: '_billCenter.collections',
  tabs: [
    {
      key: 'byBill',
      right: permissionMap.basicMessage.customer.collections,
      Body: BillCenterCollectListView,
    },
  ],
};
