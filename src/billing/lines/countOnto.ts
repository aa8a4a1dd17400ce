import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { type Amount, type BillLine, getSKUKey, type SkuIds } from './billLine';
import { groupBy } from './groups';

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

/** The tags of one SKU that an RFID reader has read. */
export interface TagRead extends SkuIds {
  num: Amount;
  bindRfidList?: readonly string[];
}

export interface SharedTags<Line, Read> {
  /** Copies of all lines, with `recvnum` and `uniCodes` as read. */
  lines: Line[];
  /** Reads of SKUs that the bill lacks, and reads of more pieces than it has. */
  misfits: { read: Read; reason: 'absent' | 'excess' }[];
}

/** Shares each read out over the lines of its SKU, up to their `capacityOf`. The last line takes any excess. */
export function shareOutTags<Line extends BillLine, Read extends TagRead>(
  held: readonly Line[],
  reads: readonly Read[],
  capacityOf = (line: Line) => Math.abs(numberOf(line.num)),
): SharedTags<Line, Read> {
  const lines = held.map((line): Line => ({ ...line, recvnum: 0, uniCodes: undefined }));
  const bySku = groupBy(lines, getSKUKey);
  const misfits: SharedTags<Line, Read>['misfits'] = [];
  for (const read of reads) {
    const matching = bySku.get(getSKUKey(read)) ?? [];
    if (!matching.length) misfits.push({ read, reason: 'absent' });
    const codes = [...(read.bindRfidList ?? [])];
    let remaining = numberOf(read.num);
    for (const line of matching) {
      if (remaining <= 0) break;
      const fits = remaining <= capacityOf(line);
      const takesAll = fits || line === matching.at(-1);
      if (takesAll && !fits) misfits.push({ read, reason: 'excess' });
      const count = takesAll ? remaining : capacityOf(line);
      line.recvnum = count;
      line.uniCodes = codes.splice(0, takesAll ? codes.length : count).join(',');
      remaining = decimalMath.minus(remaining, count);
    }
  }
  return { lines, misfits };
}
