import { ServiceSlot } from '@client/base/container/ServiceSlot';
import type { Navigation } from '@/core/navigation/Navigation';
import type { BillType } from '../BillType';
import type { BillPartner } from '../billRecord';
import type { BillLine } from '../lines/billLine';
import type { TagRead } from '../lines/countOnto';

export interface TagReadRequest {
  billType: BillType;
  /** False reads returned goods. */
  isWant: boolean;
  /** The reads are matched against `skus`, and only the reads are handed back. */
  isDeliver?: boolean;
  skus: readonly BillLine[];
  customer?: BillPartner;
  navigation: Navigation;
  onConfirm(reads: TagRead[]): void;
}

/** The sheet that reads RFID tags for a bill. */
export const rfidResultView = new ServiceSlot<{ showRFIDResultView(request: TagReadRequest): void }>(
  'RFIDResultView',
);
