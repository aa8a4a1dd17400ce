import { decimalMath } from '@client/base/math/decimalMath';
import { numberUtil } from '@client/base/math/numberUtil';
import { sameId } from '@client/base/util/sameId';
import { PriceId } from '@client/contract/goods';
import type { Id, PriceType } from '@client/contract/session';

type PriceRule = Pick<PriceType, 'priceValueField' | 'rate' | 'additional' | 'mantissa'>;

/** A change of one price input. */
export interface PriceUpdate {
  propKey: string;
  props: { value: string; paramValue: string };
}

export const priceKeyOf = (sid: Id) => `stdprice${String(sid).trim()}` as `stdprice${number}`;

const numberOf = (value: Id | undefined) => numberUtil.getNumber(String(value ?? '').trim());

export const isPriceRuleEffective = ({ rate, additional }: PriceRule): boolean =>
  numberOf(rate) !== 0 || numberOf(additional) !== 0;

/** The price types whose rule starts from the given price. A rule without a basis starts from the purchase price. */
export const followersOf = (baseSid: Id, items: readonly PriceType[]): PriceType[] =>
  items.filter(
    (item) =>
      isPriceRuleEffective(item) &&
      sameId(item.priceValueField || PriceId.purchase, baseSid) &&
      !sameId(item.sid, baseSid),
  );

/** A `mantissa` replaces the units digit and the fraction: 152.4 with the digit 8 is 158. */
export function derivePrice(base: Id, { rate, additional, mantissa }: PriceRule, decimals: number): number {
  const exact = decimalMath.plus(decimalMath.times(base, numberOf(rate)), numberOf(additional));
  const price = numberUtil.toFixed(exact, decimals);
  if (price <= 0) return 0;
  return /^\d$/.test(String(mantissa)) ? Math.floor(price / 10) * 10 + Number(mantissa) : price;
}

/** The prices that follow from one price, directly or through others. Rules that form a circle stop at the source. */
export function linkagePrices(
  sourceSid: Id,
  price: number,
  items: readonly PriceType[],
  decimals: number,
): PriceUpdate[] {
  const others = items.filter(({ sid }) => !sameId(sid, sourceSid));
  return followersOf(sourceSid, others).flatMap((item) => {
    const derived = derivePrice(price, item, decimals);
    const text = decimalMath.toText(derived);
    return [
      { propKey: priceKeyOf(item.sid), props: { value: text, paramValue: text } },
      ...linkagePrices(item.sid, derived, others, decimals),
    ];
  });
}
