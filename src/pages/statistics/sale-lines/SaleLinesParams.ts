import type { ReportParams } from '@/components/report/ReportParams';

/** A style and the customer who bought it. */
export interface CustomerMarketParams {
  propdresStyleid: string;
  mainDwid: string;
  prodate1?: string;
  prodate2?: string;
  shopid?: string;
  deliver?: string;
}

/** A style. The period is one of the page's filters. */
export interface StyleMarketParams extends Pick<ReportParams, 'title' | 'defaultFilterParams'> {
  styleid: string;
  shopid?: string;
}

/** The filters of a report of returns, with the shop as `invid`. */
export interface ReturnedGoodsParams extends Pick<ReportParams, 'title'> {
  payload: Record<string, unknown>;
}
