/*
 * Turns a stored purchase bill into the record that its form loads. The general bill record comes
 * first, and the fields that are particular to purchases are laid over it. The receiver is worked
 * out by receiverOf, which prefers what was chosen on the form to the shop whose stock was
 * changed.
 */
import type { PurchaseBillRecord } from '@client/contract/purchaseBills';
import type { Bill } from '../../book/Bill';
import { billNames } from '../../book/billRows';
import { billRecord } from '../../book/forms/billRecord';
import { stockPlaceName } from '../../book/stockPlaces';
import type { Call } from '../../core/answer';
import { locationName } from '../../seed/locations';

/** The shop or warehouse that the goods were received for, as it was chosen. It may be bound to another one. */
export const receiverOf = ({ extra, stockShopId }: Bill) =>
  String(extra['deliverInvid'] ?? extra['invid'] ?? stockShopId);

/**
 * The order of the spreads matters: the fields after billRecord replace those of the same name, so
 * the receiver shown is the chosen one.
 */
export function purchaseRecord(call: Call, bill: Bill): PurchaseBillRecord {
  const { set } = call;
  const names = billNames(set, bill);
  // The location is optional. Without an id, the record gets no wmsLocatName from here.
  const { wmsLocatId } = bill.extra;
  const deliverInvid = receiverOf(bill);
  return {
    ...billRecord(call, bill),
    ...(wmsLocatId !== undefined && { wmsLocatName: locationName(set, String(wmsLocatId)) }),
    deliverInvid,
    show_deliverInvid: stockPlaceName(set, deliverInvid),
    dwid: bill.partnerId,
    show_dwid: names.partner,
    deliver: bill.staffId,
    show_deliver: names.staff,
  };
}
