/*
 * Describes sales by customer as data: the request, the titles of the amounts, and where a press
 * on a row or its title leads. The view is a function of the api, so that the sales analysis can
 * take it as one of its groupings while the store below gives it a page of its own.
 */
import { injectable } from '@client/base/container/storeContainer';
import { isIdSet } from '@client/base/util/isIdSet';
import type { CustomerSales } from '@client/contract/saleSums';
import type { ReportView } from '@/components/report/ReportDefinition';
import { ReportStore } from '@/components/report/ReportStore';
import { quantity, salesMoney } from '@/components/report/reportFields';
import { name } from '@/components/report/reportHeads';
import { SaleSumApi } from '@/core/api/SaleSumApi';
import { analysisFilters } from './analysisFilters';
import { methodFields, received } from './receivedFields';
import { SortItemOptions } from './SaleAnalysisParams';
import { saleDetailsLink } from './saleDetailsLink';

export const salesByCustomer = (api: SaleSumApi): ReportView<CustomerSales> => ({
  request: api.fetchSaleSumByCustomerData,
  search: 'dwxxname',
  searched: 'customer',
  // The rows are customers already, so the filter by customer is left out. As a function, it reads
  // the rights when the filters are built, not when the view is.
  filters: () => analysisFilters('dwid'),
  head: name('dwname'),
  fields: {
    num: quantity('saleNum'),
    backnum: quantity('backNum'),
    backmoney: salesMoney('backSum'),
    actualnum: quantity('realSaleNum'),
    totalmoney: salesMoney('realSaleSum'),
    paysum: received({ listsAll: false }),
    ...methodFields,
  },
  sort: ['num', 'backnum', 'backmoney', 'actualnum', 'totalmoney', { field: 'paysum', title: 'collection' }],
  row: ['num', 'backnum', 'backmoney', 'actualnum', 'totalmoney', 'paysum'],
  figure: 'totalmoney',
  sums: [
    'backnum',
    'backmoney',
    'actualnum',
    'totalmoney',
    { field: 'paysum', title: 'collection' },
    'alipay',
    'weixinpay',
    'cash',
    'card',
    'mobilepay',
    'daishou',
    'remit',
  ],
  // Without a set id there is no customer to narrow the details to, so the row then opens nothing.
  opens: ({ id, dwname }, filter) =>
    isIdSet(id)
      ? saleDetailsLink(filter, { type: SortItemOptions.byCustomer, title: dwname, dwId: id })
      : undefined,
  // The title needs the same check, as the customer's page is found by the id alone.
  titleOpens: ({ id }) =>
    isIdSet(id) ? { screen: 'CustomerInfoNew2', payLoad: { id, secondTabIndex: 1 } } : undefined,
});

/** Sales by customer. */
@injectable()
export class SaleSumByCustomerStore extends ReportStore<CustomerSales> {
  constructor(api: SaleSumApi) {
    super({ ...salesByCustomer(api), hasPeriodInSearchBar: true });
  }
}
