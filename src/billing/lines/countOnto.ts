import { decimalMath } from '@client/base/math/decimalMath';
import { type BillLine, getSKUKey, numberOf, type SkuIds } from './billLine';

export interface CountOptions {
  /** The quantity may pass `originNum`. */
  allowExcess?: boolean;
  /** A scan counts one hand. */
  byGroup?: boolean;
}

export type CountResult =
  | { outcome: 'counted'; line: BillLine; change: Pick<BillLine, 'num' | 'recvnum' | 'groupnum'> }
  | { outcome: 'full' | 'absent' };

/** A line that still stands at 0 counts in the direction of its bound. */
const directionOf = (line: BillLine) => ((numberOf(line.num) || numberOf(line.originNum)) < 0 ? -1 : 1);

const isFull = (line: BillLine) => (numberOf(line.num) - numberOf(line.originNum)) * directionOf(line) >= 0;

/** Counts one scanned piece, or hand, onto the first line of its SKU that is not yet full. */
export function countOnto(
  lines: readonly BillLine[],
  scanned: SkuIds & Pick<BillLine, 'numberOfGroup'>,
  { allowExcess, byGroup }: CountOptions = {},
): CountResult {
  const key = getSKUKey(scanned);
  const matching = lines.filter((line) => getSKUKey(line) === key);
  const line = matching.find((candidate) => allowExcess || !isFull(candidate));
  if (!line) return { outcome: matching.length ? 'full' : 'absent' };

  const step = directionOf(line);
  const groupnum = numberOf(line.groupnum) + step;
  const num = byGroup
    ? decimalMath.times(groupnum, numberOf(scanned.numberOfGroup) || 1)
    : decimalMath.plus(numberOf(line.num), step);
  return { outcome: 'counted', line, change: { num, recvnum: num, ...(byGroup && { groupnum }) } };
}
