/*
 * Gathers the five order reports, by style, customer, clerk, provider and shop, as tabs of one
 * page. Each tab brings its own screen and store, and this store only says which tabs there are,
 * what they are called and when the one for providers is offered.
 */
import { container, injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { ReportTabsStore } from '@/components/report/ReportTabsStore';
import { type ReportText, textOf } from '@/components/report/reportFields';
import { reportTabsScreen } from '@/components/report/reportTabsScreen';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { term } from '@/core/params/term';
import { SaleOrderByCustomerScreen } from './SaleOrderByCustomerStore';
import { SaleOrderByProviderScreen } from './SaleOrderByProviderStore';
import { SaleOrderByShopScreen } from './SaleOrderByShopStore';
import { SaleOrderByStaffScreen } from './SaleOrderByStaffStore';
import { SaleOrderByStyleScreen } from './SaleOrderByStyleStore';

/**
 * Gives back a function, so the title is put together when it is asked for: by('customer') fills
 * the text of 'customer' into the pattern of 'by'.
 */
const by = (what: ReportText) => () => i18n.t('by', { name: textOf(what) });

/** How far the sale orders of a period have been delivered. */
@injectable()
export class SaleOrderAnalysisTableStore extends ReportTabsStore {
  constructor() {
    const hasDetails = true;
    super({
      title: '_home.orderAnalysis',
      tabs: [
        { key: 'byStyle', title: by(() => term.byGoodsName), Screen: SaleOrderByStyleScreen, hasDetails },
        { key: 'byCustomer', title: by('customer'), Screen: SaleOrderByCustomerScreen, hasDetails },
        { key: 'byStaff', title: by('clerk'), Screen: SaleOrderByStaffScreen, hasDetails },
        {
          key: 'byProvider',
          title: by('provider'),
          Screen: SaleOrderByProviderScreen,
          hasDetails,
          // The parameters are looked up at the time of the call, so the answer follows their
          // current state and not that at construction.
          isOffered: () => container.resolve(BizParamsStore).isSensitiveProvide(),
        },
        { key: 'byShop', title: by('shop'), Screen: SaleOrderByShopScreen, hasDetails },
      ],
    });
  }
}

export const SaleOrderAnalysisTableScreen = reportTabsScreen(SaleOrderAnalysisTableStore);
