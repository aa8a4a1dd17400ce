import type { BillLoad } from './bills';
import { byInterface, type ListResult, type RecordResult } from './operation';
import type { Id } from './session';

export interface CurrentStockQuery {
  pagesize: 0;
  curpageno?: 0;
  search_sum?: 0 | 1;
  /** 0: only styles in use. */
  propdresStyleFlag?: 0;
  /** Several styles, joined by ",". */
  propdresStyleids?: string;
  propdresStyleid?: Id;
  /** The user's own shop by default. */
  invid?: Id;
}

export interface CurrentStockRow {
  styleid: string;
  colorid: string;
  propdresColorName: string;
  sizeid: string;
  propdresSizeName: string;
  /** The stock less what is to deliver from it. */
  availStockNum: string;
  /** The names of the storage locations that hold the SKU, joined by ",". */
  locationName: string;
}

export interface StockTakeLine {
  styleid: string;
  /** The style's name and code, joined by ",". */
  show_styleid: string;
  colorid: string;
  show_colorid: string;
  sizeid: string;
  show_sizeid: string;
  fileid: string;
  fileidSigned: string;
  /** The counted quantity. */
  num: string;
}

export interface StockTakeRecord {
  pk: string;
  billno: string;
  invid: string;
  show_invid: string;
  optime: string;
  /** The operator's name. */
  show_deliver: string;
  rem: string;
  totalnum: string;
  details: StockTakeLine[];
}

export const inventoryOps = {
  loadStockTake: byInterface<BillLoad & { invid: Id }, RecordResult<StockTakeRecord>>('qf-stock-take'),
  /** One row per SKU of the styles, also for those without stock. */
  current: byInterface<CurrentStockQuery, ListResult<CurrentStockRow>>('ql-1932'),
};
