import { BILL_DISABLED, BillState } from '@client/contract/bills';
import { ReturnNoticeState } from '@client/contract/returnNotices';
import { negated } from '../core/numbers';
import { Refusal } from '../core/Refusal';
import type { Bill, BillKind } from './Bill';
import type { Book, Submission } from './Book';
import { customerReturnNoticeKind } from './kinds/customerReturnNotice';
import { purchaseKind } from './kinds/purchase';
import { saleKind } from './kinds/sale';
import { followingLine } from './progress';

/** Looks up the bill that returned the goods of a notice. There is none while the notice is open. */
export function returnBills(book: Book): (notice: Bill) => Bill | undefined {
  const ids = new Map(book.progressEntries.map(({ sourceId, billId }) => [sourceId, billId]));
  return ({ id }) => book.find(ids.get(id));
}

export function noticeState(notice: Bill, returnBill: Bill | undefined): ReturnNoticeState {
  if (notice.state === BillState.disabled) return ReturnNoticeState.voided;
  return returnBill ? ReturnNoticeState.completed : ReturnNoticeState.open;
}

export function refuseUnlessOpen(book: Book, notice: Bill) {
  const returnBill = book.cached(returnBills)(notice);
  if (noticeState(notice, returnBill) === ReturnNoticeState.open) return;
  const [zh, en] = notice.kind.name;
  if (returnBill)
    throw new Refusal([
      `该${zh}已完成（${returnBill.billno}）`,
      `This ${en.toLowerCase()} has been completed with bill ${returnBill.billno}.`,
    ]);
  throw new Refusal([`该${zh}已作废`, `This ${en.toLowerCase()} is void.`], -1, {
    msgId: BILL_DISABLED,
    pk: notice.id,
  });
}

/**
 * Posts the purchase or sales bill that returns goods of a notice, and so ends the notice. The quantities and the codes
 * of the pieces are by line id. Announced quantities are positive, and a return is a negative line.
 */
export function returnGoods(
  book: Book,
  notice: Bill,
  nums: ReadonlyMap<string, string>,
  submission: Submission,
  codes?: ReadonlyMap<string, string[]>,
): Bill {
  refuseUnlessOpen(book, notice);
  const lines = notice.lines
    .filter(({ id }) => Number(nums.get(id) ?? 0))
    .map((line) => ({
      ...followingLine(notice, line, negated(nums.get(line.id)!)),
      uniCodes: codes?.get(line.id) ?? [],
    }));
  if (!lines.length || [...nums.keys()].some((lineId) => !notice.lines.some(({ id }) => id === lineId))) {
    throw new Refusal([
      '通知单明细已变化，请重新打开',
      'The goods of this notice have changed. Open it again.',
    ]);
  }
  const kind: BillKind = notice.kind === customerReturnNoticeKind ? saleKind : purchaseKind;
  const { shopId, stockShopId, partnerId, staffId, remark } = notice;
  return book.post(kind, { shopId, stockShopId, partnerId, staffId, remark, lines }, submission);
}
