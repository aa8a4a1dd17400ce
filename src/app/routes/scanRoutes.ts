import { notBuilt, type RouteTable } from './route';

export const scanRoutes = {
  RFIDBindRecord: notBuilt,
  RFIDQuery: notBuilt,
  RFIDScan: notBuilt,
  ScanBillingPage: notBuilt,
  SmartScanner: notBuilt,
} satisfies RouteTable;
