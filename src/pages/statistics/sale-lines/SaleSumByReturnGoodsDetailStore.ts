/*
 * Shows the bill lines of returned goods, reading its filters from the `payload` inside the
 * route's parameters and leaving the columns to soldLines.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { BillLineRow } from '@client/contract/bills';
import { ReportStore } from '@/components/report/ReportStore';
import { reportScreen } from '@/components/report/reportScreen';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import type { ReturnedGoodsParams } from './SaleLinesParams';
import { soldLines } from './soldLines';

/** The returned goods behind a report of returns. */
@injectable()
export class SaleSumByReturnGoodsDetailStore extends ReportStore<BillLineRow> {
  constructor(api: SaleFlowApi) {
    super({
      ...soldLines(api, ({ payload }: Partial<ReturnedGoodsParams>) => {
        // Without a payload the request still carries returnFlag, so it does not turn into one for
        // sales of every kind.
        const { invid, ...filters } = payload ?? {};
        // An invid goes out as shopid and, being spread later, wins over a shopid among the
        // filters.
        return { ...filters, ...(invid !== undefined && { shopid: invid }), returnFlag: '1' };
      }),
      title: () => i18n.t('someOneClear', { name: i18n.t('goodsReturn') }),
    });
  }
}

export const SaleSumByReturnGoodsDetailScreen = reportScreen(SaleSumByReturnGoodsDetailStore, {
  isSplit: false,
});
