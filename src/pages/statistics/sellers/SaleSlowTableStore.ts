/*
 * Defines the page of styles that have stayed unsold. It describes the state of the stock, so it
 * offers no period and sends none, even when the statistics page hands one over. The inherited
 * store does the loading, and goodsDetailsLink decides for each row whether a press leads
 * anywhere.
 */
import { injectable } from '@client/base/container/storeContainer';
import type { SaleSlowRow } from '@client/contract/saleSums';
import { providerRow, seasonRow, shopRow, styleRow } from '@/components/list-filter/rowMakers';
import { ReportStore } from '@/components/report/ReportStore';
import { quantity, styleNo, text } from '@/components/report/reportFields';
import { goods } from '@/components/report/reportHeads';
import { reportScreen } from '@/components/report/reportScreen';
import { SaleSumApi } from '@/core/api/SaleSumApi';
import { goodsDetailsLink } from './goodsDetailsLink';

/** The styles in stock, the longest unsold first. */
@injectable()
export class SaleSlowTableStore extends ReportStore<SaleSlowRow> {
  constructor(api: SaleSumApi) {
    super({
      title: '_home.slowSellers',
      request: api.fetchSaleSlowData,
      search: 'styleName',
      // A shop taken over from the statistics page is sent as invid, the key of the first row.
      filters: () => [shopRow('invid'), styleRow('styleid'), providerRow('providerId'), seasonRow('season')],
      head: goods('code', 'name', 'fileid'),
      // The style alone identifies a row, so the list counts on one row per style.
      keyOf: ({ styleid }) => styleid,
      fields: {
        code: styleNo(),
        name: text('name'),
        lastprodate: text('_statistics.lastSold', '-'),
        days: { ...text('_statistics.daysUnsold', '0'), isFigure: true },
        marketdate: text('launchDate'),
        invnum: quantity('stock'),
      },
      sort: ['code', 'name', 'lastprodate', 'days', 'marketdate', 'invnum'],
      row: ['days', 'invnum', 'lastprodate', 'marketdate'],
      sums: ['invnum'],
      opens: goodsDetailsLink,
      titleOpens: goodsDetailsLink,
    });
  }
}

export const SaleSlowTableScreen = reportScreen(SaleSlowTableStore);
