import type { BillLineFilter } from './bills';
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

/** The filters that the lists of bill lines have, too. */
export interface SaleReturnFilter
  extends DateFilter,
    Pick<
      BillLineFilter,
      'shopid' | 'deliver' | 'dwid' | 'styleid' | 'styledwid' | 'styleclassid' | 'season'
    > {
  brandid: string;
  /** The search text: a part of the row's name or of the style's code. */
  name: string;
}

/** Goods sold and returned, both positive. The amounts are absent for a user who may not see them. */
export interface SaleReturnFigures {
  saleNum: string;
  saleSum?: string;
  backNum: string;
  backSum?: string;
  /** The returned share of the pieces, such as "12.5%". Empty when nothing was sold. */
  backRate: string;
  /** The returned share of the amount, such as "12.5%". */
  backRate2?: string;
}

/** `id` and `name` are those of the shop, style, customer or staff member. */
export interface SaleReturnRow extends SaleReturnFigures {
  id: string;
  name: string;
}

export interface ShopReturnRow extends SaleReturnRow {
  shopId: string;
}

export interface StyleReturnRow extends SaleReturnRow {
  code: string;
  fileid: string;
  fileidSigned: string;
  styleUnitName: string;
}

const returnList = <Row>(id: string) =>
  byInterface<ListParams<SaleReturnFilter>, ListResult<Row, Partial<SaleReturnFigures>>>(id);

/** The export templates of the return lists. */
export const SaleReturnTarget = {
  byShop: '22941',
  byStyle: '22942',
  byCustomer: '22943',
  byStaff: '22944',
} as const;

export const saleSumOps = {
  returnsByShop: returnList<ShopReturnRow>('ql-sale-return-by-shop'),
  returnsByStyle: returnList<StyleReturnRow>('ql-sale-return-by-style'),
  returnsByCustomer: returnList<SaleReturnRow>('ql-sale-return-by-customer'),
  returnsByStaff: returnList<SaleReturnRow>('ql-sale-return-by-staff'),
  /** Sales by style, colour and size. */
  byStyleCode: byInterface<ListParams<StyleCodeSalesFilter>, ListResult<StyleCodeSalesRow>>(
    'ql-sale-sum-by-style-code',
  ),
  /** One style's sales by colour and size. */
  byColorAndSize: byInterface<ListParams<StyleSalesFilter>, ListResult<StyleSalesRow>>(
    'ql-sale-analysis-by-style',
  ),
};
