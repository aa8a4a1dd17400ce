/*
 * Defines a report with one line per customer and day: what fell due, what was paid and the
 * balance. The constructor passes ReportStore the request, the filters for dates, customer and
 * shop, and the fields, of which the three amounts are also summed.
 */
import { injectable } from '@client/base/container/storeContainer';
import type { CustomerDay } from '@client/contract/balances';
import { customerRow, last30DaysRow, shopRow } from '@/components/list-filter/rowMakers';
import { ReportStore } from '@/components/report/ReportStore';
import { balance, salesMoney, text } from '@/components/report/reportFields';
import { name } from '@/components/report/reportHeads';
import { reportScreen } from '@/components/report/reportScreen';
import { CustomerSumApi } from '@/core/api/CustomerSumApi';

/** What each day changed in each customer's balance. */
@injectable()
export class CustomerSumByDateListStore extends ReportStore<CustomerDay> {
  constructor(api: CustomerSumApi) {
    super({
      title: '_balance.byDay',
      request: api.fetchCustomerSumByDateData,
      // Each call makes new rows, so nothing here holds on to a date range from the time the store
      // was created.
      filters: () => [last30DaysRow(), customerRow('dwid'), shopRow('shopid')],
      head: name('dwname'),
      fields: {
        prodate: text('date'),
        due: salesMoney('receivable'),
        paid: salesMoney('realReceive'),
        balance: balance('aBalance'),
      },
      sort: ['prodate', 'due', 'paid', 'balance'],
      row: ['prodate', 'due', 'paid', 'balance'],
      figure: 'balance',
      sums: ['balance', 'due', 'paid'],
    });
  }
}

/**
 * The definition has no opens, so a row leads to no further screen.
 */
export const CustomerSumByDateListScreen = reportScreen(CustomerSumByDateListStore, { isSplit: false });
