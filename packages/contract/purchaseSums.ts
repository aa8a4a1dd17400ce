import {
  byInterface,
  type DateFilter,
  type Details,
  type ListParams,
  type ListResult,
  viaGet,
} from './operation';
import type { Id } from './session';

export interface PurchaseSumFilter extends DateFilter {
  styleid: Id;
  stylename: string;
  /** The provider of the bill. */
  maindwid: Id;
  shopid: Id;
  classid: Id;
  brandid: Id;
  season: Id;
  /** The search text: a part of the group's name. */
  name: string;
}

/** Goods taken in and returned, both positive. `num` is net of returns, and `askcountnum` counts the bills. */
export type PurchaseFigures = Record<'num' | 'asknum' | 'diffnum' | 'askcountnum' | 'total', string>;

/** The purchases of a provider, a class or a brand. */
export type PurchaseGroupRow = PurchaseFigures & Record<'id' | 'name', string>;

/** The purchases of one style in one colour and size. */
export type PurchaseSkuRow = PurchaseFigures &
  Record<
    | 'styleid'
    | 'mat_code'
    | 'mat_name'
    | 'dw_name'
    | 'mat_class'
    | 'mat_brand'
    | 'mat_season'
    | 'marketdate'
    | 'mat_color'
    | 'mat_size'
    | 'styleUnitName'
    | 'fileid'
    | 'fileidSigned',
    string
  >;

/** Goods returned to a provider, as positive figures. */
export interface ProviderReturnRow extends Record<'id' | 'name' | 'backnum' | 'backsum', string> {
  /** Assumed field. The number of returns. */
  backcount?: string;
}

/** Ordered, received, still to come and terminated pieces. */
export type PurchaseOrderFigures = Record<'num' | 'recvnum' | 'restnum' | 'cancelnum' | 'total', string>;

/** The purchase orders of a style, a provider or a shop. Only a style has a code and pictures. */
export type PurchaseOrderGroupRow = PurchaseOrderFigures &
  Record<'id' | 'name', string> &
  Partial<Record<'code' | 'fileid' | 'fileidSigned' | 'styleUnitName', string>>;

/** One line of a purchase order. */
export type PurchaseOrderedRow = PurchaseOrderFigures &
  Record<
    | 'id'
    | 'billno'
    | 'prodate'
    | 'providername'
    | 'shopname'
    | 'mat_code'
    | 'mat_name'
    | 'mat_color'
    | 'mat_size'
    | 'fileid'
    | 'fileidSigned'
    | 'styleUnitName',
    string
  >;

export interface PurchaseOrderSumFilter extends DateFilter {
  styleid: Id;
  dwid: Id;
  shopid: Id;
  classid: Id;
  season: Id;
  name: string;
}

const purchases = <Row>(id: string, ...details: Details<ListResult<Row, Partial<PurchaseFigures>>>) =>
  byInterface<ListParams<PurchaseSumFilter>, ListResult<Row, Partial<PurchaseFigures>>>(id, ...details);

const orders = <Row>(id: string, ...details: Details<ListResult<Row, Partial<PurchaseOrderFigures>>>) =>
  viaGet(
    byInterface<ListParams<PurchaseOrderSumFilter>, ListResult<Row, Partial<PurchaseOrderFigures>>>(
      id,
      ...details,
    ),
  );

/** The export templates of purchases. */
export const PurchaseSumTarget = {
  byCode: '22921',
  lines: '22302',
  linesWithSizeColumns: '22309',
} as const;

export const purchaseSumOps = {
  byProvider: purchases<PurchaseGroupRow>('ql-2253'),
  returnsByProvider: byInterface<ListParams<PurchaseSumFilter>, ListResult<ProviderReturnRow>>('ql-2254'),
  byCode: purchases<PurchaseSkuRow>('ql-22921'),
  byClass: purchases<PurchaseGroupRow>('ql-2250'),
  byBrand: purchases<PurchaseGroupRow>('ql-22922'),

  ordersByStyle: orders<PurchaseOrderGroupRow>('ql-22311'),
  ordersByProvider: orders<PurchaseOrderGroupRow>('ql-22312'),
  ordersByShop: orders<PurchaseOrderGroupRow>('ql-22313'),
  orderDetail: orders<PurchaseOrderedRow>('ql-22314'),
};
