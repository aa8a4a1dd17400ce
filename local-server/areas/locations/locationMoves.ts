/*
 * Answers the requests about moving goods from one location of a shop to another: the list of
 * moves, one move in detail, and the posting of a new one. The list and the detail read the two
 * ends of a bill through the same helper, so they show the same ids and names. A new move goes
 * from the sent lines to pieces, and postMove makes the bill of them.
 */
import { locationOps } from '@client/contract/locations';
import type { Bill } from '../../book/Bill';
import { bookOf } from '../../book/bookOf';
import { saveResult } from '../../book/forms/saveBill';
import { locationMoveKind } from '../../book/kinds/locationMove';
import { skuGoods } from '../../book/skuGoods';
import type { AccountSet } from '../../core/AccountSet';
import { answer } from '../../core/answer';
import { periodFilters } from '../../core/periodFilters';
import { requireRight } from '../../core/rights';
import { pageOf } from '../../core/selectRows';
import { stockShop } from '../selectMats/goodsList';
import { billsOf, headRow, placesOf, postMove, readCount, skuOf } from './locationBills';

/** The locations that a move took goods from and put them on. */
function endsOf(set: AccountSet, bill: Bill) {
  const [off, on] = [placesOf(set, bill, 'offLocatId'), placesOf(set, bill, 'onLocatId')];
  return { offLocatId: off.ids, offLocatName: off.names, onLocatId: on.ids, onLocatName: on.names };
}

export const locationMoveAnswers = [
  answer(locationOps.moveBills, (params, call) => {
    // The names of the places are worked out before pageOf runs, because the keyword search looks
    // in them.
    const rows = billsOf(call, locationMoveKind, params.jsonParam?.invId).map((bill) => ({
      ...headRow(call.set, bill),
      billNo: bill.billno,
      ...endsOf(call.set, bill),
    }));
    // The shop has already chosen the bills in billsOf, so pageOf must not filter by it again.
    return pageOf(rows, params, {
      search: { keyWord: ['billNo', 'offLocatName', 'onLocatName'] },
      filters: periodFilters('optime'),
      ignores: ['invId'],
    });
  }),
  answer(locationOps.moveBill, ({ id }, call) => {
    const bill = bookOf(call.set).get(id, locationMoveKind);
    const goodsOf = skuGoods(call);
    const details = bill.lines.map((line) => ({
      ...goodsOf(line),
      invNum: Number(line.num),
      num: Number(line.num),
    }));
    return { data: { ...endsOf(call.set, bill), details } };
  }),
  answer(locationOps.createMoveBill, ({ jsonParam }, call) => {
    requireRight(call);
    const { hashkey, invId, offLocatId, onLocatId, details } = jsonParam;
    // Has to come before the posting, or a form sent twice would move the goods twice.
    bookOf(call.set).refuseRepeat(hashkey);
    // The target is set on every piece, while the source is given once for the whole move.
    const pieces = details.map(({ matId, num }) => ({
      ...skuOf(call.set, matId),
      num: readCount(num),
      onLocatId: String(onLocatId),
    }));
    const move = { hashkey, invId: stockShop(call, invId), offLocatId: String(offLocatId), pieces };
    return saveResult(postMove(call, locationMoveKind, move));
  }),
];
