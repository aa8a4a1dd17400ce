import { numberOf } from '@client/base/math/numberOf';
import { isIdSet } from '@client/base/util/isIdSet';
import { sameId } from '@client/base/util/sameId';
import { type BillLine, getSKUKey } from '@/billing/lines/billLine';

const isSameLine = (a: BillLine, b: BillLine) =>
  getSKUKey(a) === getSKUKey(b) && (!isIdSet(a.pk) || !isIdSet(b.pk) || sameId(a.pk, b.pk));

/** What has come of a line whose quantity was lowered is no more than what is left of it. */
export function withinQuantity(line: BillLine, earlier: BillLine | undefined): BillLine {
  const num = numberOf(line.num);
  const isLowered = line.num !== undefined && num < numberOf(earlier?.num);
  return isLowered && numberOf(line.recvnum) > num ? { ...line, recvnum: num } : line;
}

/**
 * Gives the lines that have no count the one that they had in `earlier`. Lines get their ids with the first save, so a
 * line without an id is matched by its goods.
 */
export function takeOverCounts(lines: readonly BillLine[], earlier: readonly BillLine[]): BillLine[] {
  const isCounted = ({ recvnum }: BillLine) => recvnum !== undefined;
  const kept = lines.filter(isCounted);
  const unused = earlier.filter((line) => isCounted(line) && !kept.some((other) => isSameLine(line, other)));
  return lines.map((line) => {
    const isSame = (other: BillLine) => isSameLine(line, other);
    if (isCounted(line)) return withinQuantity(line, earlier.find(isSame));
    const index = unused.findIndex(isSame);
    if (index < 0) return line;
    const [old] = unused.splice(index, 1);
    return withinQuantity({ ...line, recvnum: old!.recvnum, countedCodes: old!.countedCodes }, old);
  });
}
