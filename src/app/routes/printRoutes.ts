import { defineRoutes, notBuilt } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    ConnectBluePrinter: undefined;
  }
}

export const printRoutes = defineRoutes({
  BatchPrintBarCode: notBuilt,
  ConnectBluePrinter: () =>
    import('@/pages/printer-settings/ConnectBluePrinterScreen').then((page) => page.ConnectBluePrinterScreen),
  PrintBarCodeBatch: notBuilt,
  PrintTemplateScreen: notBuilt,
});
