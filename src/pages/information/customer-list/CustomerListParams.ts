/*
 * Says where the customer list starts: shop, debtors only.
 */
import type { ReportParams } from '@/components/report/ReportParams';

export interface CustomerListParams extends Pick<ReportParams, 'isFromStatistics' | 'shopId' | 'shopName'> {
  debtorsOnly?: boolean;
}
