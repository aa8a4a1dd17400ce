import { assumed } from './assumed';
import type { BillLineFilter } from './bills';
import { byInterface, type DateFilter, type Details, type ListParams, type ListResult } from './operation';
import type { Id } from './session';

/** The filters of the sales reports. Some pages send one of them under another name. */
export interface SaleSumFilter extends DateFilter {
  /** Shop ids joined by ","; empty or "0" for all shops. */
  shopid: Id;
  shopids: Id;
  shopId: Id;
  invid: Id;
  /** The customer. */
  dwid: Id;
  dwId: Id;
  clientid: Id;
  /** The staff member who sold the goods. */
  deliver: Id;
  deliverId: Id;
  staffId: Id;
  styleid: Id;
  /** The provider of the style. */
  styledwid: Id;
  providerId: Id;
  styleclassid: Id;
  brandid: Id;
  season: Id;
  marketdate1: string;
  marketdate2: string;
  /** Parts of the names of the customer, the style and the provider. */
  dwname: string;
  stylename: string;
  providerName: string;
}

/** Sales by shop. Returned figures are positive; `totalnum` and `actualmoney` are net of them. */
export type ShopSales = Record<
  'invid' | 'invname' | 'num' | 'totalmoney1' | 'backnum' | 'backmoney' | 'totalnum' | 'actualmoney',
  string
>;

/** Sales by department, and by shop in the departments without sub-departments. Only these have a `shopId`. */
export type DepartmentSales = Record<
  | 'shopId'
  | 'depId'
  | 'depName'
  | 'saleNum'
  | 'saleSum'
  | 'backNum'
  | 'backSum'
  | 'actualSaleNum'
  | 'actualSaleSum',
  string
>;

/** Sales by style. `num` and `mat_money` are net of returns, `invnum` is the stock. */
export type StyleSales = Record<
  | 'styleid'
  | 'mat_code'
  | 'mat_name'
  | 'allfileid'
  | 'mat_fileidSigned'
  | 'salenum'
  | 'backnum'
  | 'num'
  | 'mat_money'
  | 'invnum'
  | 'season'
  /** The provider's name. */
  | 'providerid'
  | 'styleUnitName',
  string
>;

export enum DateGroup {
  year = 1,
  month = 2,
  day = 3,
}

/** Sales by day, month or year. `num` and `mat_money` are net of returns. */
export type DateSales = Record<
  'groupDate' | 'salenum' | 'saleSum' | 'backnum' | 'backSum' | 'num' | 'mat_money',
  string
>;

/** Received money by payment method. `daishou` is what logistics companies collect. */
export type ReceivedByMethod = Record<
  'cash' | 'card' | 'remit' | 'daishou' | 'weixinpay' | 'alipay' | 'mobilepay',
  string
>;

/** Sales by customer. `actualnum` and `totalmoney` are net of returns, `paysum` was paid with the bills. */
export type CustomerSales = ReceivedByMethod &
  Record<'id' | 'dwname' | 'num' | 'backnum' | 'backmoney' | 'actualnum' | 'totalmoney' | 'paysum', string>;

/** Sales by staff member, as those by customer. `invname` is the staff member's shop. */
export type StaffSales = ReceivedByMethod &
  Record<'id' | 'name' | 'invname' | 'backnum' | 'backmoney' | 'actualnum' | 'totalmoney' | 'paysum', string>;

/** Sales by provider of the styles. `totalnum` and `totalmoney` are net of returns. */
export type ProviderSales = Record<
  'styledwid' | 'providername' | 'salenum' | 'backnum' | 'totalnum' | 'totalmoney',
  string
>;

/** The views of the sales details, sent as `charttype`. The last two are those of one style. */
export enum DetailSortItemOptions {
  byStyleCode = 'byStyleCode',
  byProvider = 'byProvider',
  byClass = 'byClass',
  byBrand = 'byBrand',
  byStyleCodeDetail = 'byStyleCodeDetail',
  byCustomerBuy = 'byCustomerBuy',
}

/** The sales of one style, provider, class or brand. Only a style has a code, pictures and a unit. */
export interface SaleDetailRow
  extends Record<
    'id' | 'name' | 'salenum' | 'salesum' | 'backnum' | 'backsum' | 'totalnum' | 'totalsum',
    string
  > {
  code?: string;
  fileid?: string;
  fileidSigned?: string;
  styleUnitName?: string;
}

