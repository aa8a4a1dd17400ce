import { assumed } from './assumed';
import { byApiKey, type DateFilter, type PageParams, type PageResult } from './operation';
import type { Id } from './session';

/**
 * What was sold, delivered and is still owed. A record has the names of what it is grouped by: a style, a colour and
 * size, a customer or a provider.
 */
export interface OwedRecord {
  styleId: string;
  styleCode: string;
  styleName: string;
  styleFileId: string;
  /** The signed URL of the style's first picture. */
  styleThumbUrl?: string;
  /** The colour and size of the style. */
  matId?: string;
  color: string;
  size: string;
  dwId: string;
  dwName: string;
  /** Negative when the customer owes money. Only on request. */
  dwBalance?: string;
  providerId?: string;
  providerName?: string;
  invNum: string;
  totalNum: string;
  deliverNum: string;
  restNum: string;
  /** Ordered from providers and not received yet. */
  puredNum?: string;
  /** Days since the oldest sale that still owes goods. */
  owingDays?: string;
}

interface ShopFilter {
  /** Both spellings are in use. */
  shopid: Id;
  shopId: Id;
}

export interface OwedAnalysisFilter extends DateFilter, ShopFilter {
  /** Search texts. */
  stylename: string;
  styleName: string;
  dwname: string;
  providerName: string;
  /** "1": only what is still owed. */
  hasRestSumOnly: string;
  /** "1": only goods that are out of stock. */
  onlyOutOfStock: string;
  styleId: Id;
  dwId: Id;
  providerId: Id;
  matId: Id;
  /** 1 asks for `dwBalance`. */
  showDwxxBalance: 1;
}

/** Deliveries at the price that the goods were sold for. */
export interface DeliveredRecord {
  styleId: string;
  styleCode: string;
  styleName: string;
  fileId: string;
  /** The signed URL of the style's first picture. */
  fileUrl: string;
  colorName: string;
  sizeName: string;
  dwId: string;
  dwName: string;
  proDate: string;
  deliverNum: string;
  deliverMoney: string;
}

export interface DeliveredFilter extends DateFilter, ShopFilter {
  /** The dates again; both names are in use. */
  proDateGte: string;
  proDateLte: string;
  /** Search texts. */
  stylename: string;
  dwname: string;
  styleId: Id;
  dwId: Id;
}

const owed = (id: string) => byApiKey<PageParams<OwedAnalysisFilter>, PageResult<OwedRecord>>(id);
const delivered = (id: string) => byApiKey<PageParams<DeliveredFilter>, PageResult<DeliveredRecord>>(id);

export const deliveryAnalysisOps = {
  owedByStyle: owed(assumed('qv-sales-findWaitDeliverSumBySpu')),
  owedByCustomer: owed('qv-sales-findWaitDeliverSumByDwxx'),
  owedByProvider: owed(assumed('qv-sales-findWaitDeliverSumByProvider')),
  owedBySku: owed('qv-sales-findWaitDeliverSumBySku'),
  deliveredByStyle: delivered(assumed('qv-sales-findDeliverSumBySpu')),
  deliveredByCustomer: delivered(assumed('qv-sales-findDeliverSumByDwxx')),
  deliveredBySku: delivered(assumed('qv-sales-findDeliverSumBySku')),
  deliveredByDay: delivered(assumed('qv-sales-findDeliverSumByDay')),
};

/** The export templates of both analyses. The parameter `isDelivered` 1 exports deliveries instead of owed goods. */
export const DeliveryTarget = {
  byStyle: '1447011',
  byCustomer: '1447012',
  byProvider: '1447013',
  bySku: '1447014',
} as const;
