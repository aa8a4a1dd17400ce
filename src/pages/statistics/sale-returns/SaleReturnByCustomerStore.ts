/*
 * Defines the tab that sums up sales and returns per customer. The class only hands a definition
 * to the report store it extends, which does the loading, filtering and sorting, and reportTab
 * turns the store into a screen.
 */
import { injectable } from '@client/base/container/storeContainer';
import { TimeRangeValue } from '@client/base/date/periods';
import type { SaleReturnRow } from '@client/contract/saleSums';
import { clerkRow, customerRow, shopRow, styleRow } from '@/components/list-filter/rowMakers';
import { ReportStore } from '@/components/report/ReportStore';
import { name } from '@/components/report/reportHeads';
import { reportTab } from '@/components/report/reportTab';
import { SaleSumApi } from '@/core/api/SaleSumApi';
import { returnFigures } from './returnFigures';

/** Goods that each customer took and returned. */
@injectable()
export class SaleReturnByCustomerStore extends ReportStore<SaleReturnRow> {
  constructor(api: SaleSumApi) {
    // The two arguments change only the titles of the first two figures; their keys stay saleNum
    // and saleSum, which sorting and sums refer to.
    super({
      ...returnFigures('_goods.takeNum', 'takeGoodsSum'),
      request: api.fetchSaleReturnByCustomerData,
      search: 'name',
      searched: 'customer',
      hasPeriodInSearchBar: true,
      firstPeriod: TimeRangeValue.LAST_30_DAYS,
      filters: () => [shopRow('shopid'), customerRow('dwid'), clerkRow('deliver'), styleRow('styleid')],
      head: name('name'),
    });
  }
}

export const SaleReturnByCustomerScreen = reportTab(SaleReturnByCustomerStore);
