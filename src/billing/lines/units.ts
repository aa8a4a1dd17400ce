import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { getNumRound } from '@client/base/util/appUtils';
import { groupBy } from '@client/base/util/groupBy';
import type { Id } from '@client/contract/session';
import { baseQuantity, unitFactor } from '../money/lineAmount';
import { round } from '../money/rounding';
import { type Amount, type BillLine, getSkuKey, type LineUnit, unitOf } from './billLine';
import { restAfter } from './restQuantity';

/** Absorbs the error of a division by a unit factor. */
const QUANTITY_DIGITS = 8;

const QUANTITIES = ['num', 'restNum', 'originNum'] as const;

/** The line's quantities, each converted. They all count the same unit. */
function quantitiesOf(line: BillLine, convert: (quantity: Amount) => number) {
  const { num, restNum, originNum } = line;
  return {
    num: convert(num),
    ...(restNum !== undefined && { restNum: convert(restNum) }),
    ...(originNum !== undefined && { originNum: convert(originNum) }),
  };
}

/** A unit that was chosen replaces the stored one for good. */
const NO_STORED_UNIT = {
  unitId: undefined,
  unitName: undefined,
  conversionNum: undefined,
  storedNum: undefined,
};

const baseQuantitiesOf = (line: BillLine) =>
  quantitiesOf(line, (num) => round(baseQuantity({ ...line, num }), QUANTITY_DIGITS));

const isChosen = ({ conversionUnit, conversionCoefficient }: LineUnit) =>
  Boolean(conversionUnit || numberOf(conversionCoefficient));

/** The line counted in another unit. Its pieces stay the same, and so does its amount. */
function inUnit<Line extends BillLine>(line: Line, unit: LineUnit): Line {
  const isSame = (field: keyof LineUnit) => Object.is(unit[field], line[field]);
  if (isSame('conversionCoefficient') && isSame('conversionUnit') && isSame('show_conversionUnit'))
    return line;
  const factor = unitFactor(unit);
  const fields = { ...unitOf(unit), ...NO_STORED_UNIT };
  if (factor === unitFactor(line)) return { ...line, ...fields };
  const convert = (num: Amount) =>
    round(decimalMath.divide(baseQuantity({ ...line, num }), factor), QUANTITY_DIGITS);
  return { ...line, ...quantitiesOf(line, convert), ...fields };
}

/** The line counted in base units, without its chosen unit. */
export const inBaseUnit = <Line extends BillLine>(line: Line): Line =>
  unitFactor(line) === 1 ? line : inUnit(line, {});

const isWhole = (line: BillLine) =>
  QUANTITIES.every((field) => line[field] === undefined || Number.isInteger(numberOf(line[field])));

/** The line with another number of pieces. It goes back to base units if they fill no whole number of the unit. */
export function withPieces(line: BillLine, pieces: number, unit: LineUnit = line): BillLine {
  const base = inBaseUnit(line);
  const counted: BillLine = {
    ...base,
    num: pieces,
    ...(base.restNum !== undefined && { restNum: restAfter(base, pieces) }),
  };
  const inItsUnit = inUnit(counted, unit);
  return isWhole(inItsUnit) ? inItsUnit : counted;
}

/**
 * Lines of one style, all in the unit of the last one. They go back to base units if one of their quantities would be
 * no whole number of that unit. The pieces stay the same.
 */
export function inOneUnit<Line extends BillLine>(lines: readonly Line[]): Line[] {
  const unit = unitOf(lines.at(-1) ?? {});
  const converted = lines.map((line) => inUnit(line, unit));
  const isMixed = lines.some((line) => unitFactor(line) !== unitFactor(unit));
  return isMixed && unitFactor(unit) !== 1 && !converted.every(isWhole)
    ? lines.map((line) => inUnit(line, {}))
    : converted;
}

