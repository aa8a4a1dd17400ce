import { numberOf } from '@client/base/math/numberOf';
import { joinUniCodes, truncateUniCodes } from '@client/vek-component/counting/uniCodeUtil';
import { uniCodesOf } from '@/core/scan/uniCodes';
import { type Amount, type BillLine, hasUniqueCode } from './billLine';
import { inBaseUnit } from './units';

/** The tags and unique codes of a line, from either of its fields. */
export const tagsOf = (line: BillLine): string[] => [
  ...new Set([...uniCodesOf(line, 'uniCodes'), ...uniCodesOf(line)]),
];

/** A copy with all its codes in `uniCodes`, where the server expects them. Loaded codes stay with an edited line. */
export function withCodes({ countedCodes: _, ...line }: BillLine): BillLine {
  const codes = tagsOf(line);
  return codes.length ? { ...line, uniCodes: codes.join(',') } : line;
}

/** The codes of a line in both of its fields, for saves of which the service may read either. */
export function codeFields(line: BillLine): Pick<BillLine, '_fromUniCode' | 'uniCodes'> {
  const codes = tagsOf(line).join() || undefined;
  return { _fromUniCode: codes, uniCodes: codes };
}

/**
 * A loaded line of which `open` pieces are still to come. If it has more codes than that, nobody knows which of them are
 * left.
 */
export const withOpenCodes = <Line extends BillLine>(line: Line, open: Amount = line.num): Line =>
  tagsOf(line).length > Math.abs(numberOf(open)) ? { ...line, uniCodes: undefined } : line;

/** The line without the codes beyond its quantity. */
export function withoutExcessCodes(line: BillLine): BillLine {
  if (!hasUniqueCode(line)) return line;
  const codes = tagsOf(line);
  const kept = truncateUniCodes(codes, inBaseUnit(line).num);
  if (kept.length === codes.length) return line;
  return { ...line, uniCodes: joinUniCodes(kept), _fromUniCode: joinUniCodes(kept) };
}