/** What a customer bought, net of returns. */
export type CustomerPurchase = Record<'clientid' | 'dwname' | 'salenum' | 'styleUnitName', string>;

/** One style's sales by colour and size. `num` and `mat_money` are net of returns, `invnum` is the stock. */
export type StyleSalesRow = Record<
  | 'colorid'
  | 'mat_color'
  | 'mat_size'
  | 'salenum'
  | 'backnum'
  | 'backsum'
  | 'num'
  | 'mat_money'
  | 'invnum'
  | 'styleUnitName',
  string
>;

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
  /** The date of the sales, if the request groups by it. */
  main_optime?: string;
}

interface SellerFilter extends SaleSumFilter {
  /** The search text: a part of the style's code or name. */
  styleName: string;
  /** 1 ranks the styles of each shop. */
  groupByShop: Id;
}

/** A best seller. `num` and `total` are those of the period, `totalSaleNum` is that of all time. */
export type SaleWellRow = Record<
  | 'fileid'
  | 'fileidSigned'
  | 'styleid'
  | 'code'
  | 'name'
  | 'marketdate'
  | 'num'
  | 'styleUnitName'
  | 'total'
  | 'invnum'
  | 'totalSaleNum',
  string
> &
  /** Only of a ranking by shop. */
  Partial<Record<'invid' | 'invname', string>>;

/** A best seller's colour and size. */
export type SaleWellLine = Record<
  'colorId' | 'colorname' | 'sizename' | 'invnum' | 'num' | 'total' | 'totalSaleNum',
  string
>;

/** A style in stock. `days` counts from the last sale, or else from the launch. */
export type SaleSlowRow = Record<
  | 'fileid'
  | 'fileidSigned'
  | 'styleid'
  | 'code'
  | 'name'
  | 'lastprodate'
  | 'days'
  | 'marketdate'
  | 'invnum'
  | 'styleUnitName',
  string
>;

/** What one customer bought of a style. `num` and `mat_money` are net of returns. */
export type CustomerStyleSales = Record<
  | 'dwid'
  | 'dwname'
  | 'styleid'
  | 'code'
  | 'name'
  | 'marketdate'
  | 'salenum'
  | 'backnum'
  | 'num'
  | 'mat_money'
  | 'styleUnitName',
  string
>;

/** What all customers bought of a style. */
export type StyleBuyers = Record<
  | 'id'
  | 'code'
  | 'name'
  | 'marketdate'
  /** The number of customers. */
  | 'customers'
  | 'salenum'
  | 'backnum'
  | 'num'
  | 'mat_money'
  | 'styleUnitName',
  string
>;

/** Sales to customers who had bought before. */
export type RepeatSalesByCustomer = Record<'id' | 'dwname' | 'billcount' | 'num' | 'mat_money', string>;

export type RepeatSalesByStyle = Record<
  | 'styleid'
  | 'mat_code'
  | 'mat_name'
  | 'fileid'
  | 'fileidSigned'
  | 'customers'
  | 'num'
  | 'mat_money'
  | 'styleUnitName',
  string
>;

/** The received money, the sales and the purchases of a day. "actual" figures are net of returns. */
export type DayTakings = { prodate: string } & ReceivedByMethod &
  Record<'num' | 'totalmoney' | 'actualnum' | 'actualsalesmoney' | 'purinnum' | 'purinsum', string>;

