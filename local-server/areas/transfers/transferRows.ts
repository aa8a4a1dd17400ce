/*
 * Turns transfers, receipts and their lines into rows for the client's lists. Both kinds of bill
 * keep the second shop in the same extra field, so one set of helpers serves both: it is the
 * destination of a transfer and the origin of a receipt.
 */
import type { TransferLineRow, TransferRow } from '@client/contract/transfers';
import type { Bill, BillLine } from '../../book/Bill';
import { billNames } from '../../book/billRows';
import { lineRow } from '../../book/lineRows';
import { stockPlaceName } from '../../book/stockPlaces';
import type { AccountSet } from '../../core/AccountSet';

/** The other shop of a transfer or a receipt. */
export const otherShopId = ({ extra }: Bill) => String(extra['invidref']);

const otherShop = (set: AccountSet, bill: Bill) => ({
  invidref: otherShopId(bill),
  inventoryrefName: stockPlaceName(set, otherShopId(bill)),
});

/**
 * The caller passes in whether the transfer is received, so a list can work that out once for all
 * its rows.
 */
export function transferRow(set: AccountSet, bill: Bill, isReceived: boolean): TransferRow {
  const names = billNames(set, bill);
  return {
    id: bill.id,
    billno: bill.billno,
    prodate: bill.prodate,
    shopid: bill.shopId,
    shopname: names.shop,
    ...otherShop(set, bill),
    staffName: names.staff,
    totalnum: bill.totalNum,
    totalmoney: bill.total,
    remark: bill.remark,
    invalidflag: bill.state,
    flag: set.say(isReceived ? ['已接收', 'Received'] : ['未接收', 'Not received']),
    selvoFlag: String(bill.extra['selvoFlag'] ?? '0'),
  };
}

export const transferLineRow = (set: AccountSet, line: BillLine & { bill: Bill }): TransferLineRow => ({
  ...lineRow(set, line),
  ...otherShop(set, line.bill),
});
