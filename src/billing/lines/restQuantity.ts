import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { type Amount, type BillLine } from './billLine';

/** The quantity still to deliver after a line's quantity changed to `num`: the delivered part stays fixed. */
export const restAfter = (line: Pick<BillLine, 'num' | 'restNum'>, num: Amount): number =>
  decimalMath.plus(numberOf(num), -numberOf(line.num), numberOf(line.restNum));

/** A line that enters the bill has everything still to deliver. */
export const withFullRest = <Line extends BillLine>(line: Line): Line => ({
  ...line,
  restNum: numberOf(line.num),
});