/** The filters that the lists of bill lines have, too. */
export interface SaleReturnFilter
  extends DateFilter,
    Pick<
      BillLineFilter,
      'shopid' | 'deliver' | 'dwid' | 'styleid' | 'styledwid' | 'styleclassid' | 'season'
    > {
  brandid: string;
  /** "1": only returned goods. */
  returnFlag: string;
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

const salesList = <Row, Filter extends object = object>(id: string, ...details: Details<ListResult<Row>>) =>
  byInterface<ListParams<SaleSumFilter & Filter>, ListResult<Row>>(id, ...details);

const returnList = <Row>(id: string, ...details: Details<ListResult<Row, Partial<SaleReturnFigures>>>) =>
  byInterface<ListParams<SaleReturnFilter>, ListResult<Row, Partial<SaleReturnFigures>>>(id, ...details);

/** The export templates of the return lists. */
export const SaleReturnTarget = {
  byShop: '22941',
  byStyle: '22942',
  byCustomer: '22943',
  byStaff: '22944',
} as const;

/** The export templates of the sales analysis. */
export const SaleSumTarget = {
  byShop: '14477',
  byDepartment: '144771',
  byStyle: '144580',
  byDate: '1445801',
  byCustomer: '14457',
  byStaff: '14451',
  byProvider: '14425',
  details: '144232',
  colorAndSize: '144581',
  buyers: '14459',
} as const;

/** With these parameters, `byColorAndSize` lists all colours and sizes of a style in their usual order. */
export const orderedSkus = {
  pagesize: 10000,
  search_sum: 1,
  sortField: 'det.style_id,size.parenttypeid,size.sid,det.matid',
} as const;

export const saleSumOps = {
  byShop: salesList<ShopSales, { invname: string }>(assumed('ql-sale-sum-by-shop')),
  /** Those directly below the department `parentDepId`. */
  byDepartment: salesList<DepartmentSales, { depName: string; parentDepId: Id }>(
    assumed('ql-sale-sum-by-department'),
  ),
  byStyle: salesList<StyleSales>(assumed('ql-sale-sum-by-style')),
  byDate: salesList<DateSales, { groupType: DateGroup }>(assumed('ql-sale-sum-by-date')),
  byCustomer: salesList<CustomerSales, { dwxxname: string }>(assumed('ql-sale-sum-by-customer')),
  byStaff: salesList<StaffSales, { staffname: string }>(assumed('ql-sale-sum-by-staff')),
  byProvider: salesList<ProviderSales, { dwxxname: string }>(assumed('ql-sale-sum-by-provider')),

  details: salesList<SaleDetailRow, { charttype: DetailSortItemOptions }>(
    assumed('ql-sale-analysis-details'),
  ),
  buyers: salesList<CustomerPurchase, { charttype: DetailSortItemOptions }>(
    assumed('ql-sale-analysis-buyers'),
  ),
  /** One style's sales by colour and size. Without a `charttype` they are those of all shops. */
  byColorAndSize: salesList<StyleSalesRow, { charttype: DetailSortItemOptions }>(
    assumed('ql-sale-analysis-by-style'),
  ),
  /** Sales by style, colour and size, and also by date if `groupByDate` is 1. */
  byStyleCode: salesList<StyleCodeSalesRow, { groupByDate: 1 }>(assumed('ql-sale-sum-by-style-code')),

  bestSellers: byInterface<ListParams<SellerFilter>, ListResult<SaleWellRow>>(assumed('ql-best-sellers')),
  /** The colours and sizes of a best seller. */
  bestSellerLines: byInterface<
    ListParams<SellerFilter & { fileid: string; sortByColorSize: 1 }> & {
      pageoffset: number;
      pagerows: number;
    },
    ListResult<SaleWellLine>
  >(assumed('ql-best-seller-lines')),
  slowSellers: byInterface<ListParams<SellerFilter>, ListResult<SaleSlowRow>>(assumed('ql-slow-sellers')),

  /** Sales by customer and style, and by style. */
  marketByCustomer: salesList<CustomerStyleSales, { dwxxname: string }>(
    assumed('ql-sale-market-by-customer'),
  ),
  marketByStyle: salesList<StyleBuyers, { stylename: string }>(assumed('ql-sale-market-by-style')),

  repeatByCustomer: salesList<RepeatSalesByCustomer, { dwxxname: string }>(
    assumed('ql-sale-repeat-by-customer'),
  ),
  repeatByStyle: salesList<RepeatSalesByStyle, { stylename: string }>(assumed('ql-sale-repeat-by-style')),

  /** Grouped by day with `groupByType` "1", which is sent beside and inside `jsonparam`. */
  takings: byInterface<ListParams<DateFilter & { shopid: string; groupByType: '1' }>, ListResult<DayTakings>>(
    assumed('ql-sale-common-sum'),
  ),

  returnsByShop: returnList<ShopReturnRow>(assumed('ql-sale-return-by-shop')),
  returnsByStyle: returnList<StyleReturnRow>(assumed('ql-sale-return-by-style')),
  returnsByCustomer: returnList<SaleReturnRow>(assumed('ql-sale-return-by-customer')),
  returnsByStaff: returnList<SaleReturnRow>(assumed('ql-sale-return-by-staff')),
};
