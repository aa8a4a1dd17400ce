import type { LayerHandle } from '@client/base/dialogs/layers';
import { modalPortal } from '@client/base/dialogs/modalPortal';
import type { ExcelExportParams } from '@client/contract/exports';
import { ExcelExportModalView } from './ExcelExportModalView';

let shown: LayerHandle | undefined;

export function showExcelExport(params: ExcelExportParams): void {
  const dialog = <ExcelExportModalView params={params} onClose={dismissExcelExport} />;
  shown = modalPortal.show(dialog, { animation: false, unique: true });
}

export function dismissExcelExport(): void {
  void shown?.hide();
}

/** The dialog that has the server build a workbook, then saves or shares it. */
export const excelExportModal = { show: showExcelExport, dismiss: dismissExcelExport };
