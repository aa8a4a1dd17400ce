/*
 * Answers the requests about putting goods from the default location on shelves: the list of
 * put-aways, one in detail, and the posting of a new one. A new bill may have to wait for an
 * audit, depending on a setting of the shop. Both reads work out the flag that the client shows
 * from the state and the marks of the bill.
 */
import { BillState } from '@client/contract/bills';
import { onShelfOps, TOnShellBillFlag } from '@client/contract/locations';
import { approveLater } from '../../book/approvals';
import type { Bill } from '../../book/Bill';
import { bookOf } from '../../book/bookOf';
import { locationIn } from '../../book/effects';
import { saveResult } from '../../book/forms/saveBill';
import { putAwayKind } from '../../book/kinds/putAway';
import { DEFAULT_LOCATION } from '../../book/LocationStock';
import { skuGoods } from '../../book/skuGoods';
import { answer } from '../../core/answer';
import { periodFilters } from '../../core/periodFilters';
import { requireRight } from '../../core/rights';
import { pageOf } from '../../core/selectRows';
import { locationName } from '../../seed/locations';
import { stockShop } from '../selectMats/goodsList';
import { billsOf, headRow, placesOf, postMove, readCount, skuOf } from './locationBills';

const flags = {
  [BillState.valid]: TOnShellBillFlag.Finished,
  [BillState.pending]: TOnShellBillFlag.Auditing,
  [BillState.disabled]: TOnShellBillFlag.Cancelled,
};

/**
 * The mark of a refused audit comes before the state, which alone could not tell a rejected bill
 * from others. A bill without the mark falls through to its state.
 */
const flagOf = ({ state, marks }: Bill) =>
  marks.isAudited === false ? TOnShellBillFlag.Rejected : flags[state];

export const putAwayAnswers = [
  answer(onShelfOps.bills, (params, call) => {
    const rows = billsOf(call, putAwayKind, params.jsonParam?.invId).map((bill) => {
      const { ids, names } = placesOf(call.set, bill, 'onLocatId');
      return {
        ...headRow(call.set, bill),
        billNo: bill.billno,
        flag: flagOf(bill),
        onLocatIds: ids,
        onLocatNames: names,
      };
    });
    return pageOf(rows, params, {
      search: { keyWord: ['billNo', 'onLocatNames'] },
      ignores: ['invId'],
      filters: {
        ...periodFilters('optime'),
        // Both sides are comma-separated lists, and one shared id is enough. Splitting them
        // compares whole ids, so that 1 does not find 13.
        onLocatIds: ({ onLocatIds }, sought) => {
          const held = onLocatIds.split(',');
          return sought.split(',').some((id) => held.includes(id));
        },
      },
    });
  }),
  answer(onShelfOps.bill, ({ id }, call) => {
    const { set } = call;
    const bill = bookOf(set).get(id, putAwayKind);
    const { ids, names } = placesOf(set, bill, 'onLocatId');
    // The head names a location only if the whole bill went to one. Otherwise it stays empty, and
    // the lines tell where their goods went.
    const isOnePlace = !ids.includes(',');
    const goodsOf = skuGoods(call);
    const details = bill.lines.map((line) => {
      const onLocatId = locationIn('onLocatId', bill, line);
      return {
        ...goodsOf(line),
        invNum: Number(line.num),
        actualNum: Number(line.num),
        onLocatId,
        onLocatName: locationName(set, onLocatId),
      };
    });
    return {
      data: {
        flag: flagOf(bill),
        onLocatId: isOnePlace ? ids : '',
        onLocatName: isOnePlace ? names : '',
        details,
      },
    };
  }),
  answer(onShelfOps.createBill, ({ jsonParam }, call) => {
    requireRight(call);
    const { set } = call;
    const book = bookOf(set);
    const { hashkey, locatId, details } = jsonParam;
    book.refuseRepeat(hashkey);
    const invId = stockShop(call, jsonParam.invId);
    // A location given for the whole bill wins over the one of a line, which is used only if the
    // first is missing.
    const pieces = details.map((line) => ({
      ...skuOf(set, line.matId),
      num: readCount(line.actualNum),
      onLocatId: String(locatId ?? line.locatId ?? ''),
    }));
    // With the setting at 1 the bill is posted as pending: its pieces are held but not yet on the
    // shelf.
    const isPending = set.param('wms_locat_on_need_confirm', invId) === '1';
    const move = { hashkey, invId, offLocatId: DEFAULT_LOCATION, pieces, isPending };
    const bill = postMove(call, putAwayKind, move);
    // Needs the id of the posted bill, so it can only follow the posting.
    if (isPending) approveLater(book, bill.id);
    return saveResult(bill);
  }),
];
