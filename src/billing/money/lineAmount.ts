import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { numberUtil } from '@client/base/math/numberUtil';
import { type BillLine, type LineUnit } from '../lines/billLine';

type Counted = Partial<Pick<BillLine, 'num' | 'conversionCoefficient'>>;
export type AmountFields = Counted & Pick<BillLine, 'realprice'>;

/** Base units per unit of the line. */
export const unitFactor = (line: LineUnit): number => numberOf(line.conversionCoefficient) || 1;

/** The line's quantity in base units. */
export const baseQuantity = (line: Counted): number =>
  decimalMath.times(numberOf(line.num), unitFactor(line));

/** Real price × quantity × unit factor, not rounded. A missing price or quantity counts 0. */
export const exactLineAmount = (line: AmountFields): number =>
  decimalMath.times(numberOf(line.realprice), numberOf(line.num), unitFactor(line));

/** The `total` of a line. Every edit, merge, count and re-pricing uses this. */
export const lineAmount = (line: AmountFields, digits: number | string): number =>
  numberUtil.toFixed(exactLineAmount(line), Number(digits));
