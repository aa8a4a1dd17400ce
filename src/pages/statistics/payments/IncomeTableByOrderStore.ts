/*
 * Declares a report with one row for each bill or collection and the money it brought in. The
 * class has no logic of its own: its constructor hands a definition to `ReportStore`, and
 * `reportScreen` makes the screen from the class.
 */
import { injectable } from '@client/base/container/storeContainer';
import { ServerBillType } from '@client/contract/bills';
import type { OrderIncome } from '@client/contract/statistics';
import { clerkRow, customerRow, shopRow } from '@/components/list-filter/rowMakers';
import { ReportStore } from '@/components/report/ReportStore';
import { cost, salesMoney, text } from '@/components/report/reportFields';
import { name } from '@/components/report/reportHeads';
import { reportScreen } from '@/components/report/reportScreen';
import { StatisticsApi } from '@/core/api/StatisticsApi';

/**
 * Shared by `sort`, `row` and `sums`, so the order here is the order in all three. A further
 * amount also needs its entry in `fields`.
 */
const AMOUNTS = ['total', 'received', 'debt', 'cost', 'profit'] as const;

/** What each sales bill has brought in, and each payment for several bills. */
@injectable()
export class IncomeTableByOrderStore extends ReportStore<OrderIncome> {
  constructor(api: StatisticsApi) {
    // The profit uses the `cost` helper like the cost itself, since total and profit together give
    // the cost away: 400 less 150 is 250.
    super({
      title: '_statistics.incomeByOrder',
      request: api.fetchIncomeByOrder,
      filtersIn: 'jsonParam',
      search: 'billNoOrClientName',
      placeholder: 'billNoOrCustomerHint',
      hasPeriodInSearchBar: true,
      filters: () => [shopRow('shopid'), customerRow('dwid'), clerkRow('deliver')],
      head: name('billno'),
      fields: {
        dwname: text('customer'),
        prodate: text('date'),
        shopname: text('shop'),
        total: salesMoney('saleSum'),
        received: salesMoney('realReceive'),
        debt: salesMoney('unPay'),
        cost: cost('cost'),
        profit: cost('_statistics.profit'),
      },
      sort: ['prodate', ...AMOUNTS],
      row: ['dwname', 'prodate', 'shopname', ...AMOUNTS],
      figure: 'total',
      sums: AMOUNTS,
      // A collection opens by its `id` alone. Any other type opens the bill page, which also gets
      // `billno`, under the name `orderNo`.
      opens: ({ id, billno, type }) =>
        type === ServerBillType.collection
          ? { screen: 'CollectionRecordDetail', payLoad: { id } }
          : { screen: 'NewBillDetail', payLoad: { id, orderNo: billno } },
    });
  }
}

export const IncomeTableByOrderScreen = reportScreen(IncomeTableByOrderStore);
