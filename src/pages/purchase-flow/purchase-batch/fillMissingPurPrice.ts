import { decimalMath } from '@client/base/math/decimalMath';
import { numberUtil } from '@client/base/math/numberUtil';
import { type Amount, type BillLine, isPriceMissing } from '@/billing/lines/billLine';

/** A line that was parked without its price, at the purchase price. A price of 0 is a price. */
export function fillMissingPurPrice(
  line: BillLine,
  purchasePrice: Amount | undefined,
  priceRound: number,
): BillLine {
  if (!isPriceMissing(line.price) || isPriceMissing(purchasePrice)) return line;
  const price = numberUtil.toFixed(purchasePrice, priceRound);
  const discount = isPriceMissing(line.discount) ? 1 : line.discount;
  const realprice = numberUtil.toFixed(decimalMath.times(price, discount), priceRound);
  // Intended: the amount is not rounded.
  return { ...line, price, realprice, total: decimalMath.times(realprice, line.num) };
}
