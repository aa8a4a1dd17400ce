import { numberOf } from '@client/base/math/numberOf';
import type { Id } from '@client/contract/session';
import { type BillLine, isPriceEmptyOrZero, isPriceMissing, isSpecialPriceSKU } from '../lines/billLine';
import { keptAmount, lineAmount } from './lineAmount';
import {
  discountedPrice,
  type PriceRounding,
  priceTimesDiscount,
  type RoundingSettings,
  realPriceOf,
  round,
} from './rounding';

export type LineRounding = PriceRounding & Pick<RoundingSettings, 'skuPriceRound'>;

/** The line costs more or less than its price. Besides a discount, the rounding of real prices can do that. */
export const isDiscounted = ({ price, realprice }: Pick<BillLine, 'price' | 'realprice'>): boolean =>
  !isPriceMissing(realprice) && numberOf(realprice) !== numberOf(price);

/** The line's real price, which may have been computed with more decimals. */
export const roundRealPrice = (line: BillLine, rounding: PriceRounding): number =>
  round(numberOf(line.realprice), isDiscounted(line) ? rounding.discountPriceRound : rounding.priceRound);

/** The same with whole discounted prices, if the company has them. */
export const settledRealPrice = (line: BillLine, rounding: PriceRounding): number =>
  isDiscounted(line) ? discountedPrice(line.realprice, rounding) : roundRealPrice(line, rounding);

/**
 * A loaded line with the real price that its price and discount give, if the service sends none, or 0 for an empty one.
 * Users without the right to the prices get neither.
 */
export function withRealPrice(line: BillLine): BillLine {
  const { price, discount, realprice } = line;
  if (isPriceMissing(price) || !isPriceEmptyOrZero(realprice)) return line;
  return { ...line, realprice: priceTimesDiscount({ price, discount: numberOf(discount) || 1 }) };
}

/** Changes the line in place: a special-price line is never discounted. */
export function applySpecialPriceAmount(line: BillLine, digits: number | string) {
  line.discount = 1;
  line.price = numberOf(line.price);
  line.realprice = line.price;
  line.total = lineAmount(line, digits);
}

/** One of the five standard price types. */
export const resolveSpecialPriceTypeSid = (value: Id | undefined): string =>
  String(Math.min(5, Math.max(1, numberOf(value))));

/** A copy of the line with `discount`, `realprice` and `total` computed. Discount 0 keeps the line's own. */
export function priceLine<Line extends BillLine>(line: Line, rounding: LineRounding, discount = 0): Line {
  const priced = { ...line };
  if (isSpecialPriceSKU(line)) {
    priced.price = round(numberOf(line.price), rounding.priceRound);
    applySpecialPriceAmount(priced, rounding.skuPriceRound);
    return priced;
  }
  if (discount) priced.discount = discount;
  const realprice = realPriceOf(priced, rounding);
  const { skuPriceRound: digits } = rounding;
  // A typed total belongs to the price that the line had.
  const isSamePrice = settledRealPrice(line, rounding) === realprice;
  const total = isSamePrice
    ? keptAmount(priced, digits, realprice)
    : lineAmount({ ...priced, realprice }, digits);
  return { ...priced, realprice, total };
}

/** A copy of a line that enters a bill, with its prices and amount rounded. Empty prices stay empty. */
export function roundLine<Line extends BillLine>(line: Line, rounding: LineRounding): Line {
  const rounded = { ...line };
  if (!isPriceEmptyOrZero(line.price)) rounded.price = round(Number(line.price), rounding.priceRound);
  if (!isPriceEmptyOrZero(line.realprice)) {
    rounded.realprice = roundRealPrice(line, rounding);
    rounded.total = keptAmount(line, rounding.skuPriceRound, rounded.realprice);
  }
  return rounded;
}
