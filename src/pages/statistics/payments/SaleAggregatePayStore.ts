/*
 * Declares the report of payments by code, with its search, filters, columns, total and link. The
 * constructor only passes this definition to `ReportStore`, and `reportScreen` makes the screen
 * from the class. Filter and column both take their wording from `paymentState`, so they name a
 * state alike.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { AggregatePayment } from '@client/contract/statistics';
import { choiceRow, customerRow, option, shopRow, todayRow } from '@/components/list-filter/rowMakers';
import { ReportStore } from '@/components/report/ReportStore';
import { salesMoney, text } from '@/components/report/reportFields';
import { name } from '@/components/report/reportHeads';
import { reportScreen } from '@/components/report/reportScreen';
import { StatisticsApi } from '@/core/api/StatisticsApi';
import { paymentState } from './paymentState';

const { t } = i18n;

/** The payments by a code that customers scanned. */
@injectable()
export class SaleAggregatePayStore extends ReportStore<AggregatePayment> {
  constructor(api: StatisticsApi) {
    // The `refundFlag` column makes a string of the flag first, because `paymentState` compares
    // with '1' strictly and a number 1 would read as paid.
    super({
      title: '_statistics.paidByCode',
      request: api.fetchAggregatePayments,
      filtersIn: 'jsonParam',
      search: 'billNoOrClientName',
      placeholder: 'billNoOrCustomerHint',
      // The value sent and the label come from the same flag: '0' is labelled as paid and '1' as
      // refunded.
      filters: () => [
        todayRow(),
        shopRow('shopid'),
        customerRow('dwid'),
        choiceRow(
          'refundFlag',
          t('status'),
          option(t('all'), '', true),
          option(paymentState('0'), '0'),
          option(paymentState('1'), '1'),
        ),
      ],
      head: name('billno'),
      fields: {
        amount: salesMoney('money'),
        dwname: text('customer'),
        prodate: text('date'),
        shopname: text('shop'),
        refundFlag: { ...text('status'), show: (flag) => paymentState(String(flag)) },
      },
      sort: ['prodate', 'amount'],
      row: ['dwname', 'prodate', 'shopname', 'refundFlag', 'amount'],
      figure: 'amount',
      sums: ['amount'],
      // These are the fields of `AggregatePaymentParams`. The detail page fetches the rest itself,
      // and a field left out here would be missing from its request.
      opens: ({ id, bizType, bizOrderId, refundFlag }) => ({
        screen: 'SaleAggregatePayDetail',
        payLoad: { id, bizType, bizOrderId, refundFlag },
      }),
    });
  }
}

export const SaleAggregatePayScreen = reportScreen(SaleAggregatePayStore);
