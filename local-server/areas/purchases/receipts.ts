/*
 * Loads and stores the purchase bills with which goods of an order come in. A new receipt is
 * filled from what the order still has open, an existing one from the bill itself. Saving goes
 * through `saveBill`, whose `complete` step checks the receipt against its order and links the
 * lines to it before anything else is made of them.
 */
import { permissionMap } from '@client/contract/permissions';
import { type PurchaseByOrderRecord, purchaseBillOps } from '@client/contract/purchaseBills';
import type { Bill } from '../../book/Bill';
import { bookOf } from '../../book/bookOf';
import { openOrderFields } from '../../book/forms/openOrder';
import { saveBill } from '../../book/forms/saveBill';
import { purchaseKind } from '../../book/kinds/purchase';
import { purchaseOrderKind } from '../../book/kinds/purchaseOrder';
import { linkToOrder } from '../../book/linkToOrder';
import { trackedLines } from '../../book/progress';
import { refuseOutdated } from '../../book/refuseOutdated';
import { stockPlaceName } from '../../book/stockPlaces';
import { answer, type Call } from '../../core/answer';
import { purchaseRecord, receiverOf } from './purchaseRecord';
import { refuseLocations, refuseOrder, refuseSurplus } from './refuseReceipt';

/**
 * Takes a stored receipt or an order that is dressed up as one, so both forms get the same fields.
 */
function receiptRecord(call: Call, bill: Bill): PurchaseByOrderRecord {
  const { set } = call;
  const invid = receiverOf(bill);
  return {
    ...purchaseRecord(call, bill),
    billid: bill.sourceId,
    invid,
    show_invid: stockPlaceName(set, invid),
    hashkey: bookOf(set).hashkeyOf(bill.id),
    epid: set.profile.epid,
  };
}

/** Purchase bills that receive the goods of an order. */
export const receiptAnswers = [
  answer(purchaseBillOps.loadByOrder, ({ jsonparam }, call) => {
    const book = bookOf(call.set);
    if (jsonparam.action === 'edit') return receiptRecord(call, book.get(jsonparam.pk, purchaseKind));
    const order = book.getValid(jsonparam.billid, purchaseOrderKind);
    // The payments and verifications belong to the order and are emptied, so that money paid in
    // advance is not shown as paid on the receipt. The open figures come later in the object and
    // replace those of the whole order.
    return {
      ...receiptRecord(call, { ...order, payments: [], verifications: [] }),
      ...openOrderFields(call, order, purchaseKind),
      hashkey: undefined,
    };
  }),
  answer(purchaseBillOps.saveByOrder, ({ jsonparam: body }, call) =>
    saveBill(call, body, {
      kind: purchaseKind,
      rights: permissionMap.purchase,
      partnerId: body.dwid,
      staffId: body.deliver,
      shownStockShop: receiverOf,
      complete(lines, stored) {
        const book = bookOf(call.set);
        // A stored receipt keeps its order, whatever the body names. Only a new one takes the
        // order from the body.
        const order = book.get(stored?.sourceId || body.billid, purchaseOrderKind);
        refuseOrder(call.set, order, body);
        // Other receipts do not matter as long as the pieces are still open.
        refuseOutdated(call.set, order, body.sourceVersion, { mayOverride: true });
        refuseLocations(call.set, body, lines);
        // Has to come before the check for surplus, which adds up the pieces by the order line
        // that each line is linked to.
        const linked = linkToOrder(book, order, lines, stored?.id);
        // The receipt being edited is left out of what has been received. With 10 ordered and 4 on
        // this receipt, a correction to 7 is measured against 10 and not against 6.
        const ordered = trackedLines(book, ({ billId }) => billId !== stored?.id)(order);
        // Only a new receipt passes on what its form has shown, so only there can a surplus be
        // explained by a receipt made meanwhile.
        refuseSurplus(call.set, ordered, linked, stored ? undefined : { order, details: body.details });
        return { sourceId: order.id, lines: linked };
      },
    }),
  ),
];
