import type { Call } from '../core/answer';
import type { Bill, BillKind } from './Bill';
import { bookOf } from './bookOf';
import { isListedFor } from './dataRights';

/** The valid and disabled bills of a kind that the user may see. Pending bills have a list of their own. */
export const listedBills = (call: Call, kind: BillKind): Bill[] =>
  bookOf(call.set)
    .bills(kind)
    .filter(({ isPending }) => !isPending)
    .filter(isListedFor(call, kind));
