import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { groupBy } from '@client/base/util/groupBy';
import { isSameValue, mergeIds } from '@client/base/util/ownChanges';
import { joinUniCodes } from '@client/vek-component/counting/uniCodeUtil';
import { type BillLine, getSkuKey, isOtherCharge, isOwedLine, isSpecialPriceSKU } from '../lines/billLine';
import { tagsOf } from '../lines/lineCodes';
import { withFullRest } from '../lines/restQuantity';
import { withPieces } from '../lines/units';
import { baseQuantity, lineAmount, unitFactor } from '../money/lineAmount';
import { type LineRounding, priceLine, roundLine } from '../money/priceLine';

/** What the prices of a bill's lines come from. */
export interface PriceTerms {
  /** The customer and the price type. */
  prices: string;
  /** The discount that all lines take from the bill or its partner. 0: each line has its own. */
  discount: number;
}

/** The goods and the other charges of one state of a bill. */
export interface GoodsState extends PriceTerms {
  lines: readonly BillLine[];
}

export interface GoodsStates {
  /** As the user has loaded them. */
  loaded: GoodsState;
  /** As the user wants to save them. */
  mine: GoodsState;
  /** As somebody else has stored them meanwhile. */
  stored: GoodsState;
}

export interface MergeSettings {
  rounding: LineRounding;
  /** Pieces with unique codes share a line. Otherwise each has its own. */
  joinsCodes: boolean;
}

type Field = keyof BillLine;

const textOf = (field: Field) => (line: BillLine) => String(line[field] ?? '');
const figureOf = (field: Field) => (line: BillLine) => numberOf(line[field]);

/** What is compared of a line, and the fields that are taken with it. */
type Part = readonly [read: (line: BillLine) => unknown, fields: readonly Field[]];

const pricePart: Part = [
  (line) => `${numberOf(line.price)} ${isSpecialPriceSKU(line)}`,
  ['price', 'specialpriceflag', 'stdpricetype', 'originalPrice', 'loadLastPriceFlag'],
];
const locationPart: Part = [textOf('wmsLocatId'), ['wmsLocatId', 'wmsLocatName']];
const enteredParts: readonly Part[] = [
  [textOf('rem'), ['rem']],
  [textOf('capability'), ['capability']],
  [figureOf('recvnum'), ['recvnum', 'countedCodes']],
  [figureOf('__checkNum'), ['__checkNum']],
];

const unitText = (line: BillLine) => `${unitFactor(line)} ${line.conversionUnit ?? ''}`;
const discountOf = (line: BillLine) => numberOf(line.discount) || 1;

const fieldsOf = (line: BillLine, fields: readonly Field[]): Partial<BillLine> =>
  Object.fromEntries(fields.map((field) => [field, line[field]]));

/** The fields of a loaded line that a merge reads. A draft keeps them. */
export const comparedFields = (line: BillLine): BillLine => ({
  mat_propdres_styleid: line.mat_propdres_styleid,
  mat_propdres_colorid: line.mat_propdres_colorid,
  mat_propdres_sizeid: line.mat_propdres_sizeid,
  num: line.num,
  ...fieldsOf(line, ['flag', 'billid', 'mainDwid', 'wmsLocatId', 'conversionCoefficient', 'conversionUnit']),
  ...fieldsOf(line, ['price', 'specialpriceflag', 'discount', 'realprice', 'total']),
  ...fieldsOf(line, ['rem', 'capability', 'recvnum', '__checkNum']),
  uniCodes: tagsOf(line).join() || undefined,
});

// Names

type NamedLines = ReadonlyMap<string, BillLine>;

const placeOf = ({ wmsLocatId, mainDwid }: BillLine) => `${wmsLocatId ?? ''} ${mainDwid ?? ''}`;

function goodsName(line: BillLine, joinsCodes: boolean): string {
  const codes = joinsCodes ? [] : tagsOf(line);
  return [
    isOtherCharge(line) ? 'charge' : 'goods',
    getSkuKey(line),
    isOwedLine(line) ? line.billid : '',
    codes.length === 1 ? codes[0] : '',
  ].join(' ');
}