/** The number of pieces by SKU and direction. */
export const piecesBySku = (lines: readonly BillLine[]): ReadonlyMap<string, number> =>
  new Map(
    [...groupBy(lines, (line) => getSkuKey(line))].map(([key, same]) => [
      key,
      Math.abs(decimalMath.plus(0, ...same.map(baseQuantity))),
    ]),
  );

/** The chosen unit by style id; empty for a style in base units. */
export const chosenUnitsOf = (lines: readonly BillLine[]): ReadonlyMap<string, Id> =>
  new Map(lines.map((line) => [String(line.mat_propdres_styleid), line.conversionUnit ?? '']));

const fillsStoredUnits = ({ num, conversionNum }: BillLine) =>
  Number.isInteger(decimalMath.divide(num, conversionNum));

/** The line is shown in pieces, and its quantity is the stored one or fills whole units. */
const keepsStoredUnit = (line: BillLine): boolean =>
  line.storedNum !== undefined &&
  !isChosen(line) &&
  (numberOf(line.storedNum) === numberOf(line.num) || fillsStoredUnits(line));

/** The line as the server stores it: the quantities in base units, and beside them the chosen unit or the stored one. */
export const toBaseUnit = ({ storedNum, ...line }: BillLine): BillLine => ({
  ...line,
  ...baseQuantitiesOf(line),
  ...(!keepsStoredUnit({ ...line, storedNum }) && {
    unitId: line.conversionUnit,
    unitName: line.show_conversionUnit,
    conversionNum: line.conversionCoefficient,
  }),
});

/** `toBaseUnit` for a line of a new bill whose quantity was counted. A count that fills no whole units drops the stored unit. */
export const countedInBaseUnit = (line: BillLine): BillLine =>
  toBaseUnit(fillsStoredUnits(line) ? line : { ...line, ...NO_STORED_UNIT });

/** A stored line that is shown in pieces. It keeps its unit for the next save. */
const inPieces = (stored: BillLine): BillLine =>
  numberOf(stored.conversionNum) ? { ...stored, storedNum: stored.num } : stored;

/**
 * The inverse of `toBaseUnit`. A line stays in base units if a part of a pack was delivered or is still open, since a
 * quantity such as 1.4167 packs can be neither read nor entered.
 */
export function toChosenUnit(stored: BillLine): BillLine {
  const { unitId, unitName, conversionNum, ...line } = stored;
  if (!numberOf(conversionNum)) return stored;
  const quantities = quantitiesOf(line, (num) => decimalMath.divide(num, conversionNum));
  if (Object.values(quantities).some((num) => round(num, getNumRound()) !== num)) return inPieces(stored);
  return {
    ...line,
    ...quantities,
    conversionUnit: unitId,
    show_conversionUnit: unitName,
    conversionCoefficient: conversionNum,
  };
}

/** The line with the unit that its `former` state is stored with, unless the user has chosen one. */
export function withStoredUnit(line: BillLine, former: BillLine): BillLine {
  const { unitId, unitName, conversionNum, storedNum } = former;
  if (storedNum === undefined || isChosen(line)) return line;
  return { ...line, unitId, unitName, conversionNum, storedNum };
}

/** Loaded lines as a form shows them. A style whose lines can't all be shown in the same unit stays in base units. */
export function toShownUnits(stored: readonly BillLine[], countsPieces = false): BillLine[] {
  if (countsPieces) return stored.map(inPieces);
  const styleOf = (line: BillLine) => String(line.mat_propdres_styleid);
  const unitText = (line: BillLine) => `${line.conversionUnit ?? ''} ${unitFactor(line)}`;
  const lines = stored.map(toChosenUnit);
  const mixed = new Set(
    [...groupBy(lines, styleOf)]
      .filter(([, ofStyle]) => new Set(ofStyle.map(unitText)).size > 1)
      .map(([styleId]) => styleId),
  );
  return lines.map((line, index) => (mixed.has(styleOf(line)) ? inPieces(stored[index]!) : line));
}
