import { BillState } from '@client/contract/bills';
import type { AccountSet } from '../core/AccountSet';
import { Refusal } from '../core/Refusal';
import type { Wording } from '../core/wording';
import type { Bill, SkuIds } from './Bill';
import { skuText } from './billRows';
import { bookOf } from './bookOf';
import { purchaseOrderKind } from './kinds/purchaseOrder';
import { sampleLendingKind } from './kinds/sampleLending';
import { hasOpenLines, type TrackedLine, trackedLines } from './progress';
import { hasChanged, refuseChanged } from './refuseOutdated';

/** Also says who was faster, if anybody has changed or delivered the bill. */
function refuseClosed(set: AccountSet, bill: Bill, reason: Wording): never {
  if (hasChanged(bookOf(set), bill)) refuseChanged(set, bill, undefined, reason);
  throw new Refusal(reason);
}

/** What is done with the open pieces of a bill. */
function actionOn({ kind }: Bill): Wording {
  if (kind === purchaseOrderKind) return ['到货', 'receive'];
  return kind === sampleLendingKind ? ['归还', 'return'] : ['发货', 'deliver'];
}

/** Refuses to deliver, receive or end more of a bill that has nothing open, or of `line`, if only that is closed. */
export function refuseNothingOpen(set: AccountSet, bill: Bill, line?: SkuIds): never {
  const [zh, en] = actionOn(bill);
  if (line && bill.state === BillState.valid && hasOpenLines(bookOf(set).cached(trackedLines)(bill))) {
    const goods = skuText(set, line);
    refuseClosed(set, bill, [
      `单据${bill.billno}没有未${zh}的${goods}`,
      `Nothing of ${goods} is left to ${en} on ${bill.billno}.`,
    ]);
  }
  refuseClosed(set, bill, [
    `单据${bill.billno}没有未${zh}的商品`,
    `Nothing is left to ${en} on ${bill.billno}.`,
  ]);
}

/** The line of a bill with at least `num` pieces open, which has the line's sign. Refuses any other. */
export function openLine(set: AccountSet, bill: Bill, lineId: string, num: string): TrackedLine {
  const line = bookOf(set)
    .cached(trackedLines)(bill)
    .find(({ id }) => id === lineId);
  if (!line || line.open === '0' || bill.state !== BillState.valid) refuseNothingOpen(set, bill, line);
  if (Number(num) * Number(line.open) > 0 && Math.abs(Number(num)) <= Math.abs(Number(line.open)))
    return line;
  refuseClosed(set, bill, [
    `单据${bill.billno}的数量须大于0且不超过未${actionOn(bill)[0]}数量${line.open}`,
    `The quantity must be above 0 and within what is still open on ${bill.billno} (${line.open}).`,
  ]);
}
