import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { PurchaseLineRow } from '@client/contract/purchaseBills';
import { PurchaseSumTarget } from '@client/contract/purchaseSums';
import { ReportStore } from '@/components/report/ReportStore';
import { reportScreen } from '@/components/report/reportScreen';
import { PurchaseFlowApi } from '@/core/api/PurchaseFlowApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { purchaseLineReport } from '@/pages/purchase-flow/purchaseLineReport';

const { t } = i18n;

/** The lines of purchase bills, which can be exported in two layouts. */
@injectable()
export class PurchageBillDetailsListStore extends ReportStore<PurchaseLineRow> {
  constructor(api: PurchaseFlowApi, params: BizParamsStore) {
    super({
      ...purchaseLineReport(api, params),
      keyOf: 'content',
      opens: 'details',
      exports: [
        { format: 'pdf', target: PurchaseSumTarget.lines, title: t('exportPurchasesAsPdf') },
        {
          format: 'pdf',
          target: PurchaseSumTarget.linesWithSizeColumns,
          title: params.getSizeName() + t('_export.tableHeaderMode'),
        },
      ],
    });
  }
}

export const PurchageBillDetailsListScreen = reportScreen(PurchageBillDetailsListStore, { isSplit: false });
