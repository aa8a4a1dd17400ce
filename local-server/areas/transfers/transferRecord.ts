/*
 * Extends the common bill record with the other shop and the names that a form shows. Transfers
 * and receipts share it, and the other shop is looked up among the stock places, so a separate
 * store gets its name too.
 */
import type { TransferOutRecord } from '@client/contract/transfers';
import type { Bill } from '../../book/Bill';
import { billNames } from '../../book/billRows';
import { billRecord } from '../../book/forms/billRecord';
import { stockPlaceName } from '../../book/stockPlaces';
import type { Call } from '../../core/answer';
import { otherShopId } from './transferRows';

/** A loaded transfer or receipt. */
export function transferRecord(call: Call, bill: Bill): TransferOutRecord {
  const names = billNames(call.set, bill);
  const invidref = otherShopId(bill);
  return {
    ...billRecord(call, bill),
    finpay_balance: '0',
    shop_name: names.shop,
    invidref,
    show_invidref: stockPlaceName(call.set, invidref),
    deliver: bill.staffId,
    show_deliver: names.staff,
  };
}
