import { numberOf } from '@client/base/math/numberOf';
import { sameId } from '@client/base/util/sameId';
import { type BillLine, type StyleGroup } from './billLine';
import { mapKeeping, mapLines } from './groups';

/** Only the size of the row's first line ends a row: sizes S, M, L, M share one. */
const continuesRow = (first: BillLine, line: BillLine) =>
  sameId(first.mat_propdres_styleid, line.mat_propdres_styleid) &&
  sameId(first.mat_propdres_colorid, line.mat_propdres_colorid) &&
  numberOf(first.price) === numberOf(line.price) &&
  numberOf(first.discount ?? 1) === numberOf(line.discount ?? 1) &&
  numberOf(first.num) * numberOf(line.num) >= 0 &&
  !sameId(first.mat_propdres_sizeid, line.mat_propdres_sizeid);

const hasRow = ({ rowid }: BillLine) => rowid !== undefined && rowid !== '' && Number(rowid) >= 0;

/**
 * Gives each line the `rowid` of its row in the size-header layout, and the charges the row after the last.
 * With `keepRows` (an edited bill) a line that has a row keeps it.
 */
export function numberRows(groups: StyleGroup[], charges: BillLine[], keepRows: boolean) {
  let rowid = -1;
  let first: BillLine | undefined;
  const numbered = mapLines(groups, (line) => {
    if (keepRows && hasRow(line)) {
      rowid = Number(line.rowid);
      first = undefined;
      return line;
    }
    if (!first || !continuesRow(first, line)) {
      rowid += 1;
      first = line;
    }
    return line.rowid === rowid ? line : { ...line, rowid };
  });
  return { groups: numbered, charges: mapKeeping(charges, (line) => ({ ...line, rowid: rowid + 1 })) };
}
