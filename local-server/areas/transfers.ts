/*
 * Answers two requests about transfers that leave a shop: loading one and disabling one. Loading
 * extends the common bill record with the names of both shops and of the staff member. Disabling
 * changes the book under the caller's name and returns an empty answer. Both look the bill up by
 * its key as a transfer out.
 */
import { permissionMap } from '@client/contract/permissions';
import { transferOutOps } from '@client/contract/transfers';
import { billNames } from '../book/billRows';
import { bookOf } from '../book/bookOf';
import { billRecord } from '../book/forms/billRecord';
import { authorOf } from '../book/journal';
import { transferOutKind } from '../book/kinds/transferOut';
import { answer } from '../core/answer';
import { nameOf } from '../core/names';
import { requireRight } from '../core/rights';
import { shops } from '../seed/organisation';

export const transferAnswers = [
  answer(transferOutOps.load, ({ jsonparam }, call) => {
    const bill = bookOf(call.set).get(jsonparam.pk, transferOutKind);
    const names = billNames(call.set, bill);
    const invidref = String(bill.extra['invidref']);
    return {
      ...billRecord(call, bill),
      finpay_balance: '0',
      shop_name: names.shop,
      invidref,
      show_invidref: nameOf(call.set, shops, invidref),
      deliver: bill.staffId,
      show_deliver: names.staff,
    };
  }),
  answer(transferOutOps.disable, ({ pk }, call) => {
    // Checked before the book is touched, so a user without the right changes nothing.
    requireRight(call, permissionMap.transferOut.disable);
    const book = bookOf(call.set);
    book.disable(book.get(pk, transferOutKind).id, authorOf(call));
    return {};
  }),
];
