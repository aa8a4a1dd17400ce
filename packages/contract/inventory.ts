import { byInterface, type ListResult } from './operation';
import type { Id } from './session';

export interface CurrentStockQuery {
  pagesize: 0;
  search_sum?: 0 | 1;
  /** 0: only styles in use. */
  propdresStyleFlag?: 0;
  /** Joined by ",". */
  propdresStyleids: string;
  invid?: Id;
}

export interface CurrentStockRow {
  styleid: string;
  colorid: string;
  sizeid: string;
  availStockNum: string;
}

export const inventoryOps = {
  /** One row per SKU of the styles, also for those without stock. */
  current: byInterface<CurrentStockQuery, ListResult<CurrentStockRow>>('ql-1932'),
};
