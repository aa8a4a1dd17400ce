import { assumed } from './assumed';
import {
  byApiKey,
  type DateFilter,
  type Details,
  type PageParams,
  type PageResult,
  type ServerResult,
} from './operation';
import type { Id } from './session';

/** A period of the statistics pages, as "YYYY-MM-DD". Without `shopId` it covers all shops. */
export interface StatisticsFilter {
  startDate: string;
  endDate: string;
  shopId?: Id;
}

/** What one staff member sold. Returned figures are positive; "actual" figures are net of them. */
export type StaffStatistics = Record<
  | 'id'
  | 'name'
  | 'saleNum'
  | 'saleSum'
  | 'backNum'
  | 'backSum'
  | 'actualSaleNum'
  | 'actualSaleSum'
  /** The returned share of the pieces, in percent. */
  | 'backRatio'
  /** The net amount per piece. */
  | 'avgPrice'
  | 'profit'
  /** The profit's share of the net amount, in percent. */
  | 'profitRatio'
  /** What the bills still owe. */
  | 'debtSum'
  /** What was paid with the bills, and below by payment method. */
  | 'paySum'
  | 'weixinPay'
  | 'aliPay'
  | 'cash'
  | 'card'
  | 'remit'
  | 'agency'
  | 'mobilePay',
  string
>;

/** `saleNum` and `saleSum` are net of returns. The stock is today's. */
export type GoodsStatistics = Record<
  'saleNum' | 'saleSum' | 'backNum' | 'styleNum' | 'invNum' | 'invValue',
  string
>;

/** The trade of a period. What customers owe in `arrears` is today's. */
export type BusinessStatistics = Record<
  /** Net of returns. */
  | 'realSaleNum'
  | 'realSaleSum'
  | 'backNum'
  | 'backSum'
  /** Pieces ordered in the period, and how many of them are delivered and still open. */
  | 'order'
  | 'send'
  | 'nosend'
  | 'actualSum'
  | 'arrears'
  | 'profit'
  | 'cost',
  string
>;

/** Received money. The payment methods add up to `paySum`, and deposits on orders are a part of it. */
export type CollectionSums = Record<
  | 'paySum'
  | 'weixinPay'
  | 'aliPay'
  | 'mobilePay'
  | 'agency'
  | 'cash'
  | 'card'
  | 'remit'
  | 'depositMoney'
  /** Top-ups that bills of the period were paid from. */
  | 'storedValueCost',
  string
>;

/** Customers, and the amounts of those who bought, returned, bought again and are in debt. */
export type CustomerStatistics = { count: number } & Record<
  | 'newCount'
  | 'saleCount'
  | 'saleSum'
  | 'backCount'
  | 'backSum'
  | 'replenishCount'
  | 'replenishSum'
  | 'notPaidCount'
  | 'noPaidSum',
  string
>;

/** `purchaseNum` and `purchaseSum` are net of returns. */
export type PurchaseStatistics = Record<
  'purchaseNum' | 'purchaseSum' | 'orderNum' | 'orderSum' | 'backNum' | 'backSum',
  string
>;

/** What a sales bill has brought in. `debt` is still owed on it. */
export type OrderIncome = Record<
  | 'id'
  | 'type'
  | 'billno'
  | 'prodate'
  | 'dwname'
  | 'shopname'
  | 'total'
  | 'received'
  | 'debt'
  | 'cost'
  | 'profit',
  string
>;

/** A payment by a code that the customer scanned. */
export interface AggregatePayment {
  id: string;
  /** The bill, and its `ServerBillType`. */
  bizOrderId: string;
  bizType: string;
  /** "1": the payment was refunded. */
  refundFlag: string;
  billno: string;
  prodate: string;
  /** When the bill was saved. */
  optime: string;
  dwname: string;
  shopname: string;
  amount: string;
}

interface SalesFilter extends DateFilter {
  shopid: Id;
  dwid: Id;
  /** A part of the bill's number or of the customer's name. */
  billNoOrClientName: string;
}

const figures = <Data>(id: string, ...details: Details<ServerResult<Partial<Data>>>) =>
  byApiKey<{ jsonParam: StatisticsFilter }, ServerResult<Partial<Data>>>(id, ...details);

export const statisticsOps = {
  goods: figures<GoodsStatistics>(assumed('qv-vek-goodsStatistics')),
  /** `changes` compares with the period before, in percent. */
  business: figures<BusinessStatistics & { changes: Partial<BusinessStatistics> }>(
    assumed('qv-vek-businessStatistics'),
  ),
  customers: figures<CustomerStatistics>(assumed('qv-vek-customerStatistics')),
  purchases: figures<PurchaseStatistics>(assumed('qv-vek-purchaseStatistics')),
  collections: byApiKey<{ jsonParam: DateFilter & { shopId?: Id } }, ServerResult<Partial<CollectionSums>>>(
    assumed('qv-vek-collectionSums'),
  ),
  incomeByOrder: byApiKey<PageParams<SalesFilter & { deliver: Id }>, PageResult<OrderIncome>>(
    assumed('qv-vek-incomeByOrder'),
  ),
  aggregatePayments: byApiKey<PageParams<SalesFilter & { refundFlag: string }>, PageResult<AggregatePayment>>(
    assumed('qv-vek-aggregatePayList'),
  ),
  aggregatePayment: byApiKey<
    { jsonParam: Pick<AggregatePayment, 'id' | 'bizType' | 'bizOrderId' | 'refundFlag'> },
    ServerResult<AggregatePayment>
  >(assumed('qv-vek-aggregatePayDetail')),

  /** Without `staffId`, the sales of all staff. */
  staff: byApiKey<{ jsonParam: StatisticsFilter & { staffId?: Id } }, ServerResult<Partial<StaffStatistics>>>(
    assumed('qv-vek-staffSaleStatistics'),
  ),
};
