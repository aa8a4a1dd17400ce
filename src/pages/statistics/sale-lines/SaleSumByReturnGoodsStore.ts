/*
 * Lists returned goods by style, with the quantity and sum of each, and opens the bill lines
 * behind a row. The list's filters go along to SaleSumByReturnGoodsDetailStore, which adds the
 * mark for returns itself.
 */
import { injectable } from '@client/base/container/storeContainer';
import type { StyleReturnRow } from '@client/contract/saleSums';
import { clerkRow, customerRow, last30DaysRow, shopRow, styleRow } from '@/components/list-filter/rowMakers';
import { ReportStore } from '@/components/report/ReportStore';
import { quantity, salesMoney } from '@/components/report/reportFields';
import { goods } from '@/components/report/reportHeads';
import { reportScreen } from '@/components/report/reportScreen';
import { SaleSumApi } from '@/core/api/SaleSumApi';

/** The styles that customers returned. */
@injectable()
export class SaleSumByReturnGoodsStore extends ReportStore<StyleReturnRow> {
  constructor(api: SaleSumApi) {
    super({
      title: '_statistics.returnedGoods',
      request: api.fetchSaleReturnByStyleData,
      // The service gets the mark for returns as the text '1', the same value that the details
      // send.
      params: () => ({ returnFlag: '1' }),
      search: 'name',
      filters: () => [
        last30DaysRow(),
        shopRow('shopid'),
        customerRow('dwid'),
        clerkRow('deliver'),
        styleRow('styleid'),
      ],
      head: goods('code', 'name', 'fileid'),
      fields: { backNum: quantity('backNum'), backSum: salesMoney('backSum') },
      sort: ['backNum', 'backSum'],
      row: ['backNum', 'backSum'],
      sums: ['backNum', 'backSum'],
      // The filters are wrapped in a second `payload` because the details read them from there.
      // The row's id comes last and so replaces a style picked in the filter.
      opens: ({ id: styleid }, { returnFlag: _, ...payload }) => ({
        screen: 'SaleSumByReturnGoodsDetail',
        payLoad: { payload: { ...payload, styleid } },
      }),
    });
  }
}

export const SaleSumByReturnGoodsScreen = reportScreen(SaleSumByReturnGoodsStore);
