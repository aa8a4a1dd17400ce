/*
 * Sets up the sales report with one row for each customer and exports its screen. Opening a row
 * leads to that customer's sales by style, and the chosen period goes along so that both reports
 * cover the same days.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { type CustomerSaleRow, PartnerReportTarget } from '@client/contract/partnerReports';
import { customerRow, todayRow } from '@/components/list-filter/rowMakers';
import { ReportStore } from '@/components/report/ReportStore';
import { name } from '@/components/report/reportHeads';
import { reportScreen } from '@/components/report/reportScreen';
import { BusinessDistrictApi } from './BusinessDistrictApi';
import { salesFigures, withPeriodOf } from './partnerFigures';

/** What each customer has sold of the user's goods. */
@injectable()
export class PartnerSaleByCustomerStore extends ReportStore<CustomerSaleRow> {
  constructor(api: BusinessDistrictApi) {
    super({
      ...salesFigures,
      title: 'salesCustomerAnalysis',
      request: api.fetchCustomerSaleData,
      search: 'dwname',
      searched: 'customer',
      // The today row stands among the filters here, where the sales reports by style set
      // hasPeriodInSearchBar instead.
      filters: () => [todayRow(), customerRow('dwid')],
      head: name('dwname'),
      // The row's id becomes dwid and its name the title of the next screen: a row with id 12 and
      // name North opens with dwid 12 and title North. Both are placed after the period and so
      // cannot be overwritten by it.
      opens: ({ id: dwid, dwname: title }, filter) => ({
        screen: 'PartnerCustomerSales',
        payLoad: { ...withPeriodOf(filter), dwid, title },
      }),
      exports: [{ format: 'excel', target: PartnerReportTarget.customerSales }],
    });
    this.emptyText = i18n.t('_network.noSales');
  }
}

export const PartnerSaleByCustomerScreen = reportScreen(PartnerSaleByCustomerStore);
