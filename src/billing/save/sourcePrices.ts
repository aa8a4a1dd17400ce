import { numberOf } from '@client/base/math/numberOf';
import { sameId } from '@client/base/util/sameId';
import type { DraftRecord } from '../draft/draftRecord';
import { type BillLine, getSKUKey, type StyleGroup } from '../lines/billLine';
import { mapLines } from '../lines/groups';
import type { BillRounding } from '../money/BillRounding';
import { lineAmount } from '../money/lineAmount';
import { totalsOf } from './describeSaveOver';
import { contentOf, type MergedForm } from './mergeEdit';
import { type MoneyText, overwriteText } from './overwriteText';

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

/** Says what a save does after somebody else has changed the prices of the order. */
export function describeSourcePrices(
  { loaded, stored, saved }: SourcePrices,
  mine: DraftRecord,
  rounding: BillRounding,
  form: MergedForm,
  moneyText?: MoneyText,
): string[] {
  const withGoods = (spu: StyleGroup[]): DraftRecord => ({ ...mine, spu });
  return overwriteText(
    {
      loaded: contentOf(withGoods(loaded), form),
      stored: contentOf(withGoods(stored), form),
      saved: contentOf(withGoods(saved), form),
      before: totalsOf(mine, rounding),
      after: totalsOf(withGoods(saved), rounding),
      items: [],
    },
    { joinsCodes: form.joinsCodes, moneyText },
  );
}
