import type { BillId, BillLoad, BillRecord } from './bills';
import { byInterface, byNewInterface, type RecordResult } from './operation';

/** `shopid` is the sending shop. */
export interface TransferOutRecord extends BillRecord {
  shop_name: string;
  /** The receiving shop. */
  invidref: string;
  show_invidref: string;
  deliver: string;
  show_deliver: string;
}

export const transferOutOps = {
  load: byNewInterface<BillLoad, RecordResult<TransferOutRecord>>('qf-22031-1'),
  disable: byInterface<BillId>('cs-cancel-moveout-bill'),
};