/**
 * The lines of each state by a name that is the same in all of them: new lines have no id. The location and the supplier
 * count only for goods that a state has in several places, because a form adds them to loaded lines.
 */
export function nameLines(
  states: readonly [GoodsState, GoodsState, GoodsState],
  joinsCodes: boolean,
): [NamedLines, NamedLines, NamedLines] {
  const nameOf = (line: BillLine) => goodsName(line, joinsCodes);
  const isSpread = (lines: readonly BillLine[]) => new Set(lines.map(placeOf)).size > 1;
  const spread = new Set(
    states.flatMap(({ lines }) =>
      [...groupBy(lines, nameOf)].filter(([, same]) => isSpread(same)).map(([name]) => name),
    ),
  );
  const fullName = (line: BillLine) => {
    const name = nameOf(line);
    return spread.has(name) ? `${name} ${placeOf(line)}` : name;
  };
  const named = ({ lines }: GoodsState) =>
    new Map(
      [...groupBy(lines, fullName)].flatMap(([name, same]) =>
        same.map((line, at): [string, BillLine] => [`${name} #${at}`, line]),
      ),
    );
  const [first, second, third] = states;
  return [named(first), named(second), named(third)];
}

// Discounts

const takesBillDiscount = (line: BillLine, { discount }: PriceTerms) =>
  discount !== 0 && !isOtherCharge(line) && discountOf(line) === discount;

/** A line with the discount of its bill has another factor once that discount changes, but is the same. */
const discountPart = (line: BillLine, terms: PriceTerms) =>
  takesBillDiscount(line, terms) ? 'of the bill' : discountOf(line);

const discountIn = (merged: PriceTerms, line: BillLine, terms: PriceTerms): number =>
  (takesBillDiscount(line, terms) && merged.discount) || discountOf(line);

// Lines

type LineState = readonly [line: BillLine | undefined, terms: PriceTerms];

/** Whether a line is the same in two states. Other prices of another customer are no change of the line. */
export function isSameLine([a, termsA]: LineState, [b, termsB]: LineState): boolean {
  if (!a || !b) return a === b;
  const parts = termsA.prices === termsB.prices ? [pricePart, ...enteredParts] : enteredParts;
  const contentOf = (line: BillLine, terms: PriceTerms) => [
    baseQuantity(line),
    [...tagsOf(line)].sort(),
    discountPart(line, terms),
    ...parts.map(([read]) => read(line)),
  ];
  return isSameValue(contentOf(a, termsA), contentOf(b, termsB));
}

/** The pieces without a code of their own. */
const looseOf = (line: BillLine) => decimalMath.minus(Math.abs(baseQuantity(line)), tagsOf(line).length);

/**
 * Two people who scan hold different pieces, so these are added up. Of two quantities that were counted or typed, the
 * user's holds.
 */
function mergePieces(own: BillLine, old: BillLine | undefined, now: BillLine) {
  const codes = mergeIds(tagsOf(own), old ? tagsOf(old) : [], tagsOf(now));
  const loose = looseOf(old && looseOf(own) === looseOf(old) ? now : own);
  const pieces = decimalMath.plus(loose, codes.length);
  return { codes, pieces: numberOf(now.num) < 0 ? 0 - pieces : pieces };
}

function withTags(line: BillLine, codes: readonly string[]): BillLine {
  if (isSameValue(tagsOf(line), codes)) return line;
  const joined = joinUniCodes(codes);
  return { ...line, uniCodes: joined, _fromUniCode: joined };
}

