import { byApiKey, byInterface, type DateFilter, type ListParams, type ListResult } from './operation';
import type { Id } from './session';

/** A line of a purchase order with goods that have not arrived. */
export interface OrderLineToReceive {
  detId: string;
  billno?: string;
  prodate?: string;
  /** Still to receive. */
  restNum: string;
  /** Changes with the order, and with every receipt of the line. */
  version: string;
}

export interface SkuToReceive {
  styleId: string;
  colorName: string;
  sizeName: string;
  /** Still to receive on all its order lines. */
  restNum: string;
  details: OrderLineToReceive[];
}

/** The goods of one style that one provider has still to deliver. */
export interface StyleToReceive {
  id: string;
  styleCode?: string;
  styleName: string;
  fileid?: string;
  dwId: string;
  /** Missing for users who may not see providers. */
  dwName?: string;
  /** How many styles the provider has still to deliver. */
  dwStyleNum?: string;
  /** Ordered, on the order lines of `skus`. */
  num?: string;
  /** By default the sum of that of its `skus`. */
  restNum?: string;
  prodate?: string;
  /** JSON text of `SkuToReceive[]`. */
  skus?: string;
}

interface ToReceiveFilter extends DateFilter {
  /** Ids joined by ",". */
  invids: string;
  dwids: string;
  /** A text in the style's number or name. */
  styleName: string;
}

/** What is received of one order line. */
export interface MergedReceiptLine {
  detId: string;
  num: number;
  /** That of the loaded order line. The receipt is refused if the order has been changed, or the line received since. */
  version: Id;
}

/** Receives goods of several purchase orders at once. */
export const mergedReceiptOps = {
  list: byInterface<ListParams<ToReceiveFilter>, ListResult<StyleToReceive, { restNum?: string }>>(
    'ql-22405',
  ),
  save: byApiKey<{
    jsonParam: { remark: string; details: MergedReceiptLine[] };
    /** Identifies the submission; see `RESUBMITTED`. */
    hashkey?: string;
  }>('qv-vek-saveMergePurin'),
};
