import { ServerBillType } from '@client/contract/bills';
import { BillType } from '../BillType';
import { defineKind } from './defineKind';

/** Counts the goods at one location of the warehouse. */
export const locationCountKind = defineKind({
  type: BillType.Inventory_WMS,
  serverType: ServerBillType.locationCount,
  title: 'locationStockCount',
  side: 'stock',
  changes: ['stock'],
});
