/*
 * Registers received transfers for the shared bill code, which can load and disable them but gets
 * no save here. The event is the one that `transferWaitingKind` names as well, so a page of
 * receipts also reloads when a waiting transfer is received.
 */
import { container } from '@client/base/container/storeContainer';
import { type BillLoad, ServerBillType } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import { TransferInApi } from '@/core/api/TransferInApi';
import { BillType } from '../BillType';
import type { SavedBill } from '../SavedBill';
import { deviceEvent } from './changeEvents';
import { defineKind } from './defineKind';
import { ANYONE } from './KindDetail';
import { transferOutKind } from './transferOut';

const { transferIn, purchase } = permissionMap;
const api = () => container.resolve(TransferInApi);

/** With the shops under the names that they have on a transfer, where the sender comes first. */
async function loadReceipt(params: BillLoad): Promise<SavedBill> {
  const receipt = await api().fetchTransferInForm(params);
  // The two names change places: a receipt with `show_invidref` "A" and `show_shopid` "B" becomes
  // `shop_name` "A" and `show_invidref` "B". Both are read from `receipt` before anything is
  // replaced, and `shops` has to be spread last to win.
  const shops = { shop_name: receipt.show_invidref, show_invidref: receipt.show_shopid };
  return { ...receipt, ...shops };
}

export const transferInKind = defineKind({
  type: BillType.transterIn,
  serverType: ServerBillType.transferIn,
  title: 'transferIn',
  side: 'stock',
  prices: 'transfer',
  moneyRight: transferOutKind.moneyRight,
  event: deviceEvent('TransferInDidChangedSuccessEvent'),
  changes: ['stock'],
  detail: {
    load: loadReceipt,
    disable: (bill) => api().disbalePurInBill(bill),
    header: ['billno', 'prodate', 'outShop', 'invidref', 'deliver', 'remark'],
    actions: {
      share: ANYONE,
      copyas: ANYONE,
      printBarcode: purchase.printCode,
      changeHistory: ANYONE,
      discard: transferIn.wait.save,
    },
  },
});
