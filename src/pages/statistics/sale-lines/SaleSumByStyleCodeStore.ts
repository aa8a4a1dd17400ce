/*
 * Lists sales with one row for each style, colour and size, and hands the filtering to a separate
 * store. The report's own definition therefore has no filter rows, and the constructor puts the
 * given filter store in place once the base class is set up.
 */
import { injectable } from '@client/base/container/storeContainer';
import { joinTexts } from '@client/base/i18n/joinTexts';
import type { StyleCodeSalesRow } from '@client/contract/saleSums';
import { ReportStore } from '@/components/report/ReportStore';
import { quantity, salesMoney, text } from '@/components/report/reportFields';
import { reportScreen } from '@/components/report/reportScreen';
import { SaleSumApi } from '@/core/api/SaleSumApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { SaleSumBySPUListFilterStore } from './SaleSumBySPUListFilterStore';

/** Sales by style, colour and size. */
@injectable()
export class SaleSumByStyleCodeStore extends ReportStore<StyleCodeSalesRow> {
  constructor(api: SaleSumApi, params: BizParamsStore, filterStore: SaleSumBySPUListFilterStore) {
    // The titles of colour and size are functions, so their names are read from the parameters
    // when a title is needed.
    super({
      title: '_statistics.salesBySku',
      request: api.fetchSaleSumByStyleCodeData,
      hasPeriodInSearchBar: true,
      // Those of `filterStore` take their place.
      filters: () => [],
      head: ({ mat_code, mat_name, allfileid }) => ({
        hasGoodsInfo: true,
        title: joinTexts([mat_code, mat_name]),
        docIDs: allfileid,
      }),
      // A style's code repeats across its colours and sizes, so all three make the key: A1, red
      // and M give 'A1_red_M'.
      keyOf: ({ mat_code, mat_color, mat_size }) => [mat_code, mat_color, mat_size].join('_'),
      fields: {
        mat_code: text('styleName'),
        mat_color: text(() => params.getColorName()),
        mat_size: text(() => params.getSizeName()),
        num: quantity('realSaleNum'),
        mat_money: salesMoney('realSaleSum'),
      },
      sort: ['mat_code', 'num', 'mat_money'],
      row: ['mat_color', 'mat_size', 'num', 'mat_money'],
      sums: ['num', 'mat_money'],
    });
    // This has to follow super(), before which `this` cannot be used.
    this.filterStore = filterStore;
  }
}

export const SaleSumByStyleCodeScreen = reportScreen(SaleSumByStyleCodeStore, { isSplit: false });
