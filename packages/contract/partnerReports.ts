import { byInterface, type DateFilter, type Details, type ListParams, type ListResult } from './operation';
import type { Id } from './session';

/** What customers on the partner network have sold of the user's goods. */
export interface PartnerSales {
  /** Taken by buyers. */
  takenNum: string;
  /** Returned by buyers, as a positive figure. */
  backNum: string;
  /** Taken less returned. */
  salesNum: string;
}

/** What they still hold. */
export interface PartnerStock {
  invNum: string;
}

interface CustomerHead {
  /** The own customer. */
  id: string;
  dwname: string;
}

interface StyleHead {
  id: string;
  stylecode: string;
  stylename: string;
  fileid: string;
}

interface SkuHead {
  id: string;
  colorname: string;
  sizename: string;
}

export type CustomerSaleRow = CustomerHead & PartnerSales;
export type CustomerStockRow = CustomerHead & PartnerStock;
export type StyleSaleRow = StyleHead & PartnerSales;
export type StyleStockRow = StyleHead & PartnerStock;
export type SkuSaleRow = SkuHead & PartnerSales;
export type SkuStockRow = SkuHead & PartnerStock;

interface CustomerFilter {
  /** The own customer. */
  dwid: Id;
  /** A text in its name. */
  dwname: string;
}

interface StyleFilter {
  upstyleid: Id;
  classid: Id;
  brandid: Id;
  /** A text in the style's number or name. */
  stylecodename: string;
}

type CustomersOf = CustomerFilter & { styleid: Id };
type StylesOf = StyleFilter & { dwid: Id };

const list = <Filter extends object, Row>(id: string, ...details: Details<ListResult<Row>>) =>
  byInterface<ListParams<Filter>, ListResult<Row>>(id, ...details);

/** A detail has its summary's id followed by "01". Stock has no period. */
export const partnerReportOps = {
  customerSales: list<CustomerFilter & DateFilter, CustomerSaleRow>('ql-2527'),
  customerSaleDetail: list<StylesOf & DateFilter, StyleSaleRow>('ql-252701'),
  customerStock: list<CustomerFilter, CustomerStockRow>('ql-2528'),
  customerStockDetail: list<StylesOf, StyleStockRow>('ql-252801'),
  styleSales: list<StyleFilter & DateFilter, StyleSaleRow>('ql-2529'),
  styleSaleDetail: list<CustomersOf & DateFilter, CustomerSaleRow>('ql-252901'),
  styleStock: list<StyleFilter, StyleStockRow>('ql-2530'),
  styleStockDetail: list<CustomersOf, CustomerStockRow>('ql-253001'),
  skuStock: list<CustomersOf, SkuStockRow>('ql-2534'),
  skuSales: list<CustomersOf & DateFilter, SkuSaleRow>('ql-2535'),
};

/** The export templates of the four lists. */
export const PartnerReportTarget = {
  customerSales: '2527',
  customerStock: '2528',
  styleSales: '2529',
  styleStock: '2530',
} as const;
