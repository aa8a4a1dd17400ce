import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { groupBy } from '@client/base/util/groupBy';
import {
  type Amount,
  getSingleSPUPriceDesc,
  isOtherCharge,
  isPriceMissing,
  isSpecialPriceSKU,
  type MatModel,
  remarksText,
} from '@/billing/lines/billLine';
import { type ColorRow, colorLinesOf, colorSizeRows } from '@/billing/lines/listRows';
import { type RoundingSettings, realPriceOf, round } from '@/billing/money/rounding';
import { roundQuantity } from '@/billing/money/totals';
import { restOf, type SavedLine } from '@/billing/SavedBill';

export const HIDDEN = '***';

/** A style's first line, with the sums of all its lines. */
export interface StyleSummary extends SavedLine {
  num: number;
  total: number;
  totalRestNum: number;
  totalChangeNum: number;
  cancelnum: number;
}

export interface StyleEntry<Row = SavedLine> {
  overData: StyleSummary;
  data: Row[];
  matModel?: MatModel;
}

export const sumOf = <Line>(lines: readonly Line[], value: (line: Line) => Amount | undefined): number =>
  decimalMath.plus(0, ...lines.map((line) => numberOf(value(line))));

/** A copy with rounded prices. The amount stays the saved one, so that the lines add up to the bill's total. */
export function withRoundedPrices(
  line: SavedLine,
  priceDigits: number,
  rounding: RoundingSettings,
): SavedLine {
  if (isSpecialPriceSKU(line) || isPriceMissing(line.price)) return line;
  const price = round(numberOf(line.price), priceDigits);
  const discount = numberOf(line.discount) || 1;
  return { ...line, price, realprice: realPriceOf({ price, discount }, rounding) };
}

/** The goods lines by style id, in order of first appearance. */
export function styleEntries(lines: readonly SavedLine[]): Map<string, StyleEntry> {
  const goods = lines.filter((line) => !isOtherCharge(line));
  const entries = new Map<string, StyleEntry>();
  for (const [styleId, data] of groupBy(goods, (line) => String(line.mat_propdres_styleid))) {
    const quantity = (value: (line: SavedLine) => Amount | undefined) => roundQuantity(sumOf(data, value));
    const overData = {
      ...data[0]!,
      num: quantity(({ num }) => num),
      total: sumOf(data, ({ total }) => total),
      totalRestNum: quantity(restOf),
      totalChangeNum: quantity(({ changeNum }) => changeNum),
      cancelnum: quantity(({ cancelnum }) => cancelnum),
      repFlag: data.some(({ repFlag }) => repFlag === '1') ? '1' : '0',
      rem: remarksText(data),
    };
    entries.set(styleId, { overData, data });
  }
  return entries;
}

/** A style's colours as rows over its sizes. */
export function withColorRows(entry: StyleEntry, rounding: RoundingSettings): StyleEntry<ColorRow> {
  const group = { ...entry.overData, details: entry.data, matModel: entry.matModel };
  const rows = colorSizeRows(colorLinesOf(group), group, { rounding, showDiscount: true, moneyUnit: '' });
  return {
    ...entry,
    data: rows.map((row) => ({ ...row, totalSum: sumOf(row.details, ({ total }) => total) })),
  };
}

/** The price of a style's lines or their range; hidden when one of them has no price. */
export const priceText = ({ data }: Pick<StyleEntry, 'data'>): string =>
  data.some(({ price }) => isPriceMissing(price)) ? HIDDEN : getSingleSPUPriceDesc({ details: data });
