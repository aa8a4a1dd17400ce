import { numberOf } from '@client/base/math/numberOf';
import { type BillLine, deliversOwedGoods, getSkuKey, isOtherCharge } from './billLine';

/** Styles that the system makes have this in their code. */
export const isSystemLine = (line: BillLine): boolean =>
  line.show_mat_propdres_styleid?.includes('system_') ?? false;

/** The line takes back what an earlier bill still owed. No goods were sold or returned with it. */
const endsOwedGoods = (line: BillLine) => deliversOwedGoods(line) && numberOf(line.num) < 0;

/** Copies for a new bill. They refer to no saved line, so that goods sold with an owed line are ordinary ones. */
export const copyLines = (lines: readonly BillLine[]): BillLine[] =>
  lines
    .filter((line) => !isOtherCharge(line) && !isSystemLine(line) && !endsOwedGoods(line))
    .map(({ pk, ...line }) => ({ ...line, billid: '', ...(deliversOwedGoods(line) && { capability: '' }) }));

/** Copied lines for a bill of another kind, or for a return. */
export const adaptCopies = (
  lines: readonly BillLine[],
  { dropDiscounts, asReturn }: { dropDiscounts: boolean; asReturn: boolean },
): BillLine[] =>
  lines.map(({ repFlag, ...line }) => {
    const returned = (quantity: unknown) => 0 - Math.abs(numberOf(quantity));
    return {
      ...line,
      ...(dropDiscounts && { discount: 1, realprice: line.price }),
      ...(asReturn && { num: returned(line.num) }),
      ...(asReturn && line.groupnum !== undefined && { groupnum: returned(line.groupnum) }),
    };
  });

/** The lines whose SKU and direction match none of `dropped`. */
export function filterSkusByPart(lines: readonly BillLine[], dropped: readonly BillLine[]): BillLine[] {
  const keys = new Set(dropped.map((line) => getSkuKey(line)));
  return lines.filter((line) => !keys.has(getSkuKey(line)));
}
