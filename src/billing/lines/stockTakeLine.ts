import type { StockTakeLine } from '@client/contract/inventory';
import type { BillLine } from './billLine';

/** A line of a saved stock take, with the field names that all other bills use. */
export function fromStockTakeLine(line: StockTakeLine): BillLine {
  const [name, ...code] = line.show_styleid.split(',');
  return {
    ...line,
    mat_propdres_styleid: line.styleid,
    mat_propdres_colorid: line.colorid,
    mat_propdres_sizeid: line.sizeid,
    mat_propdres_style_name: name,
    show_mat_propdres_styleid: code.join(','),
    show_mat_propdres_colorid: line.show_colorid,
    show_mat_propdres_sizeid: line.show_sizeid,
    mat_propdres_style_fileid: line.fileid,
    mat_propdres_style_fileidSigned: line.fileidSigned,
  };
}
