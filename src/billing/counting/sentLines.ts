import { numberOf } from '@client/base/math/numberOf';
import { groupBy } from '@client/base/util/groupBy';
import { joinUniCodes, truncateUniCodes } from '@client/vek-component/counting/uniCodeUtil';
import { type BillLine, getSKUKey } from '../lines/billLine';
import { tagsOf } from '../lines/lineCodes';
import { type CountFields, countedCodes } from './countedLines';

const toSent = (
  { countedCodes: _, ...line }: BillLine,
  { counted }: CountFields,
  codes: readonly string[],
): BillLine => ({
  ...line,
  [counted]: numberOf(line[counted]),
  uniCodes: joinUniCodes(codes),
  _fromUniCode: undefined,
});

/**
 * The lines of a bill that receives or sends what was counted. A complete line has the codes that were counted onto it and,
 * for its other pieces, those that it was loaded with. Of an incomplete line, nobody knows which loaded pieces were
 * counted. `piecesOf` returns how many pieces of a line the save books. Default: the count.
 */
export function receivedLines(
  lines: readonly BillLine[],
  fields: CountFields,
  piecesOf = (line: BillLine) => numberOf(line[fields.counted]),
): BillLine[] {
  const scanned = new Set(lines.flatMap((line) => countedCodes(line, fields)));
  const received = lines.map((line) => {
    const pieces = Math.abs(piecesOf(line));
    const isComplete = pieces >= Math.abs(numberOf(line[fields.planned]));
    const loaded = isComplete ? tagsOf(line).filter((code) => !scanned.has(code)) : [];
    const codes = [...countedCodes(line, fields), ...loaded];
    return { line, pieces, isComplete, codes: truncateUniCodes(codes, pieces), rest: codes.slice(pieces) };
  });
  // A piece may have been counted onto another line of its goods than the one that was loaded with its code.
  for (const sameGoods of groupBy(received, ({ line }) => getSKUKey(line)).values()) {
    const rest = sameGoods.flatMap((each) => each.rest);
    if (!rest.length || !sameGoods.every(({ isComplete }) => isComplete)) continue;
    for (const { codes, pieces } of sameGoods) codes.push(...rest.splice(0, pieces - codes.length));
  }
  return received.map(({ line, codes }) => toSent(line, fields, codes));
}

/** The lines of a saved bill that a check only marks: each keeps its codes, whatever was counted. */
export function checkedLines(lines: readonly BillLine[], fields: CountFields): BillLine[] {
  const loaded = new Set(lines.flatMap(tagsOf));
  return lines.map((line) => {
    const added = countedCodes(line, fields).filter((code) => !loaded.has(code));
    return toSent(line, fields, truncateUniCodes([...tagsOf(line), ...added], line.num));
  });
}
