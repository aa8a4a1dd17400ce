/*
 * Recalculates stored prices in two ways: by the rule of a price type, or by rounding to the
 * decimals of the settings. Each pass covers the styles and, separately, the prices by colour and
 * size, which would otherwise keep their old values. Prices are text and are calculated with
 * Decimal, which avoids binary fractions.
 */
import { type AdjustmentRecord, PriceId, type PriceRuleAdjustment } from '@client/contract/goods';
import Decimal from 'decimal.js';
import { priceDigits } from '../../book/priceDigits';
import type { AccountSet } from '../../core/AccountSet';
import { Refusal } from '../../core/Refusal';
import { priceTypes } from '../../seed/dictionaries';
import { type SkuPrice, skuPrices, styles } from '../../seed/goods';
import { priceChange, stylePrice } from '../selectMats/stylePrice';

/** The field of a price type in the prices by colour and size, which have the standard types only. */
export const skuPriceField = (type: string) =>
  (type === PriceId.purchase ? 'purPrice' : `stdPrice${type}`) as keyof SkuPrice;

/** Gives the styles launched in a period the price that a price type's rule yields. Returns the changes. */
export function applyPriceRule(
  set: AccountSet,
  { priceType: sid, marketdate1, marketdate2 }: PriceRuleAdjustment,
): AdjustmentRecord['details'] {
  // Turned into text because the rules are matched with a strict comparison.
  const priceType = String(sid);
  const rule = set
    .table(priceTypes)
    .all()
    .find((type) => type.sid === priceType);
  // One of the two numbers is enough: rate 0 with additional 50 gives every style that has a base
  // price the price 50.
  if (!rule || !(Number(rule.rate) || Number(rule.additional))) {
    throw new Refusal(['该价格类型没有价格规则', 'This price type has no rule.']);
  }
  // A rule that names no base field starts from the purchase price.
  const basis = rule.priceValueField || PriceId.purchase;
  const decimals = Number(set.param('sc_linkage_price_digits') ?? 2);

  /** Undefined without a base price, so that such goods keep the price they have. */
  const derive = (base: string | undefined) => {
    if (!base || !Number(base)) return undefined;
    // Base 99.5, rate 1.5 and additional 10 give 159.25, which becomes 159 with no decimals.
    const price = new Decimal(base)
      .times(Number(rule.rate))
      .plus(Number(rule.additional))
      .toDecimalPlaces(decimals);
    // The text '0' is truthy, so the callers still write it.
    if (price.lte(0)) return '0';
    // A single-digit mantissa replaces the last whole digit and drops the decimals: 159 with
    // mantissa '8' gives 150 + 8 = 158.
    return (
      /^\d$/.test(rule.mantissa) ? price.div(10).floor().times(10).plus(rule.mantissa) : price
    ).toFixed();
  };
  // Dates are compared as text, with both ends included. A style without a date counts as '' and
  // is chosen only if the period has no start.
  const isInPeriod = (date = '') => date >= (marketdate1 ?? '') && (!marketdate2 || date <= marketdate2);
  const chosen = set
    .table(styles)
    .all()
    .filter(({ marketdate }) => isInPeriod(marketdate));

  // Serves as the set of chosen styles and as the source of tag prices for the rows by colour and
  // size.
  const tagPrices = new Map(chosen.map(({ id, tagprice }) => [id, tagprice]));
  for (const row of set.table(skuPrices).all()) {
    // Rows without a field for this price type are skipped, so an extra type changes the styles
    // only.
    if (!tagPrices.has(row.styleId) || !(skuPriceField(priceType) in row)) continue;
    const price = derive(basis === PriceId.tag ? tagPrices.get(row.styleId) : row[skuPriceField(basis)]);
    if (price) set.table(skuPrices).change(row.id, { [skuPriceField(priceType)]: price });
  }

  return chosen.flatMap((style) => {
    const before = stylePrice(set, style, priceType);
    const after = derive(basis === PriceId.tag ? style.tagprice : stylePrice(set, style, basis));
    // Styles without a base price, or whose price comes out the same, are neither written nor
    // reported.
    if (after === undefined || after === before) return [];
    set.table(styles).change(style.id, priceChange(style, priceType, after));
    return { styleid: style.id, code: style.code, priceType, before, after };
  });
}

const STYLE_PRICES = [
  'purprice',
  'processunitprice',
  'stdprice1',
  'stdprice2',
  'stdprice3',
  'stdprice4',
  'stdprice5',
] as const;
/**
 * These fields are spelt differently from the style's: purPrice here, purprice there.
 */
const SKU_PRICES = ['purPrice', 'stdPrice1', 'stdPrice2', 'stdPrice3', 'stdPrice4', 'stdPrice5'] as const;

/** Rounds the stored prices of all goods to the decimals of the settings. */
export function roundPrices(set: AccountSet): void {
  const digits = priceDigits(set);
  /** The fields that change. */
  const rounded = <Field extends string>(row: Partial<Record<Field, string>>, fields: readonly Field[]) => {
    const changes: Partial<Record<Field, string>> = {};
    for (const field of fields) {
      const price = row[field];
      // Prices that already fit keep their text. With one digit, '2.349' becomes '2.3' and '3'
      // stays '3'.
      if (price && new Decimal(price).decimalPlaces() > digits)
        changes[field] = new Decimal(price).toDecimalPlaces(digits).toFixed();
    }
    // Undefined means nothing to write; it can be spread into an object or tested directly.
    return Object.keys(changes).length ? changes : undefined;
  };

  for (const style of set.table(styles).all()) {
    const extras: Record<string, string>[] = style.extPrices ? JSON.parse(style.extPrices) : [];
    // Stays in step with `extras` by index. If one entry changes, the whole array is written
    // again, with the other entries as they were.
    const changedExtras = extras.map((extra) => rounded(extra, Object.keys(extra)));
    const changes = {
      ...rounded(style, STYLE_PRICES),
      ...(changedExtras.some(Boolean) && {
        extPrices: JSON.stringify(extras.map((extra, index) => ({ ...extra, ...changedExtras[index] }))),
      }),
    };
    if (Object.keys(changes).length) set.table(styles).change(style.id, changes);
  }
  for (const row of set.table(skuPrices).all()) {
    const changes = rounded(row, SKU_PRICES);
    if (changes) set.table(skuPrices).change(row.id, changes);
  }
}
