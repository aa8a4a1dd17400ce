import type { Id } from '@client/contract/session';
import type { Call } from '../../core/answer';
import { type Right, requireRight } from '../../core/rights';
import type { BillKind } from '../Bill';
import { bookOf } from '../bookOf';
import { authorOf } from '../journal';
import { refuseNothingOpen } from '../openLine';
import { finish } from '../progress';

/** The handler of an operation that disables a bill. Without a right of its own it is open to all but auditors. */
export const disableBill =
  (kind: BillKind, right?: Right) =>
  ({ pk }: { pk: Id }, call: Call) => {
    requireRight(call, right);
    const book = bookOf(call.set);
    book.disable(book.get(pk, kind).id, authorOf(call));
    return {};
  };

/** The handler of an operation that terminates every open quantity of a bill. */
export const finishBill =
  (kind: BillKind, right: Right) =>
  ({ pk }: { pk: Id }, call: Call) => {
    requireRight(call, right);
    const book = bookOf(call.set);
    const bill = book.getValid(pk, kind);
    if (!finish(book, bill, authorOf(call))) refuseNothingOpen(call.set, bill);
    return {};
  };
