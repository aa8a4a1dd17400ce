import type { ScanBillingParams } from '@/billing/scan/ScanBillingParams';
import { defineRoutes, notBuilt } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    ScanBillingPage: ScanBillingParams;
    SmartScanner: undefined;
  }
}

export const scanRoutes = defineRoutes({
  RFIDBindRecord: notBuilt,
  RFIDQuery: notBuilt,
  RFIDScan: notBuilt,
  ScanBillingPage: () =>
    import('@/pages/scan/scan-billing/ScanBillingScreen').then((page) => page.ScanBillingScreen),
  SmartScanner: () =>
    import('@/pages/scan/smart-scanner/SmartScannerScreen').then((page) => page.SmartScannerScreen),
});
