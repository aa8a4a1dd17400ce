import { byInterface, type DateFilter, type ListParams, type ListResult } from './operation';

interface StyleSalesFilter extends DateFilter {
  styleid: string;
  dwid: string;
  /** Shop ids joined by ","; empty for all shops. */
  shopid: string;
}

export interface StyleSalesRow {
  colorid: string;
  mat_color: string;
  mat_size: string;
  salenum: string;
  backnum: string;
  /** Sales less returns. */
  num: string;
  mat_money: string;
}

export const saleSumOps = {
  /** One style's sales by colour and size. */
  byColorAndSize: byInterface<ListParams<StyleSalesFilter>, ListResult<StyleSalesRow>>(
    'ql-sale-analysis-by-style',
  ),
};
