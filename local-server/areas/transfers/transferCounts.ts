/*
 * Lists transfers with the state of their piece count and saves such a count. One list takes the
 * transfers out that the user may see, the other those still waiting to be received; both turn
 * bills into the same rows and search them by the same rules. A saved count shows up in the
 * checked mark of the bill, from which the rows read who counted and when.
 */
import { type CountedTransferRow, transferCountOps } from '@client/contract/transfers';
import type { Bill } from '../../book/Bill';
import { billNames, flagOf, newestFirst } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { isListedFor } from '../../book/dataRights';
import { saveCheck } from '../../book/forms/checkedBill';
import { transferOutKind } from '../../book/kinds/transferOut';
import { stockPlaceName } from '../../book/stockPlaces';
import type { AccountSet } from '../../core/AccountSet';
import { answer } from '../../core/answer';
import { nameOf } from '../../core/names';
import { listOf, type Selection } from '../../core/selectRows';
import { staff } from '../../seed/organisation';
import { waitingTransfers } from './transferIns';
import { otherShopId } from './transferRows';

/**
 * A bill without the mark is not yet counted: it gets the flag for false, and the id of the person
 * and the time stay empty.
 */
function countedRow(set: AccountSet, bill: Bill): CountedTransferRow {
  const names = billNames(set, bill);
  const { checked } = bill.marks;
  return {
    id: bill.id,
    billno: bill.billno,
    prodate: bill.prodate,
    shopid: bill.shopId,
    shop_name: names.shop,
    invidref: otherShopId(bill),
    inventoryref_name: stockPlaceName(set, otherShopId(bill)),
    opid: bill.operatorId,
    opstaff_name: names.operator,
    optime: bill.createdAt,
    invdisflag: flagOf(Boolean(checked)),
    invdisopid: checked?.staffId ?? '',
    invdisopStaff_name: nameOf(set, staff, checked?.staffId),
    invdisoptime: checked?.time ?? '',
    totalnum: bill.totalNum,
    invalidflag: bill.state,
  };
}

/**
 * One search text is looked for in the bill number and both shop names, so a user can type any of
 * them. A filter on id works on the bill number.
 */
const selection: Selection<CountedTransferRow> = {
  search: { billNoOrDwName: ['billno', 'shop_name', 'inventoryref_name'] },
  fields: { id: 'billno' },
  ignores: ['returnDresCountFlag'],
  order: newestFirst,
};

export const transferCountAnswers = [
  answer(transferCountOps.list, (params, call) =>
    listOf(
      bookOf(call.set)
        .bills(transferOutKind)
        .filter(isListedFor(call, transferOutKind))
        .map((bill) => countedRow(call.set, bill)),
      params,
      selection,
    ),
  ),
  answer(transferCountOps.waitingList, (params, call) =>
    listOf(
      waitingTransfers(call).map((bill) => countedRow(call.set, bill)),
      params,
      selection,
    ),
  ),
  answer(transferCountOps.save, ({ jsonparam }, call) => saveCheck(call, jsonparam, transferOutKind)),
];
