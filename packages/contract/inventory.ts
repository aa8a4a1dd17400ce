import { assumed } from './assumed';
import type { BillBody, BillId, BillLineRow, BillLoad, BillSaveResult, Figure } from './bills';
import {
  byInterface,
  type DateFilter,
  type ListParams,
  type ListResult,
  type RecordResult,
} from './operation';
import type { Id } from './session';

/** The unit that a count was entered in. `num` is always in the base unit. */
interface CountedUnit<Value> {
  unitId?: Value;
  unitName?: string;
  conversionNum?: Value;
}

export interface StockTakeLine extends CountedUnit<string> {
  styleid: string;
  /** The style's name and code, joined by ",". */
  show_styleid: string;
  colorid: string;
  show_colorid: string;
  sizeid: string;
  show_sizeid: string;
  fileid: string;
  fileidSigned: string;
  /** The id of the style's unit. */
  unit: string;
  /** The counted quantity. */
  num: string;
  rowid?: string;
  rem: string;
  /** The codes of the counted pieces, joined by ",". */
  uniCodes?: string;
}

export interface StockTakeRecord {
  pk?: string;
  billno?: string;
  version?: string;
  invid: string;
  show_invid: string;
  optime: string;
  /** The operator's name. */
  show_deliver: string;
  rem: string;
  totalnum: string;
  /** "1": the stock has been brought to this count, which can't change any more. */
  handleflag?: string;
  details: StockTakeLine[];
}

export interface StockTakeLineBody extends CountedUnit<Figure> {
  styleid: Id;
  colorid: Id;
  sizeid: Id;
  fileid?: string;
  /** May be 0. */
  num: Figure;
  rowid?: Figure;
  rem?: string;
  uniCodes?: string;
}

export interface StockTakeBody extends Pick<BillBody, 'action' | 'pk' | 'hashkey' | 'version' | 'totalnum'> {
  invid: Id;
  /**
   * How long the form has been open. If counted goods have moved meanwhile, the service asks whether the quantities are
   * still right. No time, because the clocks of devices differ.
   */
  openSeconds?: Figure;
  /** Questions of the service that the user has answered. */
  skipMsgIds?: string;
  rem?: string;
  details: StockTakeLineBody[];
}

export interface StockTakeRow {
  id: string;
  version: string;
  billno: string;
  prodate: string;
  optime: string;
  invid: string;
  invname: string;
  opid: string;
  opname: string;
  totalnum: string;
  rem: string;
  handleflag: string;
  /** The number of the handling, if there is one. */
  handlebillno: string;
}

export interface StockTakeFilter
  extends DateFilter,
    Pick<StockTakeRow, 'invid' | 'opid' | 'handleflag' | 'rem'> {
  /** A part of the bill number. */
  billno: string;
  styleid: Id;
}

export const inventoryOps = {
  loadStockTake: byInterface<BillLoad & { invid: Id }, RecordResult<StockTakeRecord>>(
    assumed('qf-stock-take'),
  ),
  /** Refused once the count has been handled. */
  saveStockTake: byInterface<{ jsonparam: StockTakeBody }, BillSaveResult>(assumed('sf-stock-take')),
  stockTakes: byInterface<ListParams<StockTakeFilter>, ListResult<StockTakeRow>>(assumed('ql-stock-take')),
};

/** A handling brought the stock to one or several counts. */
export interface CountHandlingRow {
  id: string;
  billno: string;
  /** The day of the counts. */
  prodate: string;
  optime: string;
  invid: string;
  invname: string;
  opname: string;
  /** The numbers of the counts, joined by ",". */
  countbillnos: string;
  /** Pieces found and pieces missing; both are positive. */
  surplusnum: string;
  missingnum: string;
  /** The differences at cost. */
  totalmoney: string;
}

export interface CountHandlingBody {
  /** Counts of one shop and day, joined by ",". */
  billids: string;
  /** The `version` of each, as the user has seen it. See `CHANGED_MEANWHILE`. */
  versions?: string;
  /** 1: goods that no count of the day has go to 0. */
  clearflag: 0 | 1;
}

export const countHandlingOps = {
  save: byInterface<{ jsonparam: CountHandlingBody }, BillSaveResult>(assumed('cs-handle-stock-takes')),
  list: byInterface<ListParams<DateFilter & { billno: string; invid: Id }>, ListResult<CountHandlingRow>>(
    assumed('ql-handled-stock-takes'),
  ),
  /** Takes the differences back. The counts can be handled again. */
  remove: byInterface<BillId>(assumed('cs-cancel-stock-take-handling')),
};

/** The correction of one SKU. `num` is the difference. */
export interface StockAdjustmentRow extends BillLineRow {
  opname: string;
  beforenum: string;
  afternum: string;
}

export interface StockAdjustmentBody {
  hashkey: string;
  styleid: Id;
  invid: Id;
  /** That of the stock which the user saw. Refused if a line has been adjusted or counted since. */
  stockVersion?: Id;
  /** `num` is the difference to the stock that the user saw, `invnum`, so that later sales still count. */
  details: { colorid: Id; sizeid: Id; num: Figure; invnum?: Figure }[];
}

export const stockAdjustmentOps = {
  save: byInterface<{ jsonparam: StockAdjustmentBody }, BillSaveResult>(assumed('sf-stock-adjustment')),
  list: byInterface<
    ListParams<DateFilter & { styleid: Id; shopid: Id; stylename: string }>,
    ListResult<StockAdjustmentRow>
  >(assumed('ql-stock-adjustment')),
};
