/*
 * Opens the scanning and RFID pages with sample tags in place of a reader. The query page gets
 * seven bound tags and one unbound, eight in all, so it meets both kinds.
 */
import { boundSampleTags, unboundSampleTags } from '@client/platform/rfid-reader/sampleTags';
import { BillType } from '../../src/billing/BillType';
import { ignore, type RouteSamples } from './RouteSample';

export const scanSamples: RouteSamples = {
  RFIDBind: { params: { scanData: unboundSampleTags(2) } },
  RFIDBindRecord: {},
  RFIDDebug: { startsEmpty: true },
  RFIDQuery: { params: { epcids: [...boundSampleTags(7), ...unboundSampleTags(1)] } },
  RFIDScan: {},
  ScanBillingPage: { startsEmpty: true, params: { billType: BillType.Sale, completeHanlder: ignore } },
  SmartScanner: { startsEmpty: true },
};
