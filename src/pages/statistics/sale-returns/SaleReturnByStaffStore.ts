/*
 * Defines the tab that sums up sales and returns per clerk. It takes the shared return figures
 * unchanged and adds its request, search and filters, which the inherited report store then works
 * with.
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

/** Sales and returns of each clerk. */
@injectable()
export class SaleReturnByStaffStore extends ReportStore<SaleReturnRow> {
  constructor(api: SaleSumApi) {
    super({
      ...returnFigures(),
      request: api.fetchSaleReturnByStaffData,
      search: 'name',
      searched: 'clerk',
      hasPeriodInSearchBar: true,
      firstPeriod: TimeRangeValue.LAST_30_DAYS,
      // A function, so the rows are made when the report asks for them and not while the store is
      // constructed.
      filters: () => [shopRow('shopid'), clerkRow('deliver'), customerRow('dwid'), styleRow('styleid')],
      head: name('name'),
    });
  }
}

export const SaleReturnByStaffScreen = reportTab(SaleReturnByStaffStore);
