import { injectable } from '@client/base/container/storeContainer';
import type { SaleReturnRow } from '@client/contract/saleSums';
import { clerkRow, customerRow, last30DaysRow, shopRow, styleRow } from '@/components/list-filter/rowMakers';
import { ReportStore } from '@/components/report/ReportStore';
import { name } from '@/components/report/reportHeads';
import { reportTab } from '@/components/report/reportTab';
import { SaleSumApi } from '@/core/api/SaleSumApi';
import { returnFigures } from './returnFigures';

/** Goods that each customer took and returned. */
@injectable()
export class SaleReturnByCustomerStore extends ReportStore<SaleReturnRow> {
  constructor(api: SaleSumApi) {
    super({
      ...returnFigures('_goods.takeNum', 'takeGoodsSum'),
      request: api.fetchSaleReturnByCustomerData,
      search: 'name',
      searched: 'customer',
      filters: () => [
        last30DaysRow(),
        shopRow('shopid'),
        customerRow('dwid'),
        clerkRow('deliver'),
        styleRow('styleid'),
      ],
      head: name('name'),
    });
  }
}

export const SaleReturnByCustomerScreen = reportTab(SaleReturnByCustomerStore);
