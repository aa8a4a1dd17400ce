/*
 * Shows the bill lines of one style sold to one customer, by giving soldLines a function that
 * turns the route's parameters into those of the request.
 */
import { injectable } from '@client/base/container/storeContainer';
import type { BillLineRow } from '@client/contract/bills';
import { ReportStore } from '@/components/report/ReportStore';
import { reportScreen } from '@/components/report/reportScreen';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import type { CustomerMarketParams } from './SaleLinesParams';
import { soldLines } from './soldLines';

/** What one customer bought of a style. */
@injectable()
export class SaleSumByCustomerMarketDetailStore extends ReportStore<BillLineRow> {
  constructor(api: SaleFlowApi) {
    // The rest pattern keeps the two renamed ids from also going out under their old names.
    // Period, shop and clerk pass through as they are.
    super({
      ...soldLines(api, ({ propdresStyleid, mainDwid, ...filters }: Partial<CustomerMarketParams>) => ({
        ...filters,
        styleid: propdresStyleid,
        dwid: mainDwid,
      })),
      title: 'customerSalesDetails',
    });
  }
}

export const SaleSumByCustomerMarketDetailScreen = reportScreen(SaleSumByCustomerMarketDetailStore, {
  isSplit: false,
});
