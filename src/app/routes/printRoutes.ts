/*
 * Gives the printer settings and label printing pages their route names, parameter types and
 * loaders. Callers are typed by the entries merged into `RouteParamList`, and `printRoutes`
 * imports a page when its loader runs.
 */
import type { BillLabelsParams } from '@/core/print/openBillLabels';
import { defineRoutes } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    /** `printInfo`, a print program's configuration code, starts the guided set-up. */
    AddPrinterScreen: { printInfo?: object } | undefined;
    BatchPrintBarCode: BillLabelsParams;
    ConnectBluePrinter: undefined;
    /**
     * The ids are read-only to the page and may mix strings and numbers, so `1` and `'1'` are
     * different values unless they are converted before comparing. `onPrinted` passes nothing
     * back.
     */
    PrintBarCodeBatch: { styleIds?: readonly (string | number)[]; onPrinted?(): void } | undefined;
    PrinterReceiveH5Screen: undefined;
    PrintTemplateScreen: undefined;
    SelectPrintModeScreen: undefined;
  }
}

export const printRoutes = defineRoutes({
  AddPrinterScreen: () =>
    import('@/pages/printer-settings/AddPrinterScreen').then((page) => page.AddPrinterScreen),
  // Easily confused with `PrintBarCodeBatch`: this one takes the parameters of `openBillLabels`,
  // the other a list of style ids.
  BatchPrintBarCode: () =>
    import('@/components/batch-print-barcode/BatchPrintBarCodeScreen').then(
      (page) => page.BatchPrintBarCodeScreen,
    ),
  ConnectBluePrinter: () =>
    import('@/pages/printer-settings/ConnectBluePrinterScreen').then((page) => page.ConnectBluePrinterScreen),
  PrintBarCodeBatch: () =>
    import('@/pages/goods-flow/print-barcode-batch/PrintBarCodeBatchScreen').then(
      (page) => page.PrintBarCodeBatchScreen,
    ),
  PrinterReceiveH5Screen: () =>
    import('@/pages/printer-settings/PrinterReceiveH5Screen').then((page) => page.PrinterReceiveH5Screen),
  PrintTemplateScreen: () =>
    import('@/pages/printer-settings/PrintTemplateScreen').then((page) => page.PrintTemplateScreen),
  SelectPrintModeScreen: () =>
    import('@/pages/printer-settings/SelectPrintModeScreen').then((page) => page.SelectPrintModeScreen),
});
