import { EventBus } from '@client/base/events/EventBus';
import { useEffect } from 'react';

export type ReportExportEvent =
  'CurrentStockExport' | 'PurchaseAnalyseBilllExport' | 'ReturnBillExport' | 'SaleAnalyseBilllExport';

export type ExportParams = Record<string, unknown>;

/** Answers a page's export event with the parameters of the list in the tab `tabMode`. */
export function useReportExport(
  list: { getPdfParam(): ExportParams },
  tabMode: string,
  event: ReportExportEvent | undefined,
  setExportParams: (params: ExportParams) => void,
): void {
  useEffect(() => {
    if (!event) return;
    return EventBus.addListener(event, (asked) => {
      if (asked.tabMode === tabMode) setExportParams(list.getPdfParam());
    }).remove;
  }, [list, tabMode, event, setExportParams]);
}
