import type { BillBody, BillLoad, BillRecord, BillSaveResult } from './bills';
import { byInterface, type ListParams, type ListResult, type RecordResult } from './operation';

/** Receiving goods that a provider has announced. */
export const deliveryAheadOps = {
  list: byInterface<ListParams, ListResult<{ id: string; billno: string }>>('ql-22315'),
  load: byInterface<BillLoad, RecordResult<BillRecord>>('qf-22315'),
  save: byInterface<{ jsonparam: BillBody }, BillSaveResult>('sf-22315-1'),
};
