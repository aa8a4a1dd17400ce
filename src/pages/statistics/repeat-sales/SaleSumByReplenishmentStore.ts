/*
 * Puts the repeat sales reports by customer and by style on one page as tabs. The store holds only
 * the page title and the tabs, and each view loads its rows through its own store.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { ReportTabsStore } from '@/components/report/ReportTabsStore';
import { reportTabsScreen } from '@/components/report/reportTabsScreen';
import { term } from '@/core/params/term';
import { SaleSumByReplenishmentByCodeView } from './SaleByReplenishmentByCodeStore';
import { SaleSumByReplenishmentByCustomerView } from './SaleByReplenishmentByCustomerStore';

const { t } = i18n;

/** Sales to customers who had bought before. */
@injectable()
export class SaleSumByReplenishmentStore extends ReportTabsStore {
  constructor() {
    super({
      title: '_home.repeatSales',
      tabs: [
        {
          key: 'byCustomer',
          // Titles are functions, so they are translated when shown and not when the store is
          // created.
          title: () => t('by', { name: t('customer') }),
          Screen: SaleSumByReplenishmentByCustomerView,
        },
        {
          key: 'byCode',
          // The word for goods comes from term and not from a fixed text key, as in the purchase
          // order tabs.
          title: () => t('by', { name: term.byGoodsName }),
          Screen: SaleSumByReplenishmentByCodeView,
        },
      ],
    });
  }
}

export const SaleSumByReplenishmentScreen = reportTabsScreen(SaleSumByReplenishmentStore);
