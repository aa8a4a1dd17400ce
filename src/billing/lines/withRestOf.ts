/*
 * Carries the delivered part of each former line over to the line that takes its place,
 * calculating in pieces because the two may have different units.
 */
import { decimalMath } from '@client/base/math/decimalMath';
import { groupBy } from '@client/base/util/groupBy';
import { sameId } from '@client/base/util/sameId';
import { baseQuantity, unitFactor } from '../money/lineAmount';
import { type BillLine, getSKUKey, isOwedLine } from './billLine';
import { restAfter, withFullRest } from './restQuantity';
import { inBaseUnit } from './units';

const keyOf = (line: BillLine) => `${getSKUKey(line)}_${isOwedLine(line) ? line.billid : ''}`;

/** Lines that replace the `former` lines of a style, with what is still to deliver: the delivered part of each stays. */
export function withRestOf(lines: readonly BillLine[], former: readonly BillLine[]): BillLine[] {
  const unused = groupBy(former, keyOf);
  return lines.map((line) => {
    const candidates = unused.get(keyOf(line)) ?? [];
    const same = candidates.findIndex(({ pk }) => sameId(pk, line.pk));
    // Without a match `same` is -1, which `splice` would read as the last candidate, so the first
    // is taken. Removing it keeps a second line of the SKU from using the same delivery again.
    const [before] = candidates.splice(Math.max(0, same), 1);
    if (!before) return withFullRest(line);
    if (before.restNum === undefined) return line;
    // With 10 ordered and 4 open before, 12 now leave 12 - 10 + 4 = 6 open.
    const rest = restAfter(inBaseUnit(before), baseQuantity(line));
    return { ...line, restNum: decimalMath.divide(rest, unitFactor(line)) };
  });
}
