import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { SaleReturnTarget } from '@client/contract/saleSums';
import type { ExportItem } from '@/components/page-tableview/ExportMenu';
import { ReportTabsStore } from '@/components/report/ReportTabsStore';
import { reportTabsScreen } from '@/components/report/reportTabsScreen';
import { term } from '@/core/params/term';
import { SaleReturnByCustomerScreen } from './SaleReturnByCustomerStore';
import { SaleReturnByShopScreen } from './SaleReturnByShopStore';
import { SaleReturnByStaffScreen } from './SaleReturnByStaffStore';
import { SaleReturnByStyleScreen } from './SaleReturnByStyleStore';

const { t } = i18n;

const exportsOf = (target: string): ExportItem[] => [
  { format: 'pdf', target },
  { format: 'excel', target },
];

/** The returns of a period beside its sales. */
@injectable()
export class SaleReturnTableStore extends ReportTabsStore {
  constructor() {
    super({
      title: '_home.returnAnalysis',
      exportEvent: 'ReturnBillExport',
      tabs: [
        {
          key: 'byShop',
          title: () => t('by', { name: t('shop') }),
          Screen: SaleReturnByShopScreen,
          exports: exportsOf(SaleReturnTarget.byShop),
          hasDetails: true,
        },
        {
          key: 'byStyle',
          title: () => t('by', { name: term.byGoodsName }),
          Screen: SaleReturnByStyleScreen,
          exports: exportsOf(SaleReturnTarget.byStyle),
        },
        {
          key: 'byCustomer',
          title: () => t('by', { name: t('customer') }),
          Screen: SaleReturnByCustomerScreen,
          exports: exportsOf(SaleReturnTarget.byCustomer),
        },
        {
          key: 'byStaff',
          title: () => t('by', { name: t('clerk') }),
          Screen: SaleReturnByStaffScreen,
          exports: exportsOf(SaleReturnTarget.byStaff),
        },
      ],
    });
  }
}

export const SaleReturnTableScreen = reportTabsScreen(SaleReturnTableStore);
