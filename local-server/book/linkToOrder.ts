import { minus } from '../core/numbers';
import { type Bill, type LineInput, skuKey } from './Bill';
import type { Book } from './Book';
import { trackedLines } from './progress';

/**
 * Points each line at the order line that it delivers: the one that its `billid` names, else the first of the
 * same SKU with pieces open. Goods that were not ordered deliver nothing, and lines that deliver another order stay.
 */
export function linkToOrder(book: Book, order: Bill, lines: LineInput[], ownId?: string): LineInput[] {
  const ordered = trackedLines(book, ({ billId }) => billId !== ownId)(order);
  return lines.map((line) => {
    if (line.source && line.source.billId !== order.id) return line;
    const hasSign = (num: string) => Number(num) * Number(line.num) > 0;
    const sameSku = ordered.filter((one) => skuKey(one) === skuKey(line) && hasSign(one.num));
    const source =
      sameSku.find(({ id }) => id === line.extra['billid']) ??
      sameSku.find(({ open }) => hasSign(open)) ??
      sameSku[0];
    if (!source) return line;
    source.open = minus(source.open, line.num);
    return { ...line, source: { billId: order.id, lineId: source.id } };
  });
}
