import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import {
  type CountedLine,
  countOnto,
  type SharedTags,
  shareOutTags,
} from '@client/vek-component/counting/countOnto';
import { joinUniCodes, truncateUniCodes } from '@client/vek-component/counting/uniCodeUtil';
import { uniCodesOf } from '@/core/scan/uniCodes';
import { type Amount, type BillLine, getSKUKey, type SkuIds } from '../lines/billLine';
import { tagsOf } from '../lines/lineCodes';

/** The quantity that a form counts on its lines, and the one that it is counted against. */
export interface CountFields {
  counted: 'recvnum' | '__checkNum' | 'num';
  planned: 'num' | 'actualNum' | 'originNum';
}

/** The tags of one SKU, as the sheet of the RFID reader returns them. */
export interface ReadLine extends SkuIds {
  num: Amount;
  bindRfidList?: readonly string[];
}

export const asCounted = (line: BillLine, { counted, planned }: CountFields): CountedLine => ({
  key: getSKUKey(line),
  planned: numberOf(line[planned]),
  counted: numberOf(line[counted]),
});

/**
 * The codes of the pieces that were counted. Where the line's quantity is what is counted, they are its own codes.
 * Otherwise its own are those that it was loaded with, also of pieces that are still to come.
 */
export const countedCodes = (line: BillLine, { counted }: CountFields): string[] =>
  truncateUniCodes(counted === 'num' ? tagsOf(line) : uniCodesOf(line, 'countedCodes'), line[counted]);

/** The line with another count. Codes beyond the count are dropped. */
export function withCount(
  line: BillLine,
  fields: CountFields,
  count: number,
  codes: readonly string[] = countedCodes(line, fields),
): BillLine {
  const kept = joinUniCodes(truncateUniCodes(codes, count));
  const ownCodes =
    fields.counted === 'num' ? { uniCodes: kept, _fromUniCode: undefined } : { countedCodes: kept };
  return { ...line, [fields.counted]: count, ...ownCodes };
}

/** The fields of a bill that is made from an order. */
export const ORDERED: CountFields = { counted: 'num', planned: 'originNum' };

export interface PieceOptions {
  /** The quantity may pass the ordered one. */
  allowExcess?: boolean;
  /** A scan counts one hand. */
  byGroup?: boolean;
}

export type PieceResult =
  | { outcome: 'counted'; line: BillLine; change: Pick<BillLine, 'num' | 'recvnum' | 'groupnum'> }
  | { outcome: 'full' | 'absent' };

/** Counts a scanned piece, or hand, on a bill that is made from an order. */
export function countOrdered(
  lines: readonly BillLine[],
  scanned: SkuIds & Pick<BillLine, 'numberOfGroup'>,
  { allowExcess, byGroup }: PieceOptions = {},
): PieceResult {
  const counted = lines.map((line) => asCounted(line, ORDERED));
  const result = countOnto(counted, getSKUKey(scanned), allowExcess);
  if (result.outcome !== 'counted') return result;
  const line = lines[result.index]!;
  const groupnum = numberOf(line.groupnum) + result.step;
  const num = byGroup
    ? decimalMath.times(groupnum, numberOf(scanned.numberOfGroup) || 1)
    : decimalMath.plus(numberOf(line.num), result.step);
  return { outcome: 'counted', line, change: { num, recvnum: num, ...(byGroup && { groupnum }) } };
}

/** Shares RFID reads out over the lines: see `shareOutTags`. Both results are in the order of `lines`. */
export function countReads<Read extends ReadLine>(
  lines: readonly BillLine[],
  reads: readonly Read[],
  fields: CountFields,
  isWholeBill = false,
): { lines: BillLine[]; misfits: { read: Read; surplusOn?: BillLine }[] } {
  const shared: SharedTags<{ key: string; num: number; read: Read }> = shareOutTags(
    lines.map((line) => asCounted(line, fields)),
    reads.map((read) => ({ key: getSKUKey(read), num: numberOf(read.num), codes: read.bindRfidList, read })),
    isWholeBill,
  );
  return {
    lines: lines.map((line, index) => {
      const count = shared.counts[index];
      return count ? withCount(line, fields, count.counted, count.codes) : line;
    }),
    misfits: shared.misfits.map(({ read, surplusOn }) => ({
      read: read.read,
      ...(surplusOn !== undefined && { surplusOn: lines[surplusOn] }),
    })),
  };
}
