/*
 * Defines the tab that sums up sales and returns per shop, starting with the last 30 days. A press
 * on a row leads on to the returned goods of that shop.
 */
import { injectable } from '@client/base/container/storeContainer';
import { TimeRangeValue } from '@client/base/date/periods';
import type { ShopReturnRow } from '@client/contract/saleSums';
import { clerkRow, shopRow, styleRow } from '@/components/list-filter/rowMakers';
import { ReportStore } from '@/components/report/ReportStore';
import { name } from '@/components/report/reportHeads';
import { reportTab } from '@/components/report/reportTab';
import { SaleSumApi } from '@/core/api/SaleSumApi';
import { returnFigures } from './returnFigures';

/** Sales and returns of each shop. */
@injectable()
export class SaleReturnByShopStore extends ReportStore<ShopReturnRow> {
  constructor(api: SaleSumApi) {
    super({
      ...returnFigures(),
      request: api.fetchSaleReturnByShopData,
      search: 'name',
      searched: 'shop',
      hasPeriodInSearchBar: true,
      firstPeriod: TimeRangeValue.LAST_30_DAYS,
      filters: () => [styleRow('styleid'), clerkRow('deliver'), shopRow('shopid')],
      head: name('name'),
      // The filters are spread after the shop, so an invid among them would win; the shop filter
      // of this list uses shopid instead. Shop 2 with a start date gives { payload: { invid: '2',
      // prodate1: ... } }, one level deeper than a plain payload.
      opens: ({ shopId }, filter) => ({
        screen: 'SaleSumByReturnGoodsDetail',
        payLoad: { payload: { invid: shopId, ...filter } },
      }),
    });
  }
}

export const SaleReturnByShopScreen = reportTab(SaleReturnByShopStore);
