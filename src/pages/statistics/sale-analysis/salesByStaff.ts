/*
 * Describes the report of sales by clerk. A row leads to the clerk's sale details within the
 * list's filters, while its title leads to the clerk's own page, which gets no filters.
 */
import type { StaffSales } from '@client/contract/saleSums';
import type { ReportView } from '@/components/report/ReportDefinition';
import { quantity, salesMoney, text } from '@/components/report/reportFields';
import { name } from '@/components/report/reportHeads';
import type { SaleSumApi } from '@/core/api/SaleSumApi';
import { analysisFilters } from './analysisFilters';
import { received } from './receivedFields';
import { SortItemOptions } from './SaleAnalysisParams';
import { saleDetailsLink } from './saleDetailsLink';

/**
 * The collection in paysum can be sorted by and is shown in the row, but it is not among the sums.
 */
export const salesByStaff = (api: SaleSumApi): ReportView<StaffSales> => ({
  request: api.fetchSaleSumByStaffData,
  search: 'staffname',
  searched: 'clerk',
  filters: () => analysisFilters('deliver'),
  head: name('name'),
  fields: {
    invname: text('shop'),
    backnum: quantity('backNum'),
    backmoney: salesMoney('backSum'),
    actualnum: quantity('realSaleNum'),
    totalmoney: salesMoney('realSaleSum'),
    paysum: received({ listsAll: true }),
  },
  sort: ['backnum', 'backmoney', 'actualnum', 'totalmoney', { field: 'paysum', title: 'collection' }],
  row: ['invname', 'backnum', 'backmoney', 'actualnum', 'totalmoney', 'paysum'],
  figure: 'totalmoney',
  sums: ['actualnum', 'totalmoney', 'backnum', 'backmoney'],
  // saleDetailsLink spreads the subject last, so this clerk's id replaces a `deliver` that the
  // filter already holds.
  opens: ({ id, name: title }, filter) =>
    saleDetailsLink(filter, { type: SortItemOptions.byStaff, title, deliver: id }),
  titleOpens: ({ id, invname }) => ({ screen: 'SellerDetail', payLoad: { id, depname: invname } }),
});
