/*
 * Builds the stock report for one style and turns it into a screen. Its two modes share the stock
 * figures and differ in the request they send and in how a row is headed: colour and size in one,
 * the customer name in the other. The style id from the params and the customer filter are given
 * once, beside the modes.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { CustomerStockRow, SkuStockRow } from '@client/contract/partnerReports';
import { customerRow } from '@/components/list-filter/rowMakers';
import { fullMode, mixedModes } from '@/components/report/mixedModes';
import { ReportStore } from '@/components/report/ReportStore';
import { name } from '@/components/report/reportHeads';
import { reportScreen } from '@/components/report/reportScreen';
import { BusinessDistrictApi } from './BusinessDistrictApi';
import { type StyleReportParams, stockFigures } from './partnerFigures';
import { DetailSortItemOptions, skuHead } from './styleDetailModes';

/** What customers hold of one style, by colour and size or by customer. */
@injectable()
export class StyleInventoryDetailStore extends ReportStore<object> {
  constructor(api: BusinessDistrictApi) {
    // The modes are spread first, so a key written after them wins over one of the same name.
    super({
      ...mixedModes(
        fullMode<SkuStockRow>({
          ...stockFigures,
          key: DetailSortItemOptions.byStyleCode,
          title: '_stock.bySku',
          request: api.fetchMatInvSKU,
          head: skuHead,
        }),
        fullMode<CustomerStockRow>({
          ...stockFigures,
          key: DetailSortItemOptions.byCustomer,
          title: 'byCustomer',
          request: api.fetchMatInvDetail,
          head: name('dwname'),
        }),
      ),
      // Picks the id alone, so nothing else from the incoming params passes through here.
      params: ({ styleid }: Partial<StyleReportParams>) => ({ styleid }),
      filters: () => [customerRow('dwid')],
    });
    this.emptyText = i18n.t('_network.noStock');
  }
}

export const StyleInventoryDetailScreen = reportScreen(StyleInventoryDetailStore, { isSplit: false });
