/*
 * Describes sales by the provider of the goods, for use as a grouping of the sales analysis and in
 * a store of its own. Both presses on a row depend on a set provider id: the row opens the sales
 * details, its title the provider.
 */
import { injectable } from '@client/base/container/storeContainer';
import { isIdSet } from '@client/base/util/isIdSet';
import type { ProviderSales } from '@client/contract/saleSums';
import type { ReportView } from '@/components/report/ReportDefinition';
import { ReportStore } from '@/components/report/ReportStore';
import { quantity, salesMoney } from '@/components/report/reportFields';
import { name } from '@/components/report/reportHeads';
import { SaleSumApi } from '@/core/api/SaleSumApi';
import { analysisFilters } from './analysisFilters';
import { SortItemOptions } from './SaleAnalysisParams';
import { saleDetailsLink } from './saleDetailsLink';

/**
 * The same keys in the same order make up the sort choices, the row and the sums.
 */
const FIGURES = ['salenum', 'backnum', 'totalnum', 'totalmoney'] as const;

export const salesByProvider = (api: SaleSumApi): ReportView<ProviderSales> => ({
  request: api.fetchSaleSumByProviderData,
  search: 'dwxxname',
  searched: 'provider',
  // The filter by provider would repeat the grouping, so it is left out.
  filters: () => analysisFilters('styledwid'),
  head: name('providername'),
  keyOf: ({ styledwid }) => styledwid,
  fields: {
    salenum: quantity('saleNum'),
    backnum: quantity('backNum'),
    totalnum: quantity('realSaleNum'),
    totalmoney: salesMoney('realSaleSum'),
  },
  sort: FIGURES,
  row: FIGURES,
  figure: 'totalmoney',
  sums: FIGURES,
  // The row has the id as styledwid, while the details take it as providerId. A row without a set
  // id opens nothing.
  opens: ({ styledwid: providerId, providername }, filter) =>
    isIdSet(providerId)
      ? saleDetailsLink(filter, { type: SortItemOptions.byProvider, title: providername, providerId })
      : undefined,
  titleOpens: ({ styledwid: id }) => (isIdSet(id) ? { screen: 'ProviderInfo', payLoad: { id } } : undefined),
});

/** Sales by provider of the goods. */
@injectable()
export class SaleSumByProviderStore extends ReportStore<ProviderSales> {
  constructor(api: SaleSumApi) {
    super({ ...salesByProvider(api), hasPeriodInSearchBar: true });
  }
}
