import { sameId } from '@client/base/util/sameId';
import { type BillLine, getSKUKey } from '@/billing/lines/billLine';

const isSameLine = (a: BillLine, b: BillLine) =>
  getSKUKey(a) === getSKUKey(b) && (!a.pk || !b.pk || sameId(a.pk, b.pk));

/**
 * Gives the lines that have no count the one that they had in `earlier`. Lines get their ids with the first save, so a
 * line without an id is matched by its goods.
 */
export function takeOverCounts(lines: readonly BillLine[], earlier: readonly BillLine[]): BillLine[] {
  const isCounted = ({ recvnum }: BillLine) => recvnum !== undefined;
  const kept = lines.filter(isCounted);
  const unused = earlier.filter((line) => isCounted(line) && !kept.some((other) => isSameLine(line, other)));
  return lines.map((line) => {
    const index = isCounted(line) ? -1 : unused.findIndex((other) => isSameLine(line, other));
    return index < 0 ? line : { ...line, recvnum: unused.splice(index, 1)[0]!.recvnum };
  });
}
