import type { ReportParams } from '@/components/report/ReportParams';

/** What the purchase orders have in common: a style, a provider or a shop. The filters of the list come with it. */
export interface PurchaseOrderDetailParams extends ReportParams {
  styleid?: string;
  dwid?: string;
  shopid?: string;
  [filter: string]: unknown;
}
