import { type DecimalValue, decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { numberUtil } from '@client/base/math/numberUtil';
import type { OfferedValue } from '@client/contract/offeredParams';
import type { BizParamsStore } from '@/core/params/BizParamsStore';
import { type BillLine } from '../lines/billLine';

/** The rounding of one bill form. Numbers of decimals are texts, "0" to "4". */
export interface RoundingSettings {
  /** Decimals of the bill total. */
  totalSumRound: string;
  /** Decimals of line amounts and their sums. */
  skuPriceRound: string;
  /** Decimals of prices without a discount. */
  priceRound: string;
  /** Decimals of discounted prices. */
  discountPriceRound: string;
  /** "1": the bill total is cut down to whole units. */
  totalMoneyRound: string;
  /** Discounted prices: 0 rounded, -1 cut down to whole numbers, -2 raised to whole numbers. */
  discountPriceInt: 0 | -1 | -2;
}

export type PriceRounding = Pick<RoundingSettings, 'priceRound' | 'discountPriceRound' | 'discountPriceInt'>;

/** The precision that the server stores bills with. */
export const SERVER_ROUNDING = {
  totalSumRound: '2',
  skuPriceRound: '3',
  priceRound: '4',
  discountPriceRound: '4',
} as const;

/** Rounds halves away from zero. */
export const round = (value: DecimalValue, digits: number | string): number =>
  numberUtil.toFixed(value, Number(digits));

/** Whether rounding would turn a number above or below 0 into 0. */
export const isLostByRounding = (value: DecimalValue, digits: number): boolean =>
  numberOf(value) !== 0 && round(value, digits) === 0;

/** Towards minus infinity, also for negative values. */
export const cutDown = (value: DecimalValue): number => Math.floor(numberOf(value)) + 0;

export const startRounding = (priceDigits: number): RoundingSettings => ({
  totalSumRound: String(Math.min(priceDigits, 2)),
  skuPriceRound: String(Math.min(priceDigits, 3)),
  priceRound: String(priceDigits),
  discountPriceRound: String(priceDigits),
  totalMoneyRound: '0',
  discountPriceInt: 0,
});

const EXACT = { totalMoneyRound: '0' } as const;
const NEAREST = { totalMoneyRound: '0', totalSumRound: '0' } as const;
const DOWN = { totalMoneyRound: '1' } as const;

type TotalRounding = typeof EXACT | typeof NEAREST | typeof DOWN;

/**
 * The rounding of bill totals by the value of "sales_need_roundoff". Intended: purchases that follow an order or come
 * from a partner are rounded as sales are.
 */
export const TOTAL_ROUNDINGS: Record<
  OfferedValue<'sales_need_roundoff'>,
  Record<'purchase' | 'other', TotalRounding>
> = {
  0: { purchase: EXACT, other: EXACT },
  1: { purchase: NEAREST, other: NEAREST },
  3: { purchase: DOWN, other: EXACT },
};

/** A value that is not offered changes nothing. */
export function totalRounding(value: string, bill: 'purchase' | 'other'): TotalRounding | undefined {
  const roundings: Partial<Record<string, (typeof TOTAL_ROUNDINGS)[0]>> = TOTAL_ROUNDINGS;
  return roundings[value]?.[bill];
}

/** By the value of "sales_discounted_price_mode". */
const DISCOUNTED_PRICE_MODES: Partial<Record<string, Partial<PriceRounding>>> = {
  0: {},
  1: { discountPriceRound: '0' },
  2: { discountPriceInt: -2 },
  3: { discountPriceInt: -1 },
} satisfies Record<OfferedValue<'sales_discounted_price_mode'>, Partial<PriceRounding>>;

export function salesRounding(
  params: Pick<
    BizParamsStore,
    'getPriceRound' | 'getSaleSumRoundVal' | 'getSaleSmallTotalRoundVal' | 'value'
  >,
): RoundingSettings {
  return {
    ...startRounding(params.getPriceRound()),
    ...totalRounding(params.getSaleSumRoundVal(), 'other'),
    ...(params.getSaleSmallTotalRoundVal() === '1' && { skuPriceRound: '0' }),
    ...DISCOUNTED_PRICE_MODES[params.value('sales_discounted_price_mode') ?? ''],
  };
}

export function purchaseRounding(
  params: Pick<BizParamsStore, 'getPriceRound' | 'getPurchaseSumRoundVal' | 'getPurchaseSmallTotalRoundVal'>,
): RoundingSettings {
  return {
    ...startRounding(params.getPriceRound()),
    ...totalRounding(params.getPurchaseSumRoundVal(), 'purchase'),
    ...(params.getPurchaseSmallTotalRoundVal() === '1' && { skuPriceRound: '0' }),
  };
}

/** For purchases that are made from an order. */
export const followingPurchaseRounding = (
  params: Pick<BizParamsStore, 'getPriceRound' | 'getPurchaseSumRoundVal'>,
): RoundingSettings => ({
  ...startRounding(params.getPriceRound()),
  ...totalRounding(params.getPurchaseSumRoundVal(), 'other'),
});

/** Rounds a discounted price. `value` must be an exact product: see `priceTimesDiscount`. */
export function discountedPrice(value: DecimalValue, rounding: PriceRounding): number {
  if (rounding.discountPriceInt === -1) return cutDown(value);
  if (rounding.discountPriceInt === -2) return Math.ceil(numberOf(value)) + 0;
  return round(numberOf(value), rounding.discountPriceRound);
}

/** Exact price × discount. A missing price counts 0, a missing discount 1. */
export const priceTimesDiscount = ({ price, discount }: Pick<BillLine, 'price' | 'discount'>): number =>
  decimalMath.times(numberOf(price), numberUtil.getNumber(discount, 1));

/** The price after the discount. The rounding of discounted prices leaves a price without a discount as it is. */
export function realPriceOf(line: Pick<BillLine, 'price' | 'discount'>, rounding: PriceRounding): number {
  const exact = priceTimesDiscount(line);
  return exact === numberOf(line.price)
    ? round(exact, rounding.priceRound)
    : discountedPrice(exact, rounding);
}

/** The bill total from the sum of its lines and charges. */
export const roundBillTotal = (value: DecimalValue, rounding: RoundingSettings): number =>
  rounding.totalMoneyRound === '1' ? cutDown(value) : round(value, rounding.totalSumRound);
