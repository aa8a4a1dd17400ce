import type { Id } from '@client/contract/session';
import type { BillLine, SkuIds } from './billLine';

/** The ids of a SKU as most operations name them. The lines of bills have "mat_propdres_" before each name. */
export interface PlainIds {
  styleid: Id;
  colorid: Id;
  sizeid: Id;
}

/** A line of a notice, a requisition, a stock take or a warehouse bill. Each names the style's texts in its own way. */
export interface PlainLine extends PlainIds, Pick<BillLine, 'num' | 'rem'> {
  show_colorid?: string;
  show_sizeid?: string;
  fileid?: string;
  fileidSigned?: string;
}

/** The line of a loaded bill with the names that all other bills use. Its own fields stay on it. */
export const fromPlainLine = <Line extends PlainLine>(
  line: Line,
  style: { code?: string; name?: string },
): Line & BillLine => ({
  ...line,
  mat_propdres_styleid: line.styleid,
  mat_propdres_colorid: line.colorid,
  mat_propdres_sizeid: line.sizeid,
  show_mat_propdres_styleid: style.code,
  mat_propdres_style_name: style.name,
  show_mat_propdres_colorid: line.show_colorid,
  show_mat_propdres_sizeid: line.show_sizeid,
  mat_propdres_style_fileid: line.fileid,
  mat_propdres_style_fileidSigned: line.fileidSigned,
});

interface NamedLine extends PlainLine {
  stylecode?: string;
  stylename?: string;
}

/** Likewise for a line that may already have the names of bills. Those that it has stay. */
export const withBillNames = <Line extends NamedLine>(line: Line): Line & BillLine => ({
  ...fromPlainLine(line, { code: line.stylecode, name: line.stylename }),
  ...line,
});

export const plainIdsOf = (line: SkuIds): PlainIds => ({
  styleid: line.mat_propdres_styleid,
  colorid: line.mat_propdres_colorid,
  sizeid: line.mat_propdres_sizeid,
});
