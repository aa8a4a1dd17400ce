/*
 * Lists customer balances shop by shop, with the period balance as an extra figure. The definition
 * names periodBalance in sort, row and sums, and PeriodBalanceStore strips it while the figure is
 * hidden; the header button switches it. A row opens the customer's bills in that shop and passes
 * on the period of the filter.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { CustomerShopBalance } from '@client/contract/balances';
import { PrintType } from '@client/contract/printTypes';
import { choiceRow, clerkRow, option, shopRow } from '@/components/list-filter/rowMakers';
import { pdfAndExcel } from '@/components/page-tableview/ExportMenu';
import { balance, text } from '@/components/report/reportFields';
import { reportScreen } from '@/components/report/reportScreen';
import { CustomerSumApi } from '@/core/api/CustomerSumApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';
import { customerHead } from './customerHead';
import { PeriodBalanceButton } from './PeriodBalanceButton';
import { PeriodBalanceStore } from './PeriodBalanceStore';
import { periodFilter } from './periodFilter';
import { signRow } from './signRow';

const { t } = i18n;
/**
 * Shared by the PDF, Excel and print exports, and sent as an export param too.
 */
const target = '15001';

/** Each customer's balance in each shop. */
@injectable()
export class CustomerShopCreditStore extends PeriodBalanceStore<CustomerShopBalance> {
  constructor(api: CustomerSumApi, bizParams: BizParamsStore, userStore: UserStore) {
    // Finds a shop's id by its name, for rows that come without shopid. The result is undefined if
    // the shops are not loaded or none has the name; of two shops with one name the first counts.
    const shopNamed = (name?: string) =>
      userStore.basicDictModel.inv?.find((shop) => shop.name === name)?.id.toString();
    super({
      title: '_table.CustomerShopCredit',
      request: api.fetchCustomerShopCreditData,
      search: 'name',
      searched: 'customer',
      filters: () => [
        shopRow('invid'),
        clerkRow('sellerid'),
        // Intended: the codes differ from those of the period balance.
        signRow('deflag', t('balance'), { debts: '1', credits: '0' }),
        choiceRow(
          'alarm',
          t('_customer.alarmbalance'),
          option(t('all'), '', true),
          option(t('Yes'), '1'),
          option(t('No'), '0'),
        ),
      ],
      head: ({ name, code, invname }) =>
        customerHead(name, [
          ['_customer.phone', bizParams.customerPhone(code)],
          ['shop', invname],
        ]),
      fields: {
        balance: balance('balance'),
        num: text('daysSincePurchase'),
        periodBalance: balance('aBalance'),
      },
      sort: ['num', 'balance', 'periodBalance'],
      row: ['balance', 'num', 'periodBalance'],
      figure: 'balance',
      sums: ['balance', 'periodBalance'],
      // A row { id: '2002', invname } without dwid and shopid opens customer '2002' in the shop of
      // that name. The defaults read id and invname, so these two must stand before them in the
      // pattern. They apply to undefined, not to null or an empty string.
      opens: ({ id, dwid = id, invname, shopid = shopNamed(invname), name: title }, filter) => ({
        screen: 'CustomerShopCreditDetailsList',
        payLoad: { dwid, shopid, title, period: periodFilter(filter) },
      }),
      exports: [...pdfAndExcel(target), { format: 'print', target, printType: PrintType.CustomerShopCredit }],
      // Intended: the export has the period balance even while the list hides it, and an order of its own.
      exportParams: ({ sortField: _, sortfieldOrder: __, ...params }) => ({
        ...params,
        target,
        needPeriodBalance: 1,
      }),
    });
  }
}

export const CustomerShopCreditScreen = reportScreen(CustomerShopCreditStore, {
  headerItem: <PeriodBalanceButton />,
});
