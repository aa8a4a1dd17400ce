import { numberOf } from '@client/base/math/numberOf';
import { sameId } from '@client/base/util/sameId';
import type { SaveMineTexts } from '@/components/save-failure/saveMineTexts';
import type { DraftRecord } from '../draft/draftRecord';
import { type BillLine, getSKUKey, type StyleGroup } from '../lines/billLine';
import { linesOf, mapLines } from '../lines/groups';
import type { BillRounding } from '../money/BillRounding';
import { lineAmount } from '../money/lineAmount';
import { totalsOf } from './describeSaveOver';
import { lineTexts, type MoneyText, totalTexts } from './goodsTexts';
import { contentOf, type MergedForm } from './mergeEdit';

/** The goods of a bill that is made from an order, in the user's quantities. */
export interface SourcePrices {
  /** At the prices that the order had when the form loaded it. */
  loaded: StyleGroup[];
  /** At the prices that it has now. */
  stored: StyleGroup[];
  /** The same, but for prices that the user has changed. */
  saved: StyleGroup[];
}

const PRICE_FIELDS = ['price', 'specialpriceflag', 'stdpricetype', 'discount', 'realprice'] as const;

const hasSamePrice = (a: BillLine, b: BillLine) =>
  numberOf(a.price) === numberOf(b.price) && numberOf(a.realprice) === numberOf(b.realprice);

/** The line of the order that a line delivers. Lines that were entered anew do not name it. */
function sourceOf(line: BillLine, ordered: readonly BillLine[]): BillLine | undefined {
  const sameGoods = ordered.filter((one) => getSKUKey(one) === getSKUKey(line));
  return sameGoods.find(({ billid }) => sameId(billid, line.billid)) ?? sameGoods[0];
}

/** `loaded` and `current` are the lines of the order. */
export function sourcePrices(
  groups: StyleGroup[],
  { loaded, current }: Record<'loaded' | 'current', readonly BillLine[]>,
  amountDigits: number | string,
): SourcePrices {
  const pricedAs = (line: BillLine, source: BillLine | undefined): BillLine => {
    if (!source || hasSamePrice(line, source)) return line;
    const priced = { ...line, ...Object.fromEntries(PRICE_FIELDS.map((field) => [field, source[field]])) };
    return { ...priced, total: lineAmount(priced, amountDigits) };
  };
  const isOwnPrice = (line: BillLine) => {
    const source = sourceOf(line, loaded);
    return !source || !hasSamePrice(line, source);
  };
  return {
    loaded: mapLines(groups, (line) => pricedAs(line, sourceOf(line, loaded))),
    stored: mapLines(groups, (line) => pricedAs(line, sourceOf(line, current))),
    saved: mapLines(groups, (line) => (isOwnPrice(line) ? line : pricedAs(line, sourceOf(line, current)))),
  };
}

/** Says what somebody else has changed of the order's prices, and which ones "Save mine" saves. The total comes first. */
export function describeSourcePrices(
  { loaded, stored, saved }: SourcePrices,
  mine: DraftRecord,
  rounding: BillRounding,
  form: MergedForm,
  moneyText?: MoneyText,
): SaveMineTexts[] {
  const withGoods = (spu: StyleGroup[]): DraftRecord => ({ ...mine, spu });
  const seen = totalsOf(mine, rounding);
  // The order has a total of its own, which says nothing about this bill.
  const totals = { loaded: seen, stored: seen, seen, saved: totalsOf(withGoods(saved), rounding) };
  const goods = {
    loaded: contentOf(withGoods(loaded), form),
    stored: contentOf(withGoods(stored), form),
    saved: contentOf(withGoods(saved), form),
  };
  const { joinsCodes } = form;
  return [totalTexts(totals, moneyText), ...lineTexts(goods, linesOf(saved), { joinsCodes, moneyText })];
}
