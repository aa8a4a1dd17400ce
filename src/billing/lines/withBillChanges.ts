import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { groupBy } from '@client/base/util/groupBy';
import { baseQuantity, lineAmount } from '../money/lineAmount';
import { type BillLine, getSkuKey, hasSamePrice, isOwedLine } from './billLine';
import { tagsOf } from './lineCodes';
import { withPieces, withStoredUnit } from './units';

const AMOUNT_DIGITS = 2;

/** Owed goods, and pieces with unique codes, are counted apart from the other pieces of their SKU. */
const keyOf = (line: BillLine) =>
  [getSkuKey(line), isOwedLine(line) ? line.billid : '', ...tagsOf(line)].join();

const isAtZero = ({ num }: BillLine) => numberOf(num) === 0;

const handsOf = ({ groupnum }: BillLine) => numberOf(groupnum);

/**
 * The edited line with the price that its line on the bill got while it was edited, such as a last price. One that the user
 * has set stays.
 */
export function withNewPrice(
  edited: BillLine,
  opened: BillLine,
  now: BillLine,
  amountDigits: number | string = AMOUNT_DIGITS,
): BillLine {
  if (!hasSamePrice(edited, opened)) return edited;
  const { price, discount, realprice, stdpricetype, loadLastPriceFlag } = now;
  // It may still wait for its last price, or no longer.
  if (hasSamePrice(now, opened))
    return loadLastPriceFlag === opened.loadLastPriceFlag ? edited : { ...edited, loadLastPriceFlag };
  const line = { ...edited, price, discount, realprice, stdpricetype, loadLastPriceFlag };
  return { ...line, total: lineAmount(line, amountDigits) };
}

/**
 * The line of a page with the remark and the price that its only line on the bill got since the page was opened, and with
 * the unit that this line is stored with.
 */
function withNewTerms(line: BillLine, [before]: readonly BillLine[], current: readonly BillLine[]): BillLine {
  const [now, ...others] = current;
  if (!now || others.length) return line;
  const priced = before ? withNewPrice(line, before, now) : line;
  const inUnit = withStoredUnit(priced, now);
  return (now.rem || '') === (before?.rem || '') ? inUnit : { ...inUnit, rem: now.rem };
}

/**
 * The lines of a page that replaces the lines of a style, brought up to date. The page started from `opened`, and the
 * bill now has `held`: pieces that it has gained or lost meanwhile are kept, and so are new remarks and prices.
 */
export function withBillChanges(
  entered: readonly BillLine[],
  opened: readonly BillLine[],
  held: readonly BillLine[],
): BillLine[] {
  const onPage = groupBy(entered, keyOf);
  const before = groupBy(opened, keyOf);
  const now = groupBy(held, keyOf);

  return [...new Set([...onPage.keys(), ...now.keys()])].flatMap((key) => {
    const [first, ...others] = onPage.get(key) ?? [];
    const known = before.get(key) ?? [];
    const current = now.get(key) ?? [];
    const own = first && withNewTerms(first, known, current);
    const gained = (quantityOf: (line: BillLine) => number) =>
      decimalMath.minus(decimalMath.plus(0, ...current.map(quantityOf)), ...known.map(quantityOf));
    if (!own && !known.length) return current;
    const line = own ?? current[0];
    // Only a stock count has lines at 0. This one was taken off it.
    if (own && isAtZero(own) && known.length && !current.length) return others;
    if (!line || !gained(baseQuantity)) return own ? [own, ...others] : [];

    const pieces = decimalMath.plus(own && baseQuantity(own), gained(baseQuantity));
    if (own && isAtZero(own) && pieces < 0) return [own, ...others];
    const isSetToZero = own && pieces === 0 && current.length > 0 && current.every(isAtZero);
    if (!isSetToZero && Math.sign(pieces) !== (Math.sign(numberOf(line.num)) || 1)) return others;
    const changed = {
      ...withPieces(line, pieces),
      ...(line.groupnum !== undefined && { groupnum: decimalMath.plus(own?.groupnum, gained(handsOf)) }),
    };
    return [{ ...changed, total: lineAmount(changed, AMOUNT_DIGITS) }, ...others];
  });
}
