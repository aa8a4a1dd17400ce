import { byApiKey, type ServerResult } from './operation';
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

export const statisticsOps = {
  /** Without `staffId`, the sales of all staff. */
  staff: byApiKey<{ jsonParam: StatisticsFilter & { staffId?: Id } }, ServerResult<Partial<StaffStatistics>>>(
    'qv-vek-staffSaleStatistics',
  ),
};
