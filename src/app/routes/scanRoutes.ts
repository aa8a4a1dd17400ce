import { defineRoutes, notBuilt } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    SmartScanner: undefined;
  }
}

export const scanRoutes = defineRoutes({
  RFIDBindRecord: notBuilt,
  RFIDQuery: notBuilt,
  RFIDScan: notBuilt,
  ScanBillingPage: notBuilt,
  SmartScanner: () =>
    import('@/pages/scan/smart-scanner/SmartScannerScreen').then((page) => page.SmartScannerScreen),
});
