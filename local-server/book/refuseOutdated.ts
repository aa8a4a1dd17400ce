import { BillState, CHANGED_MEANWHILE, type Figure } from '@client/contract/bills';
import type { Id } from '@client/contract/session';
import type { AccountSet } from '../core/AccountSet';
import { nameOf } from '../core/names';
import { Refusal } from '../core/Refusal';
import type { Wording } from '../core/wording';
import { staff } from '../seed/organisation';
import type { Bill } from './Bill';
import type { Book } from './Book';
import { bookOf } from './bookOf';
import { changeCounts, followsBill, isContentChange } from './changeCounts';
import { isGiven, readFigure } from './forms/readLines';
import type { JournalEntry } from './journal';

/** The `version` of a bill that another one is made from. It changes with the bill and with the bills that follow it. */
export const sourceVersion = (book: Book, { id }: Bill) => String(book.cached(changeCounts).get(id));

/** Whether a bill delivers, pays or offsets another one. */
const refersTo = (bill: Bill, id: string) =>
  followsBill(bill, id) || bill.sourceId === id || bill.verifications.some(({ billId }) => billId === id);

/** What somebody has done with the bill, or with one that delivers, pays or offsets it. */
function describeChange(change: JournalEntry | undefined, { id, billno }: Bill): Wording {
  const isVoided = change?.action === 'disable';
  if (!change || change.bill.id === id) {
    return isVoided
      ? [`作废单据${billno}`, `${billno} has been voided`]
      : [`修改单据${billno}`, `${billno} has been changed`];
  }
  const { action, bill } = change;
  const [zh, en] = bill.kind.name.map((name, index) => `${name}${index ? ' ' : ''}${bill.billno}`);
  if (isVoided) return [`作废单据${billno}的${zh}`, `${en} for ${billno} has been voided`];
  if (action === 'edit') return [`修改单据${billno}的${zh}`, `${en} for ${billno} has been changed`];
  return [`为单据${billno}保存了${zh}`, `${en} has been saved for ${billno}`];
}

const isAbout = (changed: Bill, { id }: Bill) => changed.id === id || refersTo(changed, id);

/** As `isAbout`, without payments and offsets. */
const isAboutGoods = (changed: Bill, { id }: Bill) => changed.id === id || followsBill(changed, id);

/** Whether somebody has changed the bill, or delivered or ended goods of it, since it was first saved. */
export const hasChanged = ({ journal }: Book, bill: Bill) =>
  journal.filter((entry) => isContentChange(entry) && isAboutGoods(entry.bill, bill)).length > 1;

/**
 * Says who has changed the bill, or one that refers to it, and when: of several bills, of the last such change. `reason`
 * comes first. It is about the goods, so that payments and offsets don't explain it.
 */
export function refuseChanged(
  set: AccountSet,
  bills: Bill | readonly Bill[],
  fields?: { version: string; settledByOthers?: string },
  reason?: Wording,
): never {
  const all = [bills].flat();
  const explains = reason ? isAboutGoods : isAbout;
  const change = bookOf(set).journal.findLast(
    (entry) => isContentChange(entry) && all.some((bill) => explains(entry.bill, bill)),
  );
  const subject = all.find((bill) => change && explains(change.bill, bill)) ?? all[0]!;
  const time = change?.time.slice(0, 16) ?? '';
  const name = nameOf(set, staff, change?.operatorId) || set.say(['其他人', 'somebody else']);
  const [zh, en] = describeChange(change, subject);
  const [before, beforeEn] = reason?.map((text) => `${text}\n`) ?? ['', ''];
  throw new Refusal(
    [`${before}${name}已于${time}${zh}`, `${beforeEn}${en} meanwhile, by ${name} (${time}).`],
    -1,
    { msgId: CHANGED_MEANWHILE, ...fields },
  );
}

/**
 * Refuses to correct a figure that has changed since the client showed it. Without `seen` it showed none. Call it after
 * `refuseRepeat`, since the stored first attempt has changed the figure, too. `shown` is how the refusal names it.
 */
export function refuseOutdatedFigure(
  seen: Figure | undefined,
  current: string,
  [zh, en]: Wording,
  shown = current,
) {
  if (!isGiven(seen) || readFigure(seen) === readFigure(current)) return;
  throw new Refusal(
    [
      `${zh}已变动，现为${shown}。请核对后再保存。`,
      `${en} has changed meanwhile. It is now ${shown}. Check your input, and save again.`,
    ],
    -1,
    { msgId: CHANGED_MEANWHILE },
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
