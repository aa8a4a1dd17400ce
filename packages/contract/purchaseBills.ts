import type {
  BillBody,
  BillId,
  BillLoad,
  BillRecord,
  BillSaveResult,
  PendingBillFilter,
  PendingBillRow,
  TicketPage,
} from './bills';
import {
  byApiKey,
  byInterface,
  byNewInterface,
  type ListParams,
  type ListResult,
  type RecordResult,
} from './operation';
import type { Id } from './session';

export interface PurchaseBillBody extends BillBody {
  /** The provider. */
  dwid?: Id;
  /** The clerk; defaults to the user. */
  deliver?: Id;
}

export interface PurchaseBillRecord extends BillRecord {
  /** The provider. */
  dwid: string;
  show_dwid: string;
  deliver: string;
  show_deliver: string;
}

export const purchaseBillOps = {
  load: byNewInterface<BillLoad, RecordResult<PurchaseBillRecord>>('qf-purchase-bill'),
  save: byNewInterface<{ jsonparam: PurchaseBillBody }, BillSaveResult>('sf-purchase-bill'),
  /** Also disables pending bills. */
  disable: byInterface<BillId>('cs-cancel-purchase-bill'),
  ticketPage: byApiKey<{ id: string }, TicketPage>('qv-ticket-getPurchaseBillHtml'),
  pendingList: byInterface<ListParams<PendingBillFilter>, ListResult<PendingBillRow>>('ql-purchase-pending'),
};
