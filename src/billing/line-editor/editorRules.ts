import { decimalMath } from '@client/base/math/decimalMath';
import type { BizParamsStore } from '@/core/params/BizParamsStore';
import { isPurchaseKind } from '../goods/billKinds';
import { lineAmount, unitFactor } from '../money/lineAmount';
import { type RoundingSettings, realPriceOf, round } from '../money/rounding';
import { roundingOfKind } from '../money/roundingOfKind';
import { buildLineFields, type LineEditorOptions, type LineFields } from './lineFields';

export interface QuantityLimits {
  /** A positive quantity is refused. */
  isOnlyReturnGoods?: boolean;
  noBeNegative?: boolean;
}

export interface PageOptions extends LineEditorOptions, QuantityLimits {
  /** That of the form. Default: that of the kind of bill. */
  rounding?: RoundingSettings;
}

interface Discounted {
  price: number;
  discount: number;
}

/** Everything in which the page and the sheet compute or check differently. */
export interface EditorRules extends QuantityLimits {
  fields: LineFields;
  /** The price after the discount. */
  realPriceOf(line: Discounted): number;
  /** The same if the discount follows from a typed total. */
  derivedPriceOf(line: Discounted): number;
  totalOf(line: { price: number; discount: number; realprice: number; num: number }): number;
  /** Base units per unit of the quantity. */
  factor: number;
  /** A typed total of 0 gives a discount of 0, which the save refuses. Otherwise it changes nothing else. */
  derivesZeroDiscount: boolean;
  /** A new quantity sets the pack count. */
  derivesGroups: boolean;
  /** A price of 0 or less is accepted. */
  allowsNoPrice: boolean;
  /** An empty amount is handed back as 0. Otherwise the line keeps its own. */
  writesEmpty: boolean;
}

export function pageRules(options: PageOptions, params: BizParamsStore): EditorRules {
  const { sku, billType, isOnlyReturnGoods, noBeNegative } = options;
  const { rounding = roundingOfKind(billType, params) } = options;
  const afterDiscount = (line: Discounted) => realPriceOf(line, rounding);
  return {
    fields: buildLineFields(options, { priceDigits: params.getPriceRound(), byGroup: params.isSaleGroup() }),
    realPriceOf: afterDiscount,
    derivedPriceOf: afterDiscount,
    totalOf: ({ realprice, num }) => lineAmount({ ...sku, realprice, num }, rounding.skuPriceRound),
    factor: unitFactor(sku),
    derivesZeroDiscount: true,
    derivesGroups: true,
    allowsNoPrice: params.isOn('sales_allownoprice') || isPurchaseKind(billType),
    writesEmpty: false,
    isOnlyReturnGoods,
    noBeNegative,
  };
}

export function sheetRules(options: LineEditorOptions, params: BizParamsStore): EditorRules {
  const digits = params.getPriceRound();
  return {
    fields: buildLineFields(
      { canEditTotal: params.isOn('sales_computediscount_bysmalltotal'), ...options },
      {
        priceDigits: digits,
        amountDigits: { realprice: digits, total: digits },
        byGroup: params.isSaleGroup(),
      },
    ),
    realPriceOf: ({ price, discount }) => round(decimalMath.times(price, discount), digits),
    derivedPriceOf: ({ price, discount }) => round(decimalMath.times(price, discount), 2),
    totalOf: ({ price, discount, num }) => round(decimalMath.times(price, num, discount), digits),
    factor: 1,
    derivesZeroDiscount: false,
    derivesGroups: false,
    allowsNoPrice: params.isOn('sales_allownoprice'),
    writesEmpty: true,
  };
}
