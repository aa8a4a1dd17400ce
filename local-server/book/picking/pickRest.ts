/*
 * Posts a follow-up picking bill for the shortfall of a finished one. The shortfall is summed per
 * order line, capped by what the order still has free, and spread over locations anew by
 * `createPickings`. The `restOf` mark ties the new bill to the old one.
 */
import type { PickingBillType } from '@client/contract/warehouse';
import type { AccountSet } from '../../core/AccountSet';
import { minus } from '../../core/numbers';
import { Refusal } from '../../core/Refusal';
import { sumGroups } from '../../core/sums';
import { type Bill, type LineInput, skuKey } from '../Bill';
import type { Book } from '../Book';
import type { Author } from '../journal';
import { pickedNum, pickingBillKind } from '../kinds/pickingBill';
import { withNum } from '../lines';
import { trackedLines } from '../progress';
import { createPickings, waveOf } from './createPickings';

/** What a finished picking bill left, as far as its order still waits for it. */
function restOf(book: Book, { lines }: Bill): LineInput[] {
  const linesOf = trackedLines(book);
  const missing = lines.map((line) => ({ ...line, missing: minus(line.num, pickedNum(line)) }));
  // One order line may be split over several locations. With 5 and 3 planned but 4 and 1 picked,
  // the group lacks 1 + 2 = 3.
  const groups = sumGroups(missing, {
    by: (line) => line.source?.lineId ?? skuKey(line),
    sum: ['missing'],
  });
  return [...groups.values()].flatMap(({ rows: [first], missing }) => {
    const { id: _id, missing: _missing, ...line } = first;
    // Without these two fields the new line starts out unpicked and open.
    const { actualNum: _num, isConfirmed: _isConfirmed, ...extra } = line.extra;
    const ordered =
      line.source && linesOf(book.get(line.source.billId)).find(({ id }) => id === line.source?.lineId);
    // Pieces reserved by picking bills are not planned twice: with 5 open, 3 reserved and 4
    // missing, only 2 are picked. A source line that is gone leaves nothing, while goods without a
    // source are limited by the shortfall alone.
    const free = ordered ? minus(ordered.open, ordered.reserved) : line.source ? '0' : missing;
    const num = Number(free) < Number(missing) ? free : missing;
    return Number(num) > 0 ? withNum({ ...line, uniCodes: [], extra }, num) : [];
  });
}

/** Posts a picking bill for what a finished one left. A repeated call returns the bill of the first. */
export function pickRest(book: Book, set: AccountSet, bill: Bill, author: Author): Bill {
  const existing = book.validBills(pickingBillKind).find(({ marks }) => marks.restOf === bill.id);
  if (existing) return existing;
  const lines = restOf(book, bill);
  if (!lines.length) {
    throw new Refusal([
      `拣货单${bill.billno}没有未拣的商品`,
      `Nothing is left to pick of picking list ${bill.billno}.`,
    ]);
  }
  const { partnerId, sourceId, remark, shopId, stockShopId, extra } = bill;
  const billType = Number(extra['billType']) as PickingBillType;
  const receiverId = extra['receiverId'] ? String(extra['receiverId']) : undefined;
  const picking = { billType, receiverId, partnerId, sourceId, remark, shopId, stockShopId, lines };
  // The rest goes to the picker of the first task, if it had one.
  const pickerId = waveOf(set, bill)?.assignStaffId;
  const [rest] = createPickings(book, set, [picking], author, { pickerId });
  // The lookup at the start finds this mark when the call is repeated.
  return book.mark(rest!.id, { restOf: bill.id }, author);
}
