import { assumed } from './assumed';
import type { BillSaveResult } from './bills';
import {
  byApiKey,
  type DateFilter,
  type PageParams,
  type PageResult,
  type PassedWarning,
  type ServerResult,
} from './operation';
import type { Id } from './session';

/** Which side of a partnership the user's company is on. Travels as `isProvider`. */
export enum Identity {
  /** The partner is one of its providers. */
  CUSTOMER,
  /** The partner is one of its customers. */
  PROVIDER,
}

/** Names a partner by the own customer or provider that stands for it. A request has one of the two ids. */
export interface PartnerKey {
  isProvider: Identity;
  customerId?: Id;
  providerId?: Id;
}

/** A company that works with the user's on the partner network. */
export interface PartnerCompany {
  id: string;
  name: string;
  phone: string;
  /** The own customer or provider that stands for it, or empty. */
  partnerId: string;
  partnerName: string;
}

// Orders and deliveries

/** The lists in which a shop follows its orders at its providers. */
export enum ListType {
  WAITING_DELIVERY = 1,
  WATING_STOCK_IN = 2,
  HAS_STOCK_IN = 3,
}

/** An order or a delivery of a provider. The amount is missing for users who may not see purchase prices. */
export interface PartnerOrderRow {
  pk: string;
  billNo: string;
  /** Empty for users who may not see suppliers. */
  providerName: string;
  prodate: string;
  pureNum: string;
  /** Waiting for the shop's stock-in. */
  preInNum: string;
  puredNum: string;
  unDeliverNum: string;
  pureMoney?: string;
}

export type PartnerOrderSums = Pick<PartnerOrderRow, 'preInNum' | 'puredNum' | 'unDeliverNum'>;

interface PartnerOrderFilter extends DateFilter {
  listType: ListType;
  /** A text in the provider's name. */
  providerName: string;
}

/** A style of one company, as it is shown to the other. */
export interface PartnerStyle {
  styleId: string;
  styleName: string;
  styleCode: string;
  /** The addresses of its pictures. */
  fileId: string[];
}

export interface PartnerOrderLine {
  colorName: string;
  sizeName: string;
  num: string;
  unDeliverNum: string;
  total?: string;
}

export interface PartnerOrderStyle extends PartnerStyle {
  /** The own style that it is linked to. All texts are empty without one. */
  ownStyle: PartnerStyle;
  /** Every colour and size of the bill stands for an own one. */
  isLinked: boolean;
  details: PartnerOrderLine[];
}

/** An other charge of a partner's bill. The total is below 0 when it is taken off. */
export interface PartnerCharge {
  name: string;
  total: string;
}

export interface PartnerOrderDetail extends PartnerOrderRow {
  providerId: string;
  shopName: string;
  remark: string;
  /** Missing for users who may not see purchase prices. */
  charges?: PartnerCharge[];
  styles: PartnerOrderStyle[];
}

interface PartnerOrderId {
  id: Id;
  billNo?: string;
}

// Linked goods

/** A style of the partner, and the own style that it is linked to. Without one, the own fields are empty. */
export interface PartnerGoodsRow {
  partnerStyleId: string;
  partnerStyleName: string;
  partnerStyleCode: string;
  partnerStyleFileId: string[];
  styleId: string;
  styleName: string;
  styleCode: string;
  styleFileId: string[];
  bindRelId: string;
}

interface PartnerGoodsFilter extends PartnerKey {
  onlyNoBind: 0 | 1;
  /** A text in the number or the name of the partner's style. */
  codeOrName: string;
  nodecode: 1;
}

type PartnerGoodsQuery = PageParams & Partial<PartnerGoodsFilter>;

export interface PartnerSkuName {
  partnerSkuId: string;
  partnerSkuColorName: string;
  partnerSkuSizeName: string;
}

/** An own colour and size. */
export interface OwnSku {
  skuColorId: string;
  skuColorName: string;
  skuSizeId: string;
  skuSizeName: string;
}

