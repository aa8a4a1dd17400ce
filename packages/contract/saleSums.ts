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

interface StyleCodeSalesFilter extends DateFilter {
  /** The id of the staff member who sold the goods. */
  deliverId: string;
}

export interface StyleCodeSalesRow {
  mat_code: string;
  mat_name: string;
  colorid: string;
  mat_color: string;
  mat_size: string;
  /** Sales less returns. */
  num: string;
  mat_money: string;
  /** The style's pictures, joined by ",". */
  allfileid: string;
}

export const saleSumOps = {
  /** Sales by style, colour and size. */
  byStyleCode: byInterface<ListParams<StyleCodeSalesFilter>, ListResult<StyleCodeSalesRow>>(
    'ql-sale-sum-by-style-code',
  ),
  /** One style's sales by colour and size. */
  byColorAndSize: byInterface<ListParams<StyleSalesFilter>, ListResult<StyleSalesRow>>(
    'ql-sale-analysis-by-style',
  ),
};
