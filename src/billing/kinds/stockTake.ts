/*
 * Registers stock counts for the shared bill code. Loading adds the user's `invid` to the request
 * and converts the lines that come back, so that the form can treat a count like other bills. The
 * kind offers no save, disable or finish of its own in `detail`.
 */
import { container } from '@client/base/container/storeContainer';
import { type BillLoad, ServerBillType } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import { InventoryApi } from '@/core/api/InventoryApi';
import { UserStore } from '@/core/session/UserStore';
import { BillType } from '../BillType';
import { fromStockTakeLine } from '../lines/stockTakeLine';
import type { SavedBill } from '../SavedBill';
import { busEvent } from './changeEvents';
import { defineKind } from './defineKind';
import { ANYONE } from './KindDetail';

const { inventory } = permissionMap;

async function loadStockTake(params: BillLoad): Promise<SavedBill> {
  const invid = container.resolve(UserStore).user?.invid ?? '';
  // `invid` stands after the spread, so the one from the session replaces any that `params`
  // carries.
  const bill = await container.resolve(InventoryApi).fetchInventoryDetails({ ...params, invid });
  // A count without `details` keeps them undefined instead of getting an empty list.
  return { ...bill, details: bill.details?.map(fromStockTakeLine) };
}

export const stockTakeKind = defineKind({
  type: BillType.check,
  serverType: ServerBillType.stockTake,
  title: '_billing.stockCount',
  side: 'stock',
  rights: inventory,
  routes: { form: 'InventoryFormScreen' },
  event: busEvent('InventoryListDataDidChangeEvent'),
  // The event is also sent when a count is handled, and when the stock of a single style is adjusted.
  changes: ['stock'],
  detail: {
    load: loadStockTake,
    // Just the text '1' locks a count; a missing `handleflag` leaves it editable.
    isEditable: ({ handleflag }) => handleflag !== '1',
    header: ['billno', 'optime', 'shopid', 'deliver', 'remark'],
    actions: { edit: inventory.edit, copy: inventory.add, copyas: ANYONE },
  },
});
