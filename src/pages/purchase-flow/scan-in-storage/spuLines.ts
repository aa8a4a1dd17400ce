import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { sumField } from '@client/base/math/sumField';
import type { ScanSku, ScanSpu } from './ScanSpu';

const { divide, plus, times, round, toText } = decimalMath;

/** A price of 0 is a price. */
const isGiven = (price: string | undefined): price is string => price !== undefined && price !== '';

export const hasStylePrice = ({ price }: Pick<ScanSpu, 'price'>): boolean => isGiven(price);

/** A price with all of its decimals, and at least two. */
export function priceText(price: string | number | undefined): string {
  const text = toText(numberOf(price));
  return /\.\d\d/.test(text) ? text : numberOf(price).toFixed(2);
}

const ownLinesOf = ({ colorSizeEdited, colorSizeDetails = [] }: ScanSku): readonly ScanSku[] =>
  colorSizeEdited ? colorSizeDetails : [];

/** The lines that are booked: the own ones of a split line in its place. */
export const effectiveLines = ({ colorSizeDetails }: Pick<ScanSpu, 'colorSizeDetails'>): ScanSku[] =>
  colorSizeDetails.flatMap((line) => (ownLinesOf(line).length ? [...ownLinesOf(line)] : [line]));

export const checkedLines = (spu: Pick<ScanSpu, 'colorSizeDetails'>): ScanSku[] =>
  effectiveLines(spu).filter(({ checked }) => checked);

const lineTotal = (price: string | undefined, num: string) =>
  toText(round(times(numberOf(price), numberOf(num)), 2));

/** The lines at the prices that they are booked with. The mean that a uniform line shows is none of these. */
function pricedLines<Line extends ScanSku>(spu: ScanSpu, lines: readonly Line[]): Line[] {
  const isStylePriced = hasStylePrice(spu) && (!spu.normalColorSize || spu.priceEditFlag);
  return lines.map((line) => {
    const price = isStylePriced ? spu.price! : line.price;
    return { ...line, price, total: lineTotal(price, line.num) };
  });
}

/** Quantity and amount of the checked lines. */
export function recalculateSPUTotal(spu: ScanSpu): ScanSpu {
  const lines = pricedLines(spu, checkedLines(spu));
  return { ...spu, num: toText(sumField(lines, 'num')), total: toText(sumField(lines, 'total')) };
}

export const withLines = (spu: ScanSpu, colorSizeDetails: ScanSku[]): ScanSpu =>
  recalculateSPUTotal({ ...spu, colorSizeDetails });

/** A line by its place, or one of its own lines. */
export interface LinePlace {
  index: number;
  /** -1 or absent: the line itself. */
  ownIndex?: number;
}

export function lineAt(spu: ScanSpu, { index, ownIndex = -1 }: LinePlace): ScanSku | undefined {
  const line = spu.colorSizeDetails[index];
  return line && ownLinesOf(line).length && ownIndex >= 0 ? ownLinesOf(line)[ownIndex] : line;
}

const withOwnLines = (line: ScanSku, colorSizeDetails: ScanSku[]): ScanSku => ({
  ...line,
  colorSizeDetails,
  checked: colorSizeDetails.every(({ checked }) => checked),
});

/** Changes one line. A place without a line changes nothing. */
function changeLine(spu: ScanSpu, { index, ownIndex = -1 }: LinePlace, change: (line: ScanSku) => ScanSku) {
  const line = spu.colorSizeDetails[index];
  if (!line) return spu;
  const own = ownLinesOf(line);
  const changed =
    own.length && ownIndex >= 0
      ? withOwnLines(
          line,
          own.map((one, at) => (at === ownIndex ? change(one) : one)),
        )
      : change(line);
  return withLines(
    spu,
    spu.colorSizeDetails.map((one, at) => (at === index ? changed : one)),
  );
}

const checkWhole = (line: ScanSku, checked: boolean): ScanSku => ({
  ...line,
  checked,
  ...(line.colorSizeDetails && {
    colorSizeDetails: line.colorSizeDetails.map((own) => ({ ...own, checked })),
  }),
});

/** Checks or unchecks a line; a split one with all its own lines. */
export const toggleLine = (spu: ScanSpu, place: LinePlace): ScanSpu =>
  changeLine(spu, place, (line) => {
    const own = ownLinesOf(line);
    return checkWhole(line, own.length ? !own.every(({ checked }) => checked) : !line.checked);
  });

/** Checks all lines, or unchecks them if they all are checked. */
export function toggleSpu(spu: ScanSpu): ScanSpu {
  const isWhole = effectiveLines(spu).every(({ checked }) => checked);
  return withLines(
    spu,
    spu.colorSizeDetails.map((line) => checkWhole(line, !isWhole)),
  );
}

