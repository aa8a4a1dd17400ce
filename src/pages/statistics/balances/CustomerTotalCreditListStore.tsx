/*
 * Lists each customer's balance over all shops, with the time since the last purchase and the last
 * payment. PeriodBalanceStore makes two modes of this one definition, with and without the period
 * balance, and the header button switches between them. A row opens the customer's bills and takes
 * the period of the filter along.
 */
import { injectable } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { i18n } from '@client/base/i18n/i18n';
import type { CustomerBalance } from '@client/contract/balances';
import { PrintType } from '@client/contract/printTypes';
import { customerRow } from '@/components/list-filter/rowMakers';
import { pdfAndExcel } from '@/components/page-tableview/ExportMenu';
import { balance, optionalText } from '@/components/report/reportFields';
import { reportScreen } from '@/components/report/reportScreen';
import { CustomerSumApi } from '@/core/api/CustomerSumApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { customerHead } from './customerHead';
import { PeriodBalanceButton } from './PeriodBalanceButton';
import { PeriodBalanceStore } from './PeriodBalanceStore';
import { periodFilter } from './periodFilter';
import { signRow } from './signRow';

/**
 * Shared by the three exports, and the sole param that they send.
 */
const target = '1350';

/** Each customer's balance with all shops. */
@injectable()
export class CustomerTotalCreditListStore extends PeriodBalanceStore<CustomerBalance> {
  constructor(api: CustomerSumApi, bizParams: BizParamsStore) {
    super({
      title: '_table.customerTotalCreditList',
      request: api.fetchCustomerTotalCreditList,
      search: 'dwname',
      searched: 'customer',
      // The codes match those of periodBalanceType in PeriodBalanceStore but not those of the list
      // by shop: '1' means credits here and debts there, so a sign row cannot be copied from one
      // list to the other.
      filters: () => [
        customerRow('dwid'),
        signRow('balanceType', i18n.t('balance'), { debts: '2', credits: '1' }),
      ],
      head: ({ dwname, phone, sellerName }) =>
        customerHead(dwname, [
          ['_customer.phoneNumber', bizParams.customerPhone(phone)],
          ['clerk', sellerName],
        ]),
      fields: {
        dwbalance: balance('balance'),
        periodBalance: balance('aBalance'),
        // Without a value the customer has never bought.
        lastBuyDays: optionalText('daysSinceLastPurchase'),
        lastPaidDate: {
          ...optionalText('lastPayment'),
          // Stands after the spread and so replaces any show that optionalText brings. A missing
          // or empty day gives an empty text without a call of stringFromDate.
          show: (day) => (day ? dateUtil.stringFromDate(String(day), 'YY-MM-DD') : ''),
        },
      },
      sort: ['dwbalance', 'periodBalance', 'lastPaidDate'],
      row: ['dwbalance', 'periodBalance', 'lastBuyDays', 'lastPaidDate'],
      figure: 'dwbalance',
      sums: ['dwbalance', 'periodBalance'],
      // No shop goes along, unlike in the list by shop, because the figure covers all of them.
      opens: ({ id: dwid, dwname: title }, filter) => ({
        screen: 'CustomerTotalCreditDetails',
        payLoad: { dwid, title, period: periodFilter(filter) },
      }),
      exports: [
        ...pdfAndExcel(target),
        { format: 'print', target, printType: PrintType.CustomerTotalCredit },
      ],
      // Intended: the export has all customers, whatever the filters.
      exportParams: () => ({ target }),
    });
  }
}

export const CustomerTotalCreditListScreen = reportScreen(CustomerTotalCreditListStore, {
  headerItem: <PeriodBalanceButton />,
});
