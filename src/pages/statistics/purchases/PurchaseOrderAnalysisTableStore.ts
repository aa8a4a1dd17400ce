/*
 * Combines the purchase order lists by style, provider and shop as tabs of one screen. Each tab
 * brings its own screen and store, while this store only supplies the titles and decides which
 * tabs are offered.
 */
import { container, injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { ReportTabsStore } from '@/components/report/ReportTabsStore';
import { reportTabsScreen } from '@/components/report/reportTabsScreen';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { term } from '@/core/params/term';
import { PurchaseOrderByProvScreen } from './PurchaseOrderByProvStore';
import { PurchaseOrderByShopScreen } from './PurchaseOrderByShopStore';
import { PurchaseOrderByStyleScreen } from './PurchaseOrderByStyleStore';

const { t } = i18n;

/** What was ordered from providers, and what is still to come. */
@injectable()
export class PurchaseOrderAnalysisTableStore extends ReportTabsStore {
  constructor() {
    // Shared by the three tabs through the shorthand property, so a change here affects them all.
    const hasDetails = true;
    super({
      title: '_home.purchaseOrderAnalysis',
      tabs: [
        {
          key: 'byStyle',
          // A function, so that the wording is looked up when the title is asked for and not when
          // the store is built.
          title: () => t('by', { name: term.byGoodsName }),
          Screen: PurchaseOrderByStyleScreen,
          hasDetails,
        },
        {
          key: 'byProvider',
          title: () => t('by', { name: t('provider') }),
          Screen: PurchaseOrderByProvScreen,
          // Users without the right to see providers do not get this tab. The right is read at
          // each call, not once in the constructor.
          isOffered: () => container.resolve(BizParamsStore).isSensitiveProvide(),
          hasDetails,
        },
        {
          key: 'byShop',
          title: () => t('by', { name: t('shop') }),
          Screen: PurchaseOrderByShopScreen,
          hasDetails,
        },
      ],
    });
  }
}

export const PurchaseOrderAnalysisTableScreen = reportTabsScreen(PurchaseOrderAnalysisTableStore);
