import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { exactLineAmount, lineAmount, unitFactor } from '../money/lineAmount';
import {
  type Amount,
  type BillLine,
  deliversOwedGoods,
  getSkuKey,
  isOtherCharge,
  isPriceMissing,
} from './billLine';
import { isPointsDiscount, shareOfCharge } from './chargeLines';

/** Styles that the system makes have this in their code. */
export const isSystemLine = (line: BillLine): boolean =>
  line.show_mat_propdres_styleid?.includes('system_') ?? false;

/** The line takes back what an earlier bill still owed. No goods were sold or returned with it. */
const endsOwedGoods = (line: BillLine) => deliversOwedGoods(line) && numberOf(line.num) < 0;

/** The codes name pieces that the copied bill has taken already. Only a return brings the same pieces back. */
const withoutCodes = ({ uniCodes, _fromUniCode, ...line }: BillLine): BillLine => line;

/** What the customer did not have to pay for the goods. Points are no money, and belong to their customer. */
const isDeduction = (line: BillLine): boolean =>
  isOtherCharge(line) && !isPointsDiscount(line) && numberOf(line.num) * numberOf(line.realprice) < 0;

/**
 * Copies for a new bill. They refer to no saved line, so that goods sold with an owed line are ordinary ones. A return takes the
 * deductions along, but no other charges.
 */
export const copyLines = (lines: readonly BillLine[], asReturn = false): BillLine[] =>
  lines
    .filter((line) => !isSystemLine(line) && !endsOwedGoods(line))
    .filter((line) => !isOtherCharge(line) || (asReturn && isDeduction(line)))
    .map((line) => (asReturn ? line : withoutCodes(line)))
    .map(({ pk, ...line }) => ({ ...line, billid: '', ...(deliversOwedGoods(line) && { capability: '' }) }));

/** The copy with another quantity. Its amount follows when it enters the bill. */
export function withCopiedNum({ total, groupnum, ...line }: BillLine, num: number): BillLine {
  if (num === numberOf(line.num)) return { ...line, total, groupnum };
  const packs = numberOf(line.numberOfGroup) && Math.trunc(num / numberOf(line.numberOfGroup));
  return { ...line, num, ...(groupnum !== undefined && packs && { groupnum: packs }) };
}

/** The line takes back what was handed out: not what is still to deliver, nor what was ended. */
function returned(line: BillLine & { cancelnum?: Amount }): BillLine {
  const ended = decimalMath.divide(numberOf(line.cancelnum), unitFactor(line));
  const handedOut = decimalMath.minus(numberOf(line.num), numberOf(line.restNum), ended);
  const { num, total, groupnum, ...copy } = withCopiedNum(line, handedOut);
  return {
    ...copy,
    num: 0 - numberOf(num),
    ...(!isPriceMissing(total) && { total: 0 - numberOf(total) }),
    ...(groupnum !== undefined && { groupnum: 0 - numberOf(groupnum) }),
  };
}

const amountOf = (lines: readonly BillLine[]) => decimalMath.plus(0, ...lines.map(exactLineAmount));

function returnedCharge(line: BillLine, share: number): BillLine {
  const realprice = shareOfCharge(line.realprice, share);
  const copy = { ...returned(line), price: realprice, realprice };
  return { ...copy, total: lineAmount(copy, 2) };
}

/**
 * Returns only what the customer has received, less its share of the deductions. The copy of a bill with nothing but returns
 * returns the same goods.
 */
function returnedLines(lines: readonly BillLine[]): BillLine[] {
  const goods = lines.filter((line) => !isOtherCharge(line));
  const taken = goods.filter(({ num }) => numberOf(num) > 0);
  if (!taken.length) return goods;
  const back = taken.map(returned).filter(({ num }) => numberOf(num) < 0);
  const price = amountOf(taken);
  const share = price ? decimalMath.divide(-amountOf(back), price) : 0;
  const charges = lines.filter(isOtherCharge).map((line) => returnedCharge(line, share));
  return [...back, ...charges.filter(({ realprice }) => realprice)];
}

/** Copied lines for a bill of another kind, or for a return. `keepsMarks` is for the marks of repeated sales. */
export const adaptCopies = (
  lines: readonly BillLine[],
  options: { dropDiscounts: boolean; asReturn: boolean; keepsMarks?: boolean },
): BillLine[] =>
  (options.asReturn ? returnedLines(lines) : lines).map(({ repFlag, ...line }) => ({
    ...line,
    ...(options.keepsMarks && { repFlag }),
    ...(options.dropDiscounts && { discount: 1, realprice: line.price }),
  }));

/** The lines whose SKU and direction match none of `dropped`. */
export function filterSkusByPart(lines: readonly BillLine[], dropped: readonly BillLine[]): BillLine[] {
  const keys = new Set(dropped.map((line) => getSkuKey(line)));
  return lines.filter((line) => !keys.has(getSkuKey(line)));
}
