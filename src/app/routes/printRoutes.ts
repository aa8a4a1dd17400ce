import type { BillLabelsParams } from '@/core/print/openBillLabels';
import { defineRoutes, notBuilt } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    BatchPrintBarCode: BillLabelsParams;
    ConnectBluePrinter: undefined;
    PrintBarCodeBatch: { styleIds?: readonly (string | number)[] } | undefined;
    PrintTemplateScreen: undefined;
  }
}

export const printRoutes = defineRoutes({
  BatchPrintBarCode: notBuilt,
  ConnectBluePrinter: () =>
    import('@/pages/printer-settings/ConnectBluePrinterScreen').then((page) => page.ConnectBluePrinterScreen),
  PrintBarCodeBatch: notBuilt,
  PrintTemplateScreen: notBuilt,
});
