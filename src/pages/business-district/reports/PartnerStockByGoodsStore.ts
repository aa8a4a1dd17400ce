/*
 * Sets up the stock report with one row for each style, taken over all customers, and exports its
 * screen. Opening a row leads to the stock detail of that style. Figures and filters are shared
 * with the stock report of a single customer, which differs in its request and in opening no
 * further screen.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { PartnerReportTarget, type StyleStockRow } from '@client/contract/partnerReports';
import { ReportStore } from '@/components/report/ReportStore';
import { goods } from '@/components/report/reportHeads';
import { reportScreen } from '@/components/report/reportScreen';
import { BusinessDistrictApi } from './BusinessDistrictApi';
import { stockFigures, styleFilters } from './partnerFigures';

/** What all customers hold of each of the user's styles. */
@injectable()
export class PartnerStockByGoodsStore extends ReportStore<StyleStockRow> {
  constructor(api: BusinessDistrictApi) {
    super({
      ...stockFigures,
      title: '_network.stockByGoods',
      request: api.fetchMatInvData,
      search: 'stylecodename',
      filters: styleFilters,
      head: goods('stylecode', 'stylename', 'fileid'),
      // The filter is not used, because no period goes along as it does from the sales report. A
      // row with id 7 and style code A1 opens with styleid 7 and title A1.
      opens: ({ id: styleid, stylecode: title }) => ({
        screen: 'StyleInventoryDetail',
        payLoad: { styleid, title },
      }),
      exports: [{ format: 'excel', target: PartnerReportTarget.styleStock }],
    });
    // Replaces the empty-list text once the base constructor has run, as this is not available
    // earlier.
    this.emptyText = i18n.t('_network.noStock');
  }
}

export const PartnerStockByGoodsScreen = reportScreen(PartnerStockByGoodsStore);
