import type { BillLine } from '@/billing/lines/billLine';

export interface RFIDScanParams {
  /** The tags are read to be traced, not bound. */
  isQuery?: boolean;
  /** Called with no lines when the user closes the page. */
  completeHanlder?(lines: BillLine[]): void;
}
