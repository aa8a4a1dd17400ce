import { BillState, CHANGED_MEANWHILE } from '@client/contract/bills';
import type { Id } from '@client/contract/session';
import type { AccountSet } from '../core/AccountSet';
import { nameOf } from '../core/names';
import { Refusal } from '../core/Refusal';
import { staff } from '../seed/organisation';
import type { Bill } from './Bill';
import type { Book } from './Book';
import { bookOf } from './bookOf';
import { changeCounts, followsBill, isContentChange } from './changeCounts';

/** The `version` of a bill that another one is made from. It changes with the bill and with the bills that follow it. */
export const sourceVersion = (book: Book, { id }: Bill) => String(book.cached(changeCounts).get(id));

/** Whether a bill delivers, pays or offsets another one. */
const refersTo = (bill: Bill, id: string) =>
  followsBill(bill, id) || bill.sourceId === id || bill.verifications.some(({ billId }) => billId === id);

/** Says who has changed the bill, or saved one that refers to it, and when. */
export function refuseChanged(set: AccountSet, { id, billno }: Bill, fields?: { version: string }): never {
  const change = bookOf(set).journal.findLast(
    (entry) => isContentChange(entry) && (entry.bill.id === id || refersTo(entry.bill, id)),
  );
  const time = change?.time.slice(0, 16) ?? '';
  const name = nameOf(set, staff, change?.operatorId) || set.say(['其他人', 'somebody else']);
  const isFollowed = change && change.bill.id !== id;
  throw new Refusal(
    isFollowed
      ? [
          `${name}已于${time}为单据${billno}保存了${change.bill.billno}`,
          `${change.bill.billno} has been saved for ${billno} meanwhile, by ${name} (${time}).`,
        ]
      : [
          `${name}已于${time}修改单据${billno}`,
          `${billno} has been changed meanwhile, by ${name} (${time}).`,
        ],
    -1,
    { msgId: CHANGED_MEANWHILE, ...fields },
  );
}

/**
 * Refuses a save if the bill has changed since `seen`, the version that the client loaded. `current` is that of an edited
 * bill, or the `sourceVersion` of one that is followed. With `mayOverride` the user may save all the same.
 */
export function refuseOutdated(
  set: AccountSet,
  bill: Bill,
  seen: Id | undefined,
  { current = String(bill.version), mayOverride = false } = {},
) {
  // A disabled bill is refused with that reason.
  if (seen === undefined || seen === '' || String(seen) === current || bill.state === BillState.disabled)
    return;
  refuseChanged(set, bill, mayOverride ? { version: current } : undefined);
}
