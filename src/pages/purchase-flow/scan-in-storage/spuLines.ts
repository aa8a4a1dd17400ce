import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { sumField } from '@client/base/math/sumField';
import type { ScanSku, ScanSpu } from './ScanSpu';

const { plus, times, round, toText } = decimalMath;

/** A price of 0 is a price. */
const isGiven = (price: string | undefined): price is string => price !== undefined && price !== '';

export const hasStylePrice = ({ price }: Pick<ScanSpu, 'price'>): boolean => isGiven(price);

const ownLinesOf = ({ colorSizeEdited, colorSizeDetails = [] }: ScanSku): readonly ScanSku[] =>
  colorSizeEdited ? colorSizeDetails : [];

/** The lines that are booked: the own ones of a split line in its place. */
export const effectiveLines = ({ colorSizeDetails }: Pick<ScanSpu, 'colorSizeDetails'>): ScanSku[] =>
  colorSizeDetails.flatMap((line) => (ownLinesOf(line).length ? [...ownLinesOf(line)] : [line]));

export const checkedLines = (spu: Pick<ScanSpu, 'colorSizeDetails'>): ScanSku[] =>
  effectiveLines(spu).filter(({ checked }) => checked);

const lineTotal = (price: string | undefined, num: string) =>
  toText(round(times(numberOf(price), numberOf(num)), 2));

/** Quantity and amount of the checked lines, at the style's price if it has one. */
export function recalculateSPUTotal(spu: ScanSpu): ScanSpu {
  const lines = checkedLines(spu);
  const amounts = lines.map(({ num, price }) => lineTotal(hasStylePrice(spu) ? spu.price : price, num));
  return { ...spu, num: toText(sumField(lines, 'num')), total: toText(plus(0, ...amounts)) };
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

/** One price for every line. */
export function setLinePrices(spu: ScanSpu, price: string): ScanSpu {
  const fields = { price: round(numberOf(price), 2).toFixed(2) };
  const change = (line: ScanSku): ScanSku => ({
    ...line,
    ...fields,
    total: lineTotal(fields.price, line.num),
    ...(line.colorSizeDetails && { colorSizeDetails: line.colorSizeDetails.map(change) }),
  });
  return withLines(spu, spu.colorSizeDetails.map(change));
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
      price: line.price ? round(numberOf(line.price), 2).toFixed(2) : '0',
      total: lineTotal(line.price, num),
      checked: true,
      showColorSizeEdit: false,
      colorSizeEdited: false,
    })),
  }));
}

/** The mean price of lines whose prices differ; undefined if they agree. */
export function meanOfDifferingPrices(lines: readonly ScanSku[]): string | undefined {
  const prices = lines.map(({ price }) => numberOf(price));
  if (prices.every((price) => price === prices[0])) return undefined;
  return round(decimalMath.divide(plus(0, ...prices), prices.length), 2).toFixed(2);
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

/** What is saved of a style; undefined if none of its lines is checked. */
export function savedSpu(spu: ScanSpu, uniform: { color: string; size: string }): object | undefined {
  const { _originalData, ...fields } = spu;
  const lines = checkedLines(spu);
  if (!lines.length) return undefined;
  if (spu.normalColorSize) {
    const { num, total } = recalculateSPUTotal(spu);
    const price = hasStylePrice(spu) ? spu.price : lines[0]!.price;
    const providerSku = lines.flatMap((line) => line.providerSku ?? []).join();
    return {
      ...fields,
      colorSizeDetails: [{ ...uniform, colorId: '', sizeId: '', num, price, total, providerSku }],
    };
  }
  const priced = lines.map((line) => {
    const price = hasStylePrice(spu) ? spu.price! : line.price;
    return { ...line, price, total: lineTotal(price, line.num) };
  });
  return { ...fields, colorSizeDetails: priced };
}
