/*
 * Describes sales by style, with stock, season and provider beside the sales figures. The head of
 * a row is built by one function, which also makes the header that the details show above their
 * list, so both look the same.
 */
import { injectable } from '@client/base/container/storeContainer';
import type { StyleSales } from '@client/contract/saleSums';
import type { ReportView } from '@/components/report/ReportDefinition';
import { ReportStore } from '@/components/report/ReportStore';
import { provider, quantity, salesMoney, text } from '@/components/report/reportFields';
import { goods } from '@/components/report/reportHeads';
import { SaleSumApi } from '@/core/api/SaleSumApi';
import { analysisFilters } from './analysisFilters';
import { saleDetailsLink, styleSalesLink } from './saleDetailsLink';

/**
 * The addresses come after the spread, so that they replace any that the common head of goods
 * sets.
 */
const head = (style: StyleSales) => ({
  ...goods<StyleSales>('mat_code', 'mat_name', 'allfileid')(style),
  // The signed address has a name of its own.
  docUrls: style.mat_fileidSigned,
});

export const salesByStyle = (api: SaleSumApi): ReportView<StyleSales> => ({
  request: api.fetchSaleSumBySPUData,
  search: 'stylename',
  // Rows are styles already, so the filter by style is left out.
  filters: () => analysisFilters('styleid'),
  head,
  keyOf: ({ styleid }) => styleid,
  fields: {
    salenum: quantity('saleNum'),
    backnum: quantity('backNum'),
    num: quantity('realSaleNum'),
    mat_money: salesMoney('realSaleSum'),
    invnum: quantity('stock'),
    season: text('seasonColumn'),
    providerid: provider(),
  },
  sort: ['salenum', 'backnum', 'num', 'mat_money', 'invnum'],
  row: ['salenum', 'backnum', 'num', 'mat_money', 'invnum', 'season', 'providerid'],
  sums: ['num', 'mat_money'],
  // The raw row goes along as originData, as the header is built here and not by the list.
  opens(style, filter) {
    const goodsHeader = { ...head(style), originData: style };
    return saleDetailsLink(filter, { type: 'byStyleCode', styleid: style.styleid, goodsHeader });
  },
  // This link gets the id of the style alone, so the filters of the list do not follow.
  titleOpens: ({ styleid }) => styleSalesLink(styleid),
});

/** Sales by style. */
@injectable()
export class SaleSumBySPUListStore extends ReportStore<StyleSales> {
  constructor(api: SaleSumApi) {
    super({ ...salesByStyle(api), hasPeriodInSearchBar: true });
  }
}
