import type { ReportParams } from '@/components/report/ReportParams';

/** Whose orders a page shows, and the filters of the list that opened it. All but the title go to the service. */
export interface OrderDetailsParams extends ReportParams {
  /** The customer, or the provider of the goods. */
  dwid?: string;
  /** The staff member. */
  sellerid?: string;
  /** The shop. */
  invid?: string;
  [filter: string]: unknown;
}

/** The orders of one style. Without a period or a shop, those of all. */
export interface StyleOrdersParams extends ReportParams {
  id: string;
  orderType?: string;
}
