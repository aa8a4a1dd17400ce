/*
 * Sets up the report of one customer's sales and exports its screen. The customer comes from the
 * screen's params, which the sales report by customer fills when a row is opened; the columns and
 * filters come from the shared partner figures.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { StyleSaleRow } from '@client/contract/partnerReports';
import { ReportStore } from '@/components/report/ReportStore';
import { goods } from '@/components/report/reportHeads';
import { reportScreen } from '@/components/report/reportScreen';
import { BusinessDistrictApi } from './BusinessDistrictApi';
import { type CustomerReportParams, salesFigures, styleFilters } from './partnerFigures';

/** What one customer has sold, by style. */
@injectable()
export class PartnerCustomerSalesStore extends ReportStore<StyleSaleRow> {
  constructor(api: BusinessDistrictApi) {
    super({
      ...salesFigures,
      request: api.fetchCustomerSaleDetail,
      // Only the customer's id is picked out here, although the caller also passes a title and a
      // period. The params are partial, so dwid may be undefined.
      params: ({ dwid }: Partial<CustomerReportParams>) => ({ dwid }),
      search: 'stylecodename',
      hasPeriodInSearchBar: true,
      filters: styleFilters,
      head: goods('stylecode', 'stylename', 'fileid'),
    });
    // Must follow super, because a derived class cannot use this before the base constructor has
    // returned.
    this.emptyText = i18n.t('_network.noSales');
  }
}

export const PartnerCustomerSalesScreen = reportScreen(PartnerCustomerSalesStore, { isSplit: false });
