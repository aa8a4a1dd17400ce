/*
 * Sets up the sales report with one row for each style, taken over all customers, and exports its
 * screen. Opening a row leads to the sales detail of that style for the period chosen here. The
 * rows have the same type as in the report of a single customer, but come from another request.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { PartnerReportTarget, type StyleSaleRow } from '@client/contract/partnerReports';
import { ReportStore } from '@/components/report/ReportStore';
import { goods } from '@/components/report/reportHeads';
import { reportScreen } from '@/components/report/reportScreen';
import { BusinessDistrictApi } from './BusinessDistrictApi';
import { salesFigures, styleFilters, withPeriodOf } from './partnerFigures';

/** What all customers have sold of each of the user's styles. */
@injectable()
export class PartnerSaleByGoodsStore extends ReportStore<StyleSaleRow> {
  constructor(api: BusinessDistrictApi) {
    super({
      ...salesFigures,
      title: 'salesMatAnalysis',
      request: api.fetchMatSaleData,
      search: 'stylecodename',
      hasPeriodInSearchBar: true,
      filters: styleFilters,
      head: goods('stylecode', 'stylename', 'fileid'),
      // The row's id is passed on as styleid, and the style code, not the style name, becomes the
      // title. The period is spread first, so it cannot replace either of them.
      opens: ({ id: styleid, stylecode: title }, filter) => ({
        screen: 'StyleSalesDetail',
        payLoad: { ...withPeriodOf(filter), styleid, title },
      }),
      exports: [{ format: 'excel', target: PartnerReportTarget.styleSales }],
    });
    this.emptyText = i18n.t('_network.noSales');
  }
}

export const PartnerSaleByGoodsScreen = reportScreen(PartnerSaleByGoodsStore);
