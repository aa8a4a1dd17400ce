import { decimalMath } from '@client/base/math/decimalMath';
import type { BizParamsStore } from '@/core/params/BizParamsStore';
import { isPurchaseKind, usesPurchasePrice } from '../goods/billKinds';
import { lineAmount, unitFactor } from '../money/lineAmount';
import { discountedPrice, purchaseRounding, round, salesRounding } from '../money/rounding';
import { buildLineFields, type LineEditorOptions, type LineFields } from './lineFields';

export interface QuantityLimits {
  /** A positive quantity is refused. */
  isOnlyReturnGoods?: boolean;
  noBeNegative?: boolean;
}

/** Everything in which the page and the sheet compute or check differently. */
export interface EditorRules extends QuantityLimits {
  fields: LineFields;
  /** Rounds a price times its discount. */
  roundPrice(value: number): number;
  totalOf(line: { price: number; discount: number; realprice: number; num: number }): number;
  /** Base units per unit of the quantity. */
  factor: number;
  /** Decimals of a real price that follows from a typed total. */
  derivedPriceDigits: number;
  /** A typed total of 0 gives a discount of 0, which the save refuses. Otherwise it changes nothing else. */
  derivesZeroDiscount: boolean;
  /** A new quantity sets the pack count. */
  derivesGroups: boolean;
  /** A price of 0 or less is accepted. */
  allowsNoPrice: boolean;
  /** An empty amount is handed back as 0. Otherwise the line keeps its own. */
  writesEmpty: boolean;
}

export function pageRules(options: LineEditorOptions & QuantityLimits, params: BizParamsStore): EditorRules {
  const { sku, billType, isOnlyReturnGoods, noBeNegative } = options;
  const rounding = usesPurchasePrice(billType) ? purchaseRounding(params) : salesRounding(params);
  const priceDigits = params.getPriceRound();
  return {
    fields: buildLineFields(options, { priceDigits, byGroup: params.isSaleGroup() }),
    roundPrice: (value) => discountedPrice(value, rounding),
    totalOf: ({ realprice, num }) => lineAmount({ ...sku, realprice, num }, rounding.skuPriceRound),
    factor: unitFactor(sku),
    derivedPriceDigits: priceDigits,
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
    roundPrice: (value) => round(value, digits),
    totalOf: ({ price, discount, num }) => round(decimalMath.times(price, num, discount), digits),
    factor: 1,
    derivedPriceDigits: 2,
    derivesZeroDiscount: false,
    derivesGroups: false,
    allowsNoPrice: params.isOn('sales_allownoprice'),
    writesEmpty: true,
  };
}
