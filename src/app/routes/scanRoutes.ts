import { defineRoutes, notBuilt } from './route';

export const scanRoutes = defineRoutes({
  RFIDBindRecord: notBuilt,
  RFIDQuery: notBuilt,
  RFIDScan: notBuilt,
  ScanBillingPage: notBuilt,
  SmartScanner: notBuilt,
});
