/*
 * Answers the client's requests to load, save, disable and list purchase bills. Each answer passes
 * `purchaseKind` to the shared bill functions and translates between their names and the client's:
 * `dwid` is the partner and `deliver` the staff member, both on loading and on saving.
 */
import { permissionMap } from '@client/contract/permissions';
import { purchaseBillOps } from '@client/contract/purchaseBills';
import { billNames } from '../book/billRows';
import { bookOf } from '../book/bookOf';
import { billRecord } from '../book/forms/billRecord';
import { saveBill, withStoredSources } from '../book/forms/saveBill';
import { authorOf } from '../book/journal';
import { purchaseKind } from '../book/kinds/purchase';
import { pendingList } from '../book/pendingList';
import { answer } from '../core/answer';
import { requireRight } from '../core/rights';

export const purchaseAnswers = [
  answer(purchaseBillOps.load, ({ jsonparam }, call) => {
    // The names are looked up at each load, because the bill holds ids. The form needs both: it
    // shows the `show_` fields and sends the ids back.
    const bill = bookOf(call.set).get(jsonparam.pk, purchaseKind);
    const names = billNames(call.set, bill);
    return {
      ...billRecord(call, bill),
      dwid: bill.partnerId,
      show_dwid: names.partner,
      deliver: bill.staffId,
      show_deliver: names.staff,
    };
  }),
  answer(purchaseBillOps.save, ({ jsonparam: body }, call) =>
    saveBill(call, body, {
      kind: purchaseKind,
      rights: permissionMap.purchase,
      partnerId: body.dwid,
      staffId: body.deliver,
      stockShopField: 'deliverInvid',
      complete: (lines, stored) => ({ lines: withStoredSources(lines, stored) }),
    }),
  ),
  answer(purchaseBillOps.disable, ({ pk }, call) => {
    // The right is checked before the bill is looked up or changed.
    requireRight(call, permissionMap.purchase.disable);
    const book = bookOf(call.set);
    book.disable(book.get(pk, purchaseKind).id, authorOf(call));
    return {};
  }),
  answer(purchaseBillOps.pendingList, (params, call) => pendingList(call, purchaseKind, params)),
];