/** Puts on the stored line what the user has changed. Its id stays, and so does what was delivered of it. */
function mergeLine(
  [own, old, now]: readonly [own: BillLine, old: BillLine | undefined, now: BillLine],
  { mine, loaded, stored }: GoodsStates,
  merged: PriceTerms,
  rounding: LineRounding,
): BillLine {
  const isOwn = (read: (line: BillLine) => unknown) => !old || read(own) !== read(old);
  const { codes, pieces } = mergePieces(own, old, now);
  const isOwnDiscount = !old || discountPart(own, mine) !== discountPart(old, loaded);
  const discount = isOwnDiscount ? discountIn(merged, own, mine) : discountIn(merged, now, stored);

  const coded = withTags(now, codes);
  const isSameCount = pieces === baseQuantity(now) && !isOwn(unitText);
  const line: BillLine = isSameCount ? { ...coded } : withPieces(coded, pieces, isOwn(unitText) ? own : now);
  // Both sides may have priced the line for another customer or by another price type.
  const isPricedAnew = stored.prices !== loaded.prices && stored.prices !== merged.prices;
  if (isPricedAnew && mine.prices === merged.prices) Object.assign(line, fieldsOf(own, pricePart[1]));
  for (const [read, fields] of [pricePart, locationPart, ...enteredParts])
    if (isOwn(read)) Object.assign(line, fieldsOf(own, fields));
  line.discount = discount;

  /** A figure that was rounded or typed by the side whose input the line has. */
  const takeFigure = (field: 'realprice' | 'total' | 'groupnum', fits: (side: BillLine) => boolean) => {
    const sides = [own, now].filter(fits);
    const side = sides[0] === own && isOwn(figureOf(field)) ? own : sides.at(-1);
    if (side) line[field] = side[field];
    return side !== undefined;
  };
  const hasPrice = (side: BillLine) =>
    numberOf(side.price) === numberOf(line.price) && discountOf(side) === discount;
  const hasPieces = (side: BillLine) => baseQuantity(side) === pieces;
  if (!takeFigure('realprice', hasPrice)) line.realprice = priceLine(line, rounding).realprice;
  const hasAmount = (side: BillLine) =>
    hasPieces(side) && numberOf(side.realprice) === numberOf(line.realprice);
  if (!takeFigure('total', hasAmount)) line.total = lineAmount(line, rounding.skuPriceRound);
  if (line.groupnum !== undefined && !takeFigure('groupnum', hasPieces))
    line.groupnum = Math.trunc(decimalMath.divide(numberOf(line.num), numberOf(line.numberOfGroup) || 1));
  return line;
}

/** A line that only one side has added. It waits for its price if the bill ends up with another customer. */
function addedLine(line: BillLine, terms: PriceTerms, merged: PriceTerms, rounding: LineRounding): BillLine {
  const discount = discountIn(merged, line, terms);
  const priced = discount === discountOf(line) ? line : priceLine(line, rounding, discount);
  const waits = terms.prices !== merged.prices && !isOtherCharge(line) && !isOwedLine(line);
  return waits ? { ...priced, loadLastPriceFlag: false } : priced;
}

/** Without its id, since the service has no such line any more. */
function restored({ pk: _, ...line }: BillLine): BillLine {
  return line.restNum === undefined ? line : withFullRest(line);
}

/**
 * Merges the lines of a bill one by one: what the user has changed is his, and all else is as stored. `merged` is what the
 * bill ends up with.
 */
export function mergeGoods(
  states: GoodsStates,
  merged: PriceTerms,
  { rounding, joinsCodes }: MergeSettings,
): BillLine[] {
  const { mine, loaded, stored } = states;
  const [own, before, now] = nameLines([mine, loaded, stored], joinsCodes);
  const isChanged = (name: string, old: BillLine) => {
    const line = own.get(name);
    return line !== undefined && !isSameLine([line, mine], [old, loaded]);
  };
  // A line that one side has removed and the other one changed is as the user has it.
  const known = [...before]
    .filter(([name, old]) => now.has(name) || !isChanged(name, old))
    .map(([name]) => name);
  const mergedLine = (name: string) => {
    const [line, old, current] = [own.get(name), before.get(name), now.get(name)];
    if (line && current) return mergeLine([line, old, current], states, merged, rounding);
    if (current) return addedLine(current, stored, merged, rounding);
    return addedLine(old ? restored(line!) : line!, mine, merged, rounding);
  };
  return mergeIds([...own.keys()], known, [...now.keys()]).map((name) => {
    const line = mergedLine(name);
    // The user's form may have computed with more decimals than the merged bill has.
    return isOtherCharge(line) ? line : roundLine(line, rounding);
  });
}
