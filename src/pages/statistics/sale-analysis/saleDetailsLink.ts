import type { RouteLink } from '@/core/navigation/RouteParamList';
import type { SaleDetailsParams } from './SaleAnalysisParams';

/** Opens what is behind a row of sales. `filter` is that of the list, and `subject` what the row stands for. */
export function saleDetailsLink(filter: Record<string, unknown>, subject: SaleDetailsParams): RouteLink {
  // The grouping of the list means nothing to the details.
  const { groupType: _, ...filters } = filter;
  const shopId = filters['shopid'] === undefined ? {} : { shopId: String(filters['shopid']) };
  return {
    screen: 'SaleAnalyseDetailsList',
    payLoad: { tabHidden: true, ...filters, ...shopId, ...subject },
  };
}

/** Opens a style on its sales figures. */
export const styleSalesLink = (id: string): RouteLink => ({
  screen: 'GoodsDetails',
  payLoad: { id, initPage: { topTab: 'statistic', statisticTab: 'sale' } },
});
