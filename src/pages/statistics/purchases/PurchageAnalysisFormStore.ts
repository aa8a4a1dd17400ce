import { container, injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { PurchaseSumTarget } from '@client/contract/purchaseSums';
import { pdfAndExcel } from '@/components/page-tableview/ExportMenu';
import { ReportTabsStore } from '@/components/report/ReportTabsStore';
import { reportTabsScreen } from '@/components/report/reportTabsScreen';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { term } from '@/core/params/term';
import { PurchageSumByCodeView } from './PurchageByCodeStore';
import { PurchageSumByBrandView } from './PurchageSumByBrandStore';
import { PurchageSumByClassView } from './PurchageSumByClassStore';
import { PurchageSumByProviderView } from './PurchageSumByProviderStore';

const { t } = i18n;

/** What was bought, from whom, and what went back. */
@injectable()
export class PurchageAnalysisFormStore extends ReportTabsStore {
  constructor() {
    const target = PurchaseSumTarget.byCode;
    super({
      title: '_home.purchaseAnalysis',
      exportEvent: 'PurchaseAnalyseBilllExport',
      tabs: [
        {
          key: 'byProvider',
          title: () => t('by', { name: t('provider') }),
          Screen: PurchageSumByProviderView,
          isOffered: () => container.resolve(BizParamsStore).isSensitiveProvide(),
        },
        {
          key: 'byCode',
          title: () => t('by', { name: term.styleNumName }),
          Screen: PurchageSumByCodeView,
          exports: pdfAndExcel(target),
        },
        { key: 'byClass', title: () => t('by', { name: t('class') }), Screen: PurchageSumByClassView },
        { key: 'byBrand', title: () => t('by', { name: t('brand') }), Screen: PurchageSumByBrandView },
      ],
    });
  }
}

export const PurchageAnalysisScreen = reportTabsScreen(PurchageAnalysisFormStore);
