import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { getNumRound } from '@client/base/util/appUtils';
import type { Id } from '@client/contract/session';
import { cachedIn } from '../cachedIn';
import {
  type BillLine,
  isPriceMissing,
  isReturnRow,
  isTakeRow,
  type StyleGroup,
  toAmountOrZero,
} from '../lines/billLine';
import { baseQuantity, exactLineAmount, hasTypedTotal, keptAmount } from './lineAmount';
import { roundRealPrice } from './priceLine';
import { type RoundingSettings, round, roundBillTotal } from './rounding';

/**
 * Sums are kept as integers with this many decimals. Adding them is exact, and fast enough to add up hundreds
 * of groups on every key press, which decimal objects are not.
 */
const DECIMALS = 10;

function toFixedPoint(value: number): bigint {
  if (Number.isInteger(value)) return BigInt(value) * BigInt(10 ** DECIMALS);
  const [whole, fraction = ''] = decimalMath.toText(value).split('.');
  return BigInt(whole + fraction.slice(0, DECIMALS).padEnd(DECIMALS, '0'));
}

const fromFixedPoint = (value: bigint): number => Number(`${value}e-${DECIMALS}`);

const FIELDS = [
  'takenNum',
  'returnedNum',
  'takenAmount',
  'returnedAmount',
  'takenHands',
  'returnedHands',
  /** What counts towards the bill total, apart for lines with a negative quantity. */
  'amount',
  'negativeAmount',
  'linesNotInHands',
  'unusableTotals',
] as const;

type Field = (typeof FIELDS)[number];
type Sums = readonly bigint[];

export type LineSums = Record<Field, number>;

const usesStoredTotals = (rounding: RoundingSettings) => Number(rounding.skuPriceRound) === 0;

function lineSums(line: BillLine, rounding: RoundingSettings): Sums {
  const isStored = usesStoredTotals(rounding);
  const keepsTotal = isStored || hasTypedTotal(line, rounding.skuPriceRound);
  const amount = keepsTotal ? toAmountOrZero(line.total) : exactLineAmount(line);
  const quantity = baseQuantity(line);
  const hands = numberOf(line.groupnum);
  const sideAmount = keptAmount(line, rounding.skuPriceRound, roundRealPrice(line, rounding));
  const sums: Partial<LineSums> = {
    ...(isTakeRow(line) && { takenNum: quantity, takenAmount: sideAmount, takenHands: hands }),
    ...(isReturnRow(line) && { returnedNum: quantity, returnedAmount: sideAmount, returnedHands: hands }),
    ...(quantity < 0 ? { negativeAmount: amount } : { amount }),
    linesNotInHands: Number(
      !numberOf(line.numberOfGroup) || hands * numberOf(line.numberOfGroup) !== numberOf(line.num),
    ),
    unusableTotals: Number(isStored && isPriceMissing(line.total)),
  };
  return FIELDS.map((field) => toFixedPoint(sums[field] ?? 0));
}

function addUp(parts: readonly Sums[]): Sums {
  return FIELDS.map((_, index) => {
    let sum = BigInt(0);
    for (const part of parts) if (part[index]) sum += part[index];
    return sum;
  });
}

/** By rounding settings, then by line or by a group's list of lines. */
const caches = new WeakMap<RoundingSettings, WeakMap<object, Sums>>();

/** Adds up the lines of all groups. Only lines and groups that are new since the last call are computed. */
export function sumGroups(groups: readonly StyleGroup[], rounding: RoundingSettings): LineSums {
  const cache = cachedIn(caches, rounding, () => new WeakMap<object, Sums>());
  const ofLine = (line: BillLine) => cachedIn(cache, line, () => lineSums(line, rounding));
  const sums = addUp(groups.map(({ details }) => cachedIn(cache, details, () => addUp(details.map(ofLine)))));
  return Object.fromEntries(FIELDS.map((field, index) => [field, fromFixedPoint(sums[index]!)])) as LineSums;
}

/** Rounds a quantity, or an amount that is shown beside one. */
export const roundQuantity = (value: number): number => round(value, getNumRound());

export function billTotal(
  sums: LineSums,
  charges: number,
  rounding: RoundingSettings,
  { returnsAreFree = false } = {},
): number {
  const sum = decimalMath.plus(sums.amount, returnsAreFree ? 0 : sums.negativeAmount, charges);
  return roundBillTotal(round(sum, rounding.skuPriceRound), rounding);
}

export function logUnusableTotals(lines: readonly BillLine[]) {
  const styleIds: Id[] = [];
  for (const line of lines)
    toAmountOrZero(line.total, () => styleIds.push(String(line.mat_propdres_styleid)));
  kwlog(
    `totalsum: ${styleIds.length} 行 sku.total 非数字已按0计 styleids=${[...new Set(styleIds)].join(',')}`,
  );
}
