import type { BillBody, BillId, BillLoad, BillRecord, BillSaveResult } from './bills';
import { byInterface, byNewInterface, type RecordResult } from './operation';
import type { Termination } from './owedGoods';
import type { Id } from './session';

export interface PurchaseOrderBody extends BillBody {
  /** The provider. */
  dwid?: Id;
  /** The person responsible; defaults to the user. */
  respopid?: Id;
}

export interface PurchaseOrderRecord extends BillRecord {
  dwid: string;
  show_dwid: string;
  respopid: string;
  show_respopid: string;
  /** The order's shop, as `shopid`. */
  invid: string;
  show_invid: string;
  /** Ordered and not yet received. */
  restnum: string;
}

export const purchaseOrderOps = {
  load: byNewInterface<BillLoad, RecordResult<PurchaseOrderRecord>>('qf-purchase-order'),
  save: byNewInterface<{ jsonparam: PurchaseOrderBody }, BillSaveResult>('sf-purchase-order'),
  disable: byInterface<BillId>('cs-cancel-purchase-order'),
  /** Terminates all that has not been received. */
  finish: byInterface<BillId>('cs-finish-purchase-order'),
  terminate: byInterface<Termination>('cs-partlyTerminalPurchaseOrder'),
};
