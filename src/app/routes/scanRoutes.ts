/*
 * Declares the RFID and scanning pages and maps each to a loader that imports its screen on
 * demand. Scanned values travel between pages as route parameters, in read-only arrays where they
 * are plain strings.
 */
import type { ScanBillingParams } from '@/billing/scan/ScanBillingParams';
import type { RFIDScanParams } from '@/pages/RFID/bind-scan/RFIDScanParams';
import { defineRoutes } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    RFIDBind: { scanData: readonly string[] };
    RFIDBindRecord: undefined;
    RFIDDebug: undefined;
    /**
     * Both levels are optional, so the screen can meet no parameters at all, an object without
     * `epcids`, or a list, which may be empty.
     */
    RFIDQuery: { epcids?: readonly string[] } | undefined;
    RFIDScan: RFIDScanParams | undefined;
    ScanBillingPage: ScanBillingParams;
    SmartScanner: undefined;
  }
}

export const scanRoutes = defineRoutes({
  RFIDBind: () => import('@/pages/RFID/bind-form/RFIDBindScreen').then((page) => page.RFIDBindScreen),
  RFIDBindRecord: () =>
    import('@/pages/RFID/bind-record/RFIDBindRecordScreen').then((page) => page.RFIDBindRecordScreen),
  RFIDDebug: () => import('@/pages/RFID/debug/RFIDDebugView').then((page) => page.RFIDDebugView),
  RFIDQuery: () => import('@/pages/RFID/query/RFIDQueryScreen').then((page) => page.RFIDQueryScreen),
  // The route is `RFIDScan`, but the screen is the one for scanning to bind.
  RFIDScan: () => import('@/pages/RFID/bind-scan/RFIDBindScanScreen').then((page) => page.RFIDBindScanScreen),
  ScanBillingPage: () =>
    import('@/pages/scan/scan-billing/ScanBillingScreen').then((page) => page.ScanBillingScreen),
  SmartScanner: () =>
    import('@/pages/scan/smart-scanner/SmartScannerScreen').then((page) => page.SmartScannerScreen),
});
