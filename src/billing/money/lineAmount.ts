import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { numberUtil } from '@client/base/math/numberUtil';
import { type BillLine, isPriceMissing, type LineUnit } from '../lines/billLine';
import { DISCOUNT_DIGITS } from './discountText';

type Counted = Partial<Pick<BillLine, 'num' | 'conversionCoefficient'>>;
export type AmountFields = Counted & Pick<BillLine, 'realprice'>;

/** Base units per unit of the line. */
export const unitFactor = (line: LineUnit): number => numberOf(line.conversionCoefficient) || 1;

/** The line's quantity in base units. */
export const baseQuantity = (line: Counted): number =>
  decimalMath.times(numberOf(line.num), unitFactor(line));

/** Real price × quantity × unit factor, not rounded. A missing price or quantity counts 0. */
export const exactLineAmount = (line: AmountFields): number =>
  decimalMath.times(numberOf(line.realprice), numberOf(line.num), unitFactor(line));

/** The `total` of a line. Every edit, merge and count uses this. */
export const lineAmount = (line: AmountFields, digits: number | string): number =>
  numberUtil.toFixed(exactLineAmount(line), Number(digits));

/**
 * A typed total gives the line its discount, which is rounded, and so is the real price. Both together may therefore give
 * another amount. A total that doesn't belong to the line's price, discount and quantity was not typed for them.
 */
export function hasTypedTotal(line: AmountFields & Partial<BillLine>, digits: number | string): boolean {
  const { price, discount, total } = line;
  const isOfForm = !isPriceMissing(total) && numberUtil.toFixed(total!, Number(digits)) === Number(total);
  if (!isOfForm || Number(total) === lineAmount(line, digits)) return false;
  const undiscounted = exactLineAmount({ ...line, realprice: price });
  if (!undiscounted) return false;
  const derived = decimalMath.divide(Number(total), undiscounted);
  return numberUtil.toFixed(derived, DISCOUNT_DIGITS) === (numberOf(discount) || 1);
}

/**
 * The typed total of a line, or else its amount. `realprice`: the line's, after it was rounded. An amount that follows from
 * more decimals was not typed.
 */
export const keptAmount = (
  line: AmountFields & Partial<BillLine>,
  digits: number | string,
  realprice = line.realprice,
): number => (hasTypedTotal(line, digits) ? Number(line.total) : lineAmount({ ...line, realprice }, digits));
