/*
 * Processes stock counts: the differences that they found are posted as a bill of their own, the
 * handling, which can be listed and taken back. Saving goes from the count ids to valid counts,
 * checks their versions, and lets `handlingOf` work out the lines before the book posts them.
 * Removing disables the handling, so its corrections leave the stock again. Saving and removing
 * ask for the same right, which `countRight` waives for some staff.
 */
import { type CountHandlingRow, countHandlingOps } from '@client/contract/inventory';
import { permissionMap } from '@client/contract/permissions';
import type { Bill } from '../../book/Bill';
import { billNames, newestFirst } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { isListedFor } from '../../book/dataRights';
import { disableBill } from '../../book/forms/billActions';
import { saveResult } from '../../book/forms/saveBill';
import { handlingOf } from '../../book/handleCounts';
import { authorOf } from '../../book/journal';
import { countHandlingKind, handledCountIds } from '../../book/kinds/countHandling';
import { stockTakeKind } from '../../book/kinds/stockTake';
import { refuseOutdated } from '../../book/refuseOutdated';
import type { AccountSet } from '../../core/AccountSet';
import { answer } from '../../core/answer';
import { magnitude } from '../../core/numbers';
import { hiddenFields, requireRight } from '../../core/rights';
import { listOf } from '../../core/selectRows';
import { sumRows } from '../../core/sums';
import { countRight } from './countRight';

const right = permissionMap.inventory.handle;

function handlingRow(set: AccountSet, bill: Bill): CountHandlingRow {
  const names = billNames(set, bill);
  // The handling keeps the ids of its counts. Their bill numbers are looked up for each row, and
  // the list's search by bill number covers them too.
  const countIds = handledCountIds(bill);
  // Surplus and missing pieces are summed apart so that they don't cancel out: lines of 3, -2 and
  // -4 give a surplus of 3 and 6 missing, not a net -3.
  return {
    id: bill.id,
    billno: bill.billno,
    prodate: bill.prodate,
    optime: bill.createdAt,
    invid: bill.shopId,
    invname: names.shop,
    opname: names.operator,
    countbillnos: countIds.map((id) => bookOf(set).get(id).billno).join(),
    surplusnum: sumRows(bill.lines, 'num', ({ num }) => Number(num) > 0),
    missingnum: magnitude(sumRows(bill.lines, 'num', ({ num }) => Number(num) < 0)),
    totalmoney: bill.total,
  };
}

export const countHandlingAnswers = [
  answer(countHandlingOps.save, ({ jsonparam: { billids, versions = '', clearflag } }, call) => {
    requireRight(call, countRight(call, right));
    const book = bookOf(call.set);
    // Empty parts are dropped, so an empty text gives no ids instead of one empty id.
    const ids = billids.split(',').filter(Boolean);
    const counts = ids.map((id) => book.getValid(id, stockTakeKind));
    const seen = versions.split(',');
    // Versions belong to the counts by position. All counts are checked before anything is posted,
    // so one outdated count stops the whole handling. Where no version was sent, the check gets an
    // empty text or undefined.
    for (const [index, count] of counts.entries()) refuseOutdated(call.set, count, seen[index]);
    const handling = handlingOf(book, call.set, counts, Number(clearflag) === 1);
    return saveResult(book.post(countHandlingKind, handling, authorOf(call)));
  }),
  answer(countHandlingOps.list, (params, call) =>
    listOf(
      bookOf(call.set)
        .validBills(countHandlingKind)
        .filter(isListedFor(call, stockTakeKind))
        .map((bill) => handlingRow(call.set, bill)),
      params,
      {
        search: { billno: ['billno', 'countbillnos'] },
        sums: ['surplusnum', 'missingnum', 'totalmoney'],
        hidden: hiddenFields(call, { totalmoney: countHandlingKind.amounts }),
        order: newestFirst,
      },
    ),
  ),
  answer(countHandlingOps.remove, (params, call) =>
    disableBill(countHandlingKind, countRight(call, right))(params, call),
  ),
];
