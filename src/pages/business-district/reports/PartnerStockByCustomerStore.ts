/*
 * Sets up the stock report with one row for each customer and exports its screen. Opening a row
 * leads to the styles which that customer holds. Search goes by customer name, and the filter
 * narrows by customer id.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { type CustomerStockRow, PartnerReportTarget } from '@client/contract/partnerReports';
import { customerRow } from '@/components/list-filter/rowMakers';
import { ReportStore } from '@/components/report/ReportStore';
import { name } from '@/components/report/reportHeads';
import { reportScreen } from '@/components/report/reportScreen';
import { BusinessDistrictApi } from './BusinessDistrictApi';
import { stockFigures } from './partnerFigures';

/** What each customer holds of the user's goods. */
@injectable()
export class PartnerStockByCustomerStore extends ReportStore<CustomerStockRow> {
  constructor(api: BusinessDistrictApi) {
    super({
      ...stockFigures,
      title: '_network.stockByCustomer',
      request: api.fetchCustomerInventoryData,
      search: 'dwname',
      searched: 'customer',
      // There is no today row as in the sales report, since this report passes no period on.
      filters: () => [customerRow('dwid')],
      head: name('dwname'),
      // The names must stay dwid and title: the stock report of one customer reads dwid from its
      // params, and under another name it would ask for an undefined customer.
      opens: ({ id: dwid, dwname: title }) => ({ screen: 'PartnerCustomerStock', payLoad: { dwid, title } }),
      exports: [{ format: 'excel', target: PartnerReportTarget.customerStock }],
    });
    this.emptyText = i18n.t('_network.noStock');
  }
}

export const PartnerStockByCustomerScreen = reportScreen(PartnerStockByCustomerStore);
