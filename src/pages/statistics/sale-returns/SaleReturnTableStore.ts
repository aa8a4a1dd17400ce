/*
 * Joins the four return reports into one page with a tab for each. The tabs bring their own stores
 * and requests, while this store holds what surrounds them: the title, the export event and the
 * exports of each tab.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { SaleReturnTarget } from '@client/contract/saleSums';
import { pdfAndExcel } from '@/components/page-tableview/ExportMenu';
import { ReportTabsStore } from '@/components/report/ReportTabsStore';
import { reportTabsScreen } from '@/components/report/reportTabsScreen';
import { term } from '@/core/params/term';
import { SaleReturnByCustomerScreen } from './SaleReturnByCustomerStore';
import { SaleReturnByShopScreen } from './SaleReturnByShopStore';
import { SaleReturnByStaffScreen } from './SaleReturnByStaffStore';
import { SaleReturnByStyleScreen } from './SaleReturnByStyleStore';

const { t } = i18n;

/** The returns of a period beside its sales. */
@injectable()
export class SaleReturnTableStore extends ReportTabsStore {
  constructor() {
    // The key of a tab is what tabMode in the route parameters refers to, such as byCustomer.
    // Without a tabMode the page opens on the first tab, so the order matters.
    super({
      title: '_home.returnAnalysis',
      exportEvent: 'ReturnBillExport',
      tabs: [
        {
          key: 'byShop',
          // Titles are functions, so they are translated when they are shown. Of the four reports
          // only this one defines a link behind its rows, which goes with hasDetails below.
          title: () => t('by', { name: t('shop') }),
          Screen: SaleReturnByShopScreen,
          exports: pdfAndExcel(SaleReturnTarget.byShop),
          hasDetails: true,
        },
        {
          key: 'byStyle',
          // The word for a style comes from term instead of a fixed translation key.
          title: () => t('by', { name: term.byGoodsName }),
          Screen: SaleReturnByStyleScreen,
          exports: pdfAndExcel(SaleReturnTarget.byStyle),
        },
        {
          key: 'byCustomer',
          title: () => t('by', { name: t('customer') }),
          Screen: SaleReturnByCustomerScreen,
          exports: pdfAndExcel(SaleReturnTarget.byCustomer),
        },
        {
          key: 'byStaff',
          title: () => t('by', { name: t('clerk') }),
          Screen: SaleReturnByStaffScreen,
          exports: pdfAndExcel(SaleReturnTarget.byStaff),
        },
      ],
    });
  }
}

export const SaleReturnTableScreen = reportTabsScreen(SaleReturnTableStore);
