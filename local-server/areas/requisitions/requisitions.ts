/*
 * Loads, saves and ends requisitions, in which one shop asks another for goods. Load and save
 * translate between the field names of the form and a stored bill, and end closes a requisition
 * through the shared progress code. The operations share no state here: each call finds its book
 * through its own account set.
 */
import { permissionMap } from '@client/contract/permissions';
import { type RequisitionRecord, requireGoodsOps } from '@client/contract/requisitions';
import type { Bill } from '../../book/Bill';
import { billNames } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { billRecord } from '../../book/forms/billRecord';
import { plainLine, withLineIds } from '../../book/forms/plainLines';
import { saveBill } from '../../book/forms/saveBill';
import { authorOf } from '../../book/journal';
import { requisitionKind } from '../../book/kinds/requisition';
import { refuseNothingOpen } from '../../book/openLine';
import { finish } from '../../book/progress';
import { getStockPlace, stockPlaceName } from '../../book/stockPlaces';
import { answer, type Call } from '../../core/answer';
import { requireRight } from '../../core/rights';

const rights = permissionMap.requireGoods;

/** The shop that is asked for the goods. */
export const askedShopId = ({ extra }: Bill) => String(extra['targetinvid']);

function requisitionRecord(call: Call, bill: Bill): RequisitionRecord {
  const { details, ...record } = billRecord(call, bill);
  // The fields after the spread win over those of the same name in the bill's record.
  return {
    ...record,
    invid: bill.shopId,
    targetinvid: askedShopId(bill),
    show_targetinvid: stockPlaceName(call.set, askedShopId(bill)),
    deliver: bill.staffId,
    show_deliver: billNames(call.set, bill).staff,
    details: details.map(plainLine),
  };
}

export const requisitionAnswers = [
  answer(requireGoodsOps.load, ({ jsonparam }, call) =>
    requisitionRecord(call, bookOf(call.set).get(jsonparam.pk, requisitionKind)),
  ),
  answer(requireGoodsOps.save, ({ jsonparam: body }, call) => {
    // Runs before the save, and its result is not used. A body without a shop is looked up under
    // the empty id.
    getStockPlace(call.set, String(body.targetinvid ?? ''));
    // The form sends its remark as rem. Whoever may add a requisition may also save a pending one.
    const saved = saveBill(
      call,
      { ...body, remark: body.rem, details: body.details.map(withLineIds) },
      {
        kind: requisitionKind,
        rights: { ...rights, pending: rights.add },
        partnerId: undefined,
        staffId: body.deliver,
      },
    );
    // The answer carries the id twice, as pk and as key.
    return { ...saved, key: saved.pk };
  }),
  answer(requireGoodsOps.end, ({ pk }, call) => {
    requireRight(call, rights.finish);
    const book = bookOf(call.set);
    const requisition = book.getValid(pk, requisitionKind);
    // A false result goes to refuseNothingOpen, so it is not simply answered with a key.
    if (!finish(book, requisition, authorOf(call))) refuseNothingOpen(call.set, requisition);
    return { key: requisition.id };
  }),
];
