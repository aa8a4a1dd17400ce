/*
 * Sets up the report of one customer's stock and exports its screen. The customer comes from the
 * screen's params, filled when a row of the stock report by customer is opened. Unlike the
 * matching sales report, it puts no period in the search bar.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { StyleStockRow } from '@client/contract/partnerReports';
import { ReportStore } from '@/components/report/ReportStore';
import { goods } from '@/components/report/reportHeads';
import { reportScreen } from '@/components/report/reportScreen';
import { BusinessDistrictApi } from './BusinessDistrictApi';
import { type CustomerReportParams, stockFigures, styleFilters } from './partnerFigures';

/** What one customer holds, by style. */
@injectable()
export class PartnerCustomerStockStore extends ReportStore<StyleStockRow> {
  constructor(api: BusinessDistrictApi) {
    super({
      ...stockFigures,
      request: api.fetchCustomerInventoryDetail,
      // Picks out the customer's id and leaves the title behind, so the title is not sent as a
      // condition of the query. With no params given, dwid is undefined.
      params: ({ dwid }: Partial<CustomerReportParams>) => ({ dwid }),
      search: 'stylecodename',
      filters: styleFilters,
      head: goods('stylecode', 'stylename', 'fileid'),
    });
    this.emptyText = i18n.t('_network.noStock');
  }
}

export const PartnerCustomerStockScreen = reportScreen(PartnerCustomerStockStore, { isSplit: false });
