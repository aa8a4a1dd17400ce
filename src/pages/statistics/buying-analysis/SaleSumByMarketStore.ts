/*
 * Puts two reports on the same purchases side by side as tabs, one by customer and one by style.
 * It holds no data itself; each tab brings a screen with its own store.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { ReportTabsStore } from '@/components/report/ReportTabsStore';
import { reportTabsScreen } from '@/components/report/reportTabsScreen';
import { term } from '@/core/params/term';
import { SaleSumBuCustomerMarketScreen } from './SaleSumBuCustomerMarketStore';
import { SaleSumByStlyeCodeMarketScreen } from './SaleSumByStlyeCodeMarketStore';

/**
 * Taken off `i18n` once, so it is called as a plain function below.
 */
const { t } = i18n;

/** Who buys what. */
@injectable()
export class SaleSumByMarketStore extends ReportTabsStore {
  constructor() {
    super({
      title: '_statistics.takeGoodsAnalyze',
      tabs: [
        {
          key: 'byCustomer',
          // A function, so the text is looked up when the tab asks for it and not when the store
          // is created.
          title: () => t('by', { name: t('customer') }),
          Screen: SaleSumBuCustomerMarketScreen,
          hasDetails: true,
        },
        {
          key: 'byCode',
          // Uses the configurable term for goods, which is likewise read at the time of the call.
          title: () => t('by', { name: term.byGoodsName }),
          Screen: SaleSumByStlyeCodeMarketScreen,
          hasDetails: true,
        },
      ],
    });
  }
}

export const TakeGoodsAnalysisFormScreen = reportTabsScreen(SaleSumByMarketStore);
