import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { numberUtil } from '@client/base/math/numberUtil';
import { getNumRound } from '@client/base/util/appUtils';
import { groupBy } from '@client/base/util/groupBy';
import { skuNames } from '@/billing/lines/lineText';
import { lineAmount } from '../money/lineAmount';
import {
  type BillLine,
  getSkuKey,
  hasUniqueCode,
  isGivenAway,
  isOwedLine,
  isPriceEmptyOrZero,
  type SkuIds,
  unitOf,
} from './billLine';
import { restAfter, withFullRest } from './restQuantity';
import { inOneUnit } from './units';
import { withRestOf } from './withRestOf';

export interface MergeOptions {
  /** A return and a sale of one SKU net out. */
  ignoreSign?: boolean;
  /** A line whose quantity becomes 0 is removed. */
  removeZero?: boolean;
  /** `restNum` follows the quantity. */
  keepRestNum?: boolean;
  /** Hands are added, too. */
  byGroup?: boolean;
  /** Lines with unique codes merge like any other, and their codes are joined by ",". */
  joinCodes?: boolean;
  /** Pieces that were given away stay free when others are added. Not for stock bills, whose lines may lack a price. */
  keepsGifts?: boolean;
  /** Every new line is appended. */
  appendOnly?: boolean;
  /** What a line takes from the new line that is merged into it. Default: `takePrices`. */
  take?: (added: BillLine, existing: BillLine) => Partial<BillLine>;
  /** Decimals of a merged line's amount. Default: 2. */
  amountDigits?: number | string;
}

/** For scanned lines. */
export const takePrices = ({ price, discount, realprice }: BillLine): Partial<BillLine> => ({
  price,
  discount,
  realprice,
});

/** For lines from the colour and size page, where the user also chooses the unit. They usually have no remark. */
export const takeEntry = (added: BillLine, existing: BillLine): Partial<BillLine> => ({
  ...unitOf(added),
  loadLastPriceFlag: added.loadLastPriceFlag,
  discount: added.discount,
  price: added.price || 0,
  realprice: added.realprice || 0,
  stdpricetype: added.stdpricetype ?? '',
  rem: added.rem || existing.rem,
});

function merged<Line extends BillLine>(existing: Line, added: Line, options: MergeOptions): Line {
  const { keepRestNum, byGroup, joinCodes, take = takePrices, amountDigits = 2 } = options;
  const num = numberUtil.toFixed(decimalMath.plus(existing.num, added.num), getNumRound());
  const line: Line = { ...existing, ...take(added, existing), num };
  if (keepRestNum) line.restNum = restAfter(existing, num);
  if (byGroup) {
    line.groupnum = numberUtil.toFixed(numberOf(existing.groupnum) + numberOf(added.groupnum));
    line.numberOfGroup = added.numberOfGroup;
  }
  if (joinCodes && added._fromUniCode) {
    line._fromUniCode = [existing._fromUniCode || [], added._fromUniCode].flat().join(',');
  }
  line.total = lineAmount(line, amountDigits);
  return line;
}

/** Goods that an earlier bill owes are counted apart from the other pieces of their SKU. */
const owingBillOf = (line: BillLine) => (isOwedLine(line) ? String(line.billid) : '');

const isReturn = ({ num }: BillLine) => numberOf(num) < 0;

const wouldChargeGift = (line: BillLine, added: BillLine) =>
  isGivenAway(line, added) && !isPriceEmptyOrZero(added.price) && isReturn(line) === isReturn(added);

/** Lines of several styles, with one unit for each style. */
function withStyleUnits<Line extends BillLine>(lines: readonly Line[]): Line[] {
  const styleOf = (line: Line) => String(line.mat_propdres_styleid);
  const styles = groupBy(lines, styleOf);
  for (const [id, ofStyle] of styles) styles.set(id, inOneUnit(ofStyle));
  return lines.map((line) => styles.get(styleOf(line))!.shift()!);
}

/**
 * Adds new lines to a bill's or a style's lines: each is merged into the first line of its SKU, or appended. The last
 * line of a style decides its unit: see `inOneUnit`. Lines with a unique code stay apart. Changes no argument; untouched
 * lines keep their identity.
 */
export function mergeLines<Line extends BillLine>(
  lines: readonly Line[],
  addedLines: readonly Line[],
  options: MergeOptions = {},
): Line[] {
  const { ignoreSign, removeZero, keepRestNum, joinCodes, keepsGifts, appendOnly } = options;
  const standsAlone = (line: Line) => !joinCodes && hasUniqueCode(line);
  const inUnits = withStyleUnits([...lines, ...addedLines]);
  const result = inUnits.slice(0, lines.length);
  const keyOf = (line: Line) => [getSkuKey(line, ignoreSign), owingBillOf(line)].join();

  for (const added of inUnits.slice(lines.length)) {
    const key = keyOf(added);
    const index =
      appendOnly || standsAlone(added)
        ? -1
        : result.findIndex(
            (line) =>
              keyOf(line) === key && !standsAlone(line) && !(keepsGifts && wouldChargeGift(line, added)),
          );
    const existing = result[index];
    if (!existing) {
      result.push(keepRestNum ? withFullRest(added) : added);
      continue;
    }
    const line = merged(existing, added, options);
    if (removeZero && line.num === 0) result.splice(index, 1);
    else result[index] = line;
  }
  return result;
}

/** Lines of a style that replace the `held` ones. With `keepRestNum` the delivered part of each stays. */
export function replaceLines(
  held: readonly BillLine[],
  entered: readonly BillLine[],
  { keepRestNum, ...options }: MergeOptions,
): BillLine[] {
  const lines = mergeLines([], entered, options);
  return keepRestNum ? withRestOf(lines, held) : lines;
}

type NamedLine = SkuIds &
  Pick<BillLine, 'num' | 'billid' | 'capability' | 'show_mat_propdres_colorid' | 'show_mat_propdres_sizeid'>;

export interface RepeatCheck {
  flag: boolean;
  /** Colour and size of each repeated line. */
  msg: string;
}

/** Which of the new lines are held already, with the same direction. Owed goods of earlier bills do not count. */
export function findRepeats(held: readonly NamedLine[], added: readonly NamedLine[]): RepeatCheck {
  const keys = new Set(held.filter((line) => !isOwedLine(line)).map((line) => getSkuKey(line)));
  const msg = added
    .filter((line) => keys.has(getSkuKey(line)))
    .map((line) => `${skuNames(line, ' ')}; `)
    .join('');
  return { flag: msg !== '', msg };
}
