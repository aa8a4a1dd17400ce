import type { BillLineBody, BillLineRecord, PlainLineBody, PlainLineRecord } from '@client/contract/bills';

/** For the operations that name the goods of a line "styleid", "colorid" and "sizeid". */
export const plainLine = ({
  mat_propdres_styleid: styleid,
  show_mat_propdres_styleid: stylecode,
  mat_propdres_style_name: stylename,
  mat_propdres_style_fileid: fileid,
  mat_propdres_style_fileidSigned: fileidSigned,
  mat_propdres_style_unit: _unit,
  mat_propdres_colorid: colorid,
  show_mat_propdres_colorid: show_colorid,
  mat_propdres_sizeid: sizeid,
  show_mat_propdres_sizeid: show_sizeid,
  ...line
}: BillLineRecord): PlainLineRecord => ({
  ...line,
  styleid,
  stylecode,
  stylename,
  fileid,
  fileidSigned,
  colorid,
  show_colorid,
  sizeid,
  show_sizeid,
});

/** Only the plain ids of such a line count. */
export const withLineIds = (line: PlainLineBody): BillLineBody => ({
  ...line,
  mat_propdres_styleid: line.styleid,
  mat_propdres_colorid: line.colorid,
  mat_propdres_sizeid: line.sizeid,
});
