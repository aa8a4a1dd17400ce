import type { BillBody, BillLineRecord, BillRecord, BillSaveResult } from './bills';
import {
  byInterface,
  byNewInterface,
  type ListParams,
  type ListResult,
  type RecordResult,
} from './operation';
import type { Id } from './session';

/** The transfer that the service proposes for what a requisition still asks for. */
export interface ProposedTransfer extends BillRecord {
  /** The requisition. */
  billid: string;
  invidref: string;
  show_invidref: string;
  details: (BillLineRecord & {
    /** JSON text of a list of names. */
    locationNames?: string;
  })[];
}

/** Answering a requisition with a transfer. */
export const requisitionTransferOps = {
  list: byInterface<ListParams, ListResult<{ id: string; billno: string }>>('ql-2324'),
  load: byNewInterface<{ jsonparam: { pk: Id; action: 'add' } }, RecordResult<ProposedTransfer>>(
    'qf-22042-1',
  ),
  save: byNewInterface<{ jsonparam: BillBody }, BillSaveResult>('sf-22042-1'),
};
