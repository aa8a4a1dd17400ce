import { injectable } from '@client/base/container/storeContainer';
import type { StyleReturnRow } from '@client/contract/saleSums';
import {
  brandRow,
  classRow,
  clerkRow,
  customerRow,
  last30DaysRow,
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
    super({
      ...returnFigures(),
      figure: undefined,
      request: api.fetchSaleReturnByStyleData,
      search: 'name',
      filters: () => [
        last30DaysRow(),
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
