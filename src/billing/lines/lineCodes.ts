import { uniCodesOf } from '@/core/scan/uniCodes';
import type { BillLine } from './billLine';

/** The tags and unique codes of a line, from either of its fields. */
export const tagsOf = (line: BillLine): string[] => [
  ...new Set([...uniCodesOf(line, 'uniCodes'), ...uniCodesOf(line)]),
];

/** A copy with all its codes in `uniCodes`, where the server expects them. Loaded codes stay with an edited line. */
export function withCodes(line: BillLine): BillLine {
  const codes = tagsOf(line);
  return codes.length ? { ...line, uniCodes: codes.join(',') } : line;
}