export const changeSku = (spu: ScanSpu, place: LinePlace, fields: Partial<ScanSku>): ScanSpu =>
  changeLine(spu, place, (line) => ({ ...line, ...fields }));

const withPrice =
  (price: string) =>
  (line: ScanSku): ScanSku => ({
    ...line,
    price,
    total: lineTotal(price, line.num),
    ...(line.colorSizeDetails && { colorSizeDetails: line.colorSizeDetails.map(withPrice(price)) }),
  });

/** Gives one line another price, or all lines. From then on, each line of the style has its own price. */
export function setLinePrice(spu: ScanSpu, price: string, place?: LinePlace): ScanSpu {
  const own = { ...spu, price: undefined, priceEditFlag: false };
  if (!place) return withLines(own, spu.colorSizeDetails.map(withPrice(price)));
  const lines = hasStylePrice(spu) ? spu.colorSizeDetails.map(withPrice(spu.price!)) : spu.colorSizeDetails;
  return changeLine({ ...own, colorSizeDetails: lines }, place, withPrice(price));
}

export interface SplitLine {
  colorName: string;
  colorId: string;
  sizeName: string;
  sizeId: string;
  num: string;
}

/** Puts own colours and sizes in the place of a line. Their quantities add up to its own. */
export function splitLine(spu: ScanSpu, index: number, lines: readonly SplitLine[]): ScanSpu {
  if (!lines.length) return spu;
  return changeLine(spu, { index }, (line) => ({
    ...line,
    checked: true,
    colorSizeEdited: true,
    showColorSizeEdit: true,
    colorSizeDetails: lines.map(({ colorName, colorId, sizeName, sizeId, num }) => ({
      capability: '',
      color: colorName,
      colorId,
      size: sizeName,
      sizeId,
      num,
      price: line.price ? priceText(line.price) : '0',
      total: lineTotal(line.price, num),
      checked: true,
      showColorSizeEdit: false,
      colorSizeEdited: false,
    })),
  }));
}

/** The mean price of a piece, with exchanged pieces counted on both sides. */
export function meanPrice(lines: readonly ScanSku[], digits: number): string {
  const [first, ...others] = lines;
  if (others.every(({ price }) => numberOf(price) === numberOf(first?.price))) {
    return toText(numberOf(first?.price));
  }
  const pieces = lines.map(({ num, price }) => ({ price, num: Math.abs(numberOf(num)) }));
  const sum = plus(0, ...pieces.map(({ price, num }) => times(numberOf(price), num)));
  return priceText(round(divide(sum, sumField(pieces, 'num') || 1), digits));
}

/** The price that sale prices follow: that of the style, or the one that all checked lines have. */
export function commonPrice(spu: ScanSpu): number | undefined {
  if (spu.normalColorSize || hasStylePrice(spu)) return numberOf(spu.price);
  const [first, ...others] = checkedLines(spu).map(({ price }) => numberOf(price));
  return others.every((price) => price === first) ? first : undefined;
}

export interface LineRow extends LinePlace {
  ownIndex: number;
  line: ScanSku;
}

/** The rows of the line table: a split line is followed by its own lines. */
export const lineRows = ({ colorSizeDetails }: Pick<ScanSpu, 'colorSizeDetails'>): LineRow[] =>
  colorSizeDetails.flatMap((line, index) => [
    { index, ownIndex: -1, line },
    ...ownLinesOf(line).map((own, ownIndex) => ({ index, ownIndex, line: own })),
  ]);

/** What is saved of a style; undefined if none of its lines is checked. `priceDigits` are the decimals of prices. */
export function savedSpu(
  spu: ScanSpu,
  uniform: { color: string; size: string },
  priceDigits: number,
): object | undefined {
  const { _originalData, typedSalePrices: _, ...fields } = spu;
  const lines = pricedLines(spu, checkedLines(spu));
  if (!lines.length) return undefined;
  if (!spu.normalColorSize) return { ...fields, colorSizeDetails: lines };
  // Returned pieces have a line of their own: an exchange has no quantity in all.
  const returned = lines.filter(({ num }) => numberOf(num) < 0);
  const taken = lines.filter((line) => !returned.includes(line));
  const colorSizeDetails = [taken, returned].flatMap((pieces) =>
    pieces.length
      ? {
          ...uniform,
          colorId: '',
          sizeId: '',
          num: toText(sumField(pieces, 'num')),
          price: meanPrice(pieces, priceDigits),
          total: toText(sumField(pieces, 'total')),
          providerSku: pieces.flatMap((line) => line.providerSku ?? []).join(),
        }
      : [],
  );
  return { ...fields, colorSizeDetails };
}
