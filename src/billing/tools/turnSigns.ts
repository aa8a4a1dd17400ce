/*
 * Turns the quantities of a bill's lines to one sign and sums each style group's quantity again
 * from its lines. Packs, rest quantity and total follow where a line has them.
 */
import { numberOf } from '@client/base/math/numberOf';
import { sumField } from '@client/base/math/sumField';
import { type BillLine, type StyleGroup } from '../lines/billLine';
import { mapKeeping, mapLines } from '../lines/groups';
import { restAfter } from '../lines/restQuantity';
import { keptAmount } from '../money/lineAmount';

interface SignOptions {
  toPositive: boolean;
  amountDigits: string;
  /** `restNum` follows the quantity. */
  keepRestNum: boolean;
}

function turnLine(line: BillLine, { toPositive, amountDigits, keepRestNum }: SignOptions): BillLine {
  const num = -numberOf(line.num);
  // `num` is the turned quantity: lines that already have the wanted sign, and those with 0, are
  // returned untouched.
  if (toPositive ? num <= 0 : num >= 0) return line;
  const realprice = numberOf(line.realprice) || numberOf(line.price);
  const packs = Math.abs(numberOf(line.groupnum));
  return {
    ...line,
    num,
    ...(packs && { groupnum: Math.sign(num) * packs }),
    ...(keepRestNum && { restNum: restAfter(line, num) }),
    ...(realprice && { total: 0 - keptAmount({ ...line, realprice }, amountDigits) }),
  };
}

/** The groups with all quantities positive, or all negative. */
export const turnSigns = (groups: StyleGroup[], options: SignOptions): StyleGroup[] =>
  mapKeeping(
    mapLines(groups, (line) => turnLine(line, options)),
    (group) => ({ ...group, num: sumField(group.details, 'num') }),
  );
