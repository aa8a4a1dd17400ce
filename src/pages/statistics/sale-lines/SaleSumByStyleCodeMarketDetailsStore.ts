/*
 * Lists the bill lines of one style with the customer as heading. It starts from soldLines and
 * replaces the head and row, while the fields, sort order and sums stay those of soldLines.
 */
import { injectable } from '@client/base/container/storeContainer';
import type { BillLineRow } from '@client/contract/bills';
import { dateRow } from '@/components/list-filter/rowMakers';
import { ReportStore } from '@/components/report/ReportStore';
import { name } from '@/components/report/reportHeads';
import { reportScreen } from '@/components/report/reportScreen';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import type { StyleMarketParams } from './SaleLinesParams';
import { soldLines } from './soldLines';

/** Who bought a style. The page's title names the style. */
@injectable()
export class SaleSumByStyleCodeMarketDetailsStore extends ReportStore<BillLineRow> {
  constructor(api: SaleFlowApi) {
    // An empty shopid is left out of the request instead of being sent as a blank value.
    super({
      ...soldLines(api, ({ styleid, shopid }: Partial<StyleMarketParams>) => ({
        styleid,
        ...(shopid && { shopid }),
      })),
      // The period is picked here, which is why the parameters above hold only style and shop.
      filters: () => [dateRow()],
      head: name('dw_name'),
      row: ['prodate', 'mat_color', 'mat_size', 'num', 'mat_money', 'billno'],
      isClassic: true,
    });
  }
}

export const SaleSumByStyleCodeMarketDetailsScreen = reportScreen(SaleSumByStyleCodeMarketDetailsStore, {
  isSplit: false,
});