/** A colour and size of the partner's style, and the own one that stands for it, if there is one. */
export type PartnerSku = PartnerSkuName & Partial<OwnSku>;

export interface GoodsBinding extends PartnerKey {
  partnerStyleId: Id;
  styleId: Id;
  /** A colour and size that is left out has no own one afterwards. */
  skuList: (Pick<PartnerSkuName, 'partnerSkuId'> & Pick<OwnSku, 'skuColorId' | 'skuSizeId'>)[];
}

// Statistics

/** One of the user's own styles. Figures that the user may not see are missing. */
export interface PartnerStatisticsRow {
  id: string;
  code: string;
  name: string;
  fileid: string;
  invNum: string;
  availableNum: string;
  /** Ordered by customers on the partner network in the period. */
  salesNum: string;
  /** All that was sold so far. */
  accSalesNum: string;
}

interface PartnerStatisticsFilter extends DateFilter {
  brandid: Id;
  /** A customer. */
  dwid: Id;
  classid: Id;
  season: Id;
  /** A text in the style's number or name. */
  codeOrName: string;
}

export const partnerOps = {
  /** Companies without an own customer or provider are listed, too. */
  companies: byApiKey<PageParams<{ isProvider: Identity; name: string }>, PageResult<PartnerCompany>>(
    assumed('qv-partner-findCompanies'),
  ),
  /** Makes an own customer or provider stand for the company. */
  bindCompany: byApiKey<PartnerKey & { companyId: Id }>(assumed('qv-partner-bindCompany')),

  orders: byApiKey<
    PageParams & Partial<PartnerOrderFilter>,
    ServerResult<{ rows?: PartnerOrderRow[] }> & { count?: number; total?: string; sum?: PartnerOrderSums }
  >(assumed('qv-partner-findOrders')),
  order: byApiKey<PartnerOrderId, ServerResult<PartnerOrderDetail>>(assumed('qv-partner-getOrder')),
  delivery: byApiKey<PartnerOrderId, ServerResult<PartnerOrderDetail>>(assumed('qv-partner-getDelivery')),
  /** Makes a purchase bill of the delivery. Refused for goods without a link, and for a second time. */
  stockIn: byApiKey<PartnerOrderId & PassedWarning, BillSaveResult>(assumed('qv-partner-stockIn')),

  goods: byApiKey<PartnerGoodsQuery, PageResult<PartnerGoodsRow>>(assumed('qv-partner-findGoods')),
  skus: byApiKey<PartnerKey & { styleId: Id }, ServerResult<{ rows?: PartnerSku[] }>>(
    assumed('qv-partner-findSkus'),
  ),
  /** The colours and sizes of an own style that have the names of the partner's. */
  suggestedSkus: byApiKey<
    { styleId: Id; skuList: PartnerSkuName[] },
    ServerResult<{ rows?: (Pick<PartnerSkuName, 'partnerSkuId'> & OwnSku)[] }>
  >(assumed('qv-partner-suggestSkus')),
  bindGoods: byApiKey<GoodsBinding>(assumed('qv-partner-bindGoods')),
  unbindGoods: byApiKey<PartnerKey & { bindRelId: Id }>(assumed('qv-partner-unbindGoods')),
  /** `customerSpuIds` is a list as JSON text. */
  addGoods: byApiKey<PartnerKey & { customerSpuIds: string }>(assumed('qv-partner-addGoods')),
  /** Unlinked goods of the partner, and the own goods with the same number. */
  suggestedGoods: byApiKey<PartnerGoodsQuery, PageResult<PartnerGoodsRow>>(
    assumed('qv-partner-suggestGoods'),
  ),
  /** Links the suggested goods that a search for `codeOrName` finds. Without it, all of them. */
  confirmSuggestions: byApiKey<PartnerKey & { codeOrName?: string }>(
    assumed('qv-partner-confirmSuggestions'),
  ),
  statistics: byApiKey<PageParams & Partial<PartnerStatisticsFilter>, PageResult<PartnerStatisticsRow>>(
    assumed('qv-partner-findStatistics'),
  ),
};
