/*
 * Builds the sales report for one style and turns it into a screen. One mode lists rows headed by
 * colour and size, the other rows headed by customer. Both show the taken, returned and net
 * quantities from the shared sales figures, and each has its own request.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { CustomerSaleRow, SkuSaleRow } from '@client/contract/partnerReports';
import { customerRow } from '@/components/list-filter/rowMakers';
import { fullMode, mixedModes } from '@/components/report/mixedModes';
import { ReportStore } from '@/components/report/ReportStore';
import { name } from '@/components/report/reportHeads';
import { reportScreen } from '@/components/report/reportScreen';
import { BusinessDistrictApi } from './BusinessDistrictApi';
import { type StyleReportParams, salesFigures } from './partnerFigures';
import { DetailSortItemOptions, skuHead } from './styleDetailModes';

/** What customers have sold of one style, by colour and size or by customer. */
@injectable()
export class StyleSalesDetailStore extends ReportStore<object> {
  constructor(api: BusinessDistrictApi) {
    // The settings below the modes are written once and stand outside both of them.
    super({
      ...mixedModes(
        fullMode<SkuSaleRow>({
          ...salesFigures,
          key: DetailSortItemOptions.byStyleCode,
          title: '_stock.bySku',
          request: api.fetchMatSaleSKU,
          head: skuHead,
        }),
        fullMode<CustomerSaleRow>({
          ...salesFigures,
          key: DetailSortItemOptions.byCustomer,
          title: 'byCustomer',
          request: api.fetchMatSaleDetail,
          head: name('dwname'),
        }),
      ),
      // The id is optional in the type. Without it the result still has the key, with the value
      // undefined.
      params: ({ styleid }: Partial<StyleReportParams>) => ({ styleid }),
      hasPeriodInSearchBar: true,
      filters: () => [customerRow('dwid')],
    });
    // Set after super(), since a subclass can't touch this before that call returns.
    this.emptyText = i18n.t('_network.noSales');
  }
}

export const StyleSalesDetailScreen = reportScreen(StyleSalesDetailStore, { isSplit: false });
