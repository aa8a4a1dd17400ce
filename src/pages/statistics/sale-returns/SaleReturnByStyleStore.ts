/*
 * Defines the tab that sums up sales and returns per style, with the shared return figures and a
 * head made of code, name and picture file. Its filters describe the goods as well as the sale.
 */
import { injectable } from '@client/base/container/storeContainer';
import { TimeRangeValue } from '@client/base/date/periods';
import type { StyleReturnRow } from '@client/contract/saleSums';
import {
  brandRow,
  classRow,
  clerkRow,
  customerRow,
  providerRow,
  seasonRow,
  shopRow,
} from '@/components/list-filter/rowMakers';
import { ReportStore } from '@/components/report/ReportStore';
import { goods } from '@/components/report/reportHeads';
import { reportTab } from '@/components/report/reportTab';
import { SaleSumApi } from '@/core/api/SaleSumApi';
import { returnFigures } from './returnFigures';

/** Sales and returns of each style. */
@injectable()
export class SaleReturnByStyleStore extends ReportStore<StyleReturnRow> {
  constructor(api: SaleSumApi) {
    // Clearing figure has to follow the spread, because returnFigures sets it to backNum and the
    // later key wins.
    super({
      ...returnFigures(),
      figure: undefined,
      request: api.fetchSaleReturnByStyleData,
      search: 'name',
      hasPeriodInSearchBar: true,
      firstPeriod: TimeRangeValue.LAST_30_DAYS,
      // Supplier and class are sent as styledwid and styleclassid here, while the brand keeps the
      // plain brandid.
      filters: () => [
        shopRow('shopid'),
        customerRow('dwid'),
        clerkRow('deliver'),
        providerRow('styledwid'),
        brandRow('brandid'),
        classRow('styleclassid'),
        seasonRow('season'),
      ],
      head: goods('code', 'name', 'fileid'),
    });
  }
}

export const SaleReturnByStyleScreen = reportTab(SaleReturnByStyleStore);
