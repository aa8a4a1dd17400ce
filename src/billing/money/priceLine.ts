import { numberOf } from '@client/base/math/numberOf';
import type { Id } from '@client/contract/session';
import { type BillLine, isPriceEmptyOrZero, isPriceMissing, isSpecialPriceSKU } from '../lines/billLine';
import { keptAmount, lineAmount } from './lineAmount';
import { discountedPrice, priceTimesDiscount, type RoundingSettings, round } from './rounding';

export type LineRounding = Pick<
  RoundingSettings,
  'skuPriceRound' | 'discountPriceRound' | 'discountPriceInt'
>;

/** The line costs more or less than its price. Besides a discount, the rounding of real prices can do that. */
export const isDiscounted = ({ price, realprice }: Pick<BillLine, 'price' | 'realprice'>): boolean =>
  !isPriceMissing(realprice) && numberOf(realprice) !== numberOf(price);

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
    // The bill rounds every real price so when it next takes its lines; the total must not move then.
    priced.price = round(numberOf(line.price), rounding.discountPriceRound);
    applySpecialPriceAmount(priced, rounding.skuPriceRound);
    return priced;
  }
  if (discount) priced.discount = discount;
  priced.realprice = discountedPrice(priceTimesDiscount(priced), rounding);
  // A typed total belongs to the price that the line had.
  const isSamePrice = discountedPrice(numberOf(line.realprice), rounding) === priced.realprice;
  priced.total = (isSamePrice ? keptAmount : lineAmount)(priced, rounding.skuPriceRound);
  return priced;
}

/** A copy of a line that enters a bill, with its prices and amount rounded. Empty prices stay empty. */
export function roundLine<Line extends BillLine>(line: Line, rounding: LineRounding): Line {
  const rounded = { ...line };
  if (!isPriceEmptyOrZero(line.price)) rounded.price = round(Number(line.price), rounding.discountPriceRound);
  if (!isPriceEmptyOrZero(line.realprice)) {
    rounded.realprice = round(Number(line.realprice), rounding.discountPriceRound);
    rounded.total = keptAmount(rounded, rounding.skuPriceRound);
  }
  return rounded;
}
