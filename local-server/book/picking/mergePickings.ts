import { PickingBillFlag } from '@client/contract/warehouse';
import type { AccountSet } from '../../core/AccountSet';
import { minus } from '../../core/numbers';
import { Refusal } from '../../core/Refusal';
import { sumGroups } from '../../core/sums';
import { type Bill, type BillLine, skuKey } from '../Bill';
import type { Book } from '../Book';
import type { Author } from '../journal';
import { heldNum, pickingBillKind } from '../kinds/pickingBill';
import { withNum } from '../lines';
import { addWave, waveOf } from './createPickings';
import { withFewerPicked } from './keepSent';
import { pickingFlags } from './pickingState';

/** Posts one picking bill in place of several, which must agree in all but their goods. A single one stays as it is. */
export function mergePickings(book: Book, set: AccountSet, bills: Bill[], author: Author): Bill {
  const [first, ...others] = bills;
  const flagOf = pickingFlags(book);
  const keyOf = (bill: Bill) => {
    const { partnerId, shopId, stockShopId, extra } = bill;
    return [
      partnerId,
      shopId,
      stockShopId,
      extra['billType'],
      book.find(bill.sourceId)?.kind.type,
      flagOf(bill),
    ].join();
  };
  if (!first || bills.some((bill) => bill.marks.mergedInto || keyOf(bill) !== keyOf(first))) {
    throw new Refusal([
      '只能合并同一客户、门店、仓库且状态相同的拣货单',
      'Only picking lists of the same customer, shop, warehouse and state can be merged.',
    ]);
  }
  if (!others.length) return first;
  const { shopId, stockShopId, partnerId, sourceId, extra, marks } = first;
  const lines = bills.flatMap((bill) => bill.lines.map(({ id: _, ...line }) => line));
  const remark = [...new Set(bills.map((bill) => bill.remark).filter(Boolean))].join('，');
  const head = { shopId, stockShopId, partnerId, sourceId, remark, extra };
  const merged = book.post(pickingBillKind, { ...head, lines }, author);
  if (marks.picking) book.mark(merged.id, { picking: marks.picking }, author);
  for (const { id } of bills) book.mark(id, { mergedInto: merged.id }, author);
  addWave(set, [merged], waveOf(set, first)?.assignStaffId);
  return book.get(merged.id);
}

/** The picking bills that `merged` was made of. */
export const partsOf = (book: Book, { id }: Bill): Bill[] =>
  book.bills(pickingBillKind).filter(({ marks }) => marks.mergedInto === id);

/**
 * The lines of the parts with no more pieces than `merged` still holds, the first parts first. The others have been free
 * since then, and may have been sold or picked again.
 */
function linesOfParts(merged: Bill, parts: Bill[]): BillLine[][] {
  const keyOf = (line: BillLine) => line.source?.lineId ?? skuKey(line);
  const held = merged.lines.map((line) => ({ key: keyOf(line), num: heldNum(merged, line) }));
  const rest = new Map(
    [...sumGroups(held, { by: ({ key }) => key, sum: ['num'] })].map(([key, { num }]) => [key, num]),
  );
  const uniCodes = merged.lines.flatMap((line) => line.uniCodes);
  return parts.map((part) =>
    part.lines.flatMap((line) => {
      const key = keyOf(line);
      const own = heldNum(part, line);
      const left = rest.get(key) ?? '0';
      const num = Number(left) < Number(own) ? left : own;
      rest.set(key, minus(left, num));
      if (num === own) return line;
      if (part.marks.picking === PickingBillFlag.Picked) return withFewerPicked(line, { num, uniCodes });
      return Number(num) ? withNum({ ...line, uniCodes: line.uniCodes.slice(0, Number(num)) }, num) : [];
    }),
  );
}

/** Separates the picking bills that `merged` was made of. Refused once the goods have been sent. */
export function cancelMerge(book: Book, merged: Bill, author: Author): void {
  const parts = partsOf(book, merged);
  if (!parts.length) {
    throw new Refusal(['该拣货单不是合并单', 'This picking list was not made by merging others.']);
  }
  book.disable(merged.id, author);
  const lines = linesOfParts(merged, parts);
  for (const [index, part] of parts.entries()) {
    const kept = lines[index]!;
    const isUnchanged = kept.length === part.lines.length && kept.every((line) => part.lines.includes(line));
    if (!kept.length) book.disable(part.id, author);
    else if (!isUnchanged) book.edit(part.id, { lines: kept }, author);
    book.mark(part.id, { mergedInto: '' }, author);
  }
}
