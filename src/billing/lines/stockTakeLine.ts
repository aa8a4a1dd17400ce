import type { StockTakeLine, StockTakeLineBody } from '@client/contract/inventory';
import type { BillLine } from './billLine';
import { tagsOf } from './lineCodes';
import { fromPlainLine, plainIdsOf } from './plainLine';

/** A line of a saved stock take, with the field names that all other bills use. */
export function fromStockTakeLine({ unit, ...line }: StockTakeLine): BillLine {
  const [name, ...code] = (line.show_styleid ?? '').split(',');
  return { ...fromPlainLine(line, { name, code: code.join(',') }), mat_propdres_style_unit: unit };
}

/** A line as the save of a stock take sends it: without prices. */
export const toStockTakeLine = (line: BillLine): StockTakeLineBody => ({
  num: line.num,
  unitId: line.unitId,
  unitName: line.unitName,
  conversionNum: line.conversionNum,
  ...plainIdsOf(line),
  fileid: line.mat_propdres_style_fileid,
  rowid: line.rowid,
  rem: line.rem,
  uniCodes: tagsOf(line).join() || undefined,
});
