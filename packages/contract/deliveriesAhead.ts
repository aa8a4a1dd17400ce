import type { BillBody, BillLineRecord, BillLoad, BillRecord, BillSaveResult, Figure } from './bills';
import {
  byInterface,
  type DateFilter,
  type ListParams,
  type ListResult,
  type RecordResult,
} from './operation';
import type { Id } from './session';

/** Goods that a provider has delivered ahead of the purchase bill, and that are still to be received. */
export interface DeliveryAheadRow {
  id: string;
  billno: string;
  prodate: string;
  dwid: string;
  /** Missing for a user who may not see providers. */
  dwname: string;
  invid: string;
  invname: string;
  /** Still to receive. */
  totalnum: string;
  rem: string;
}

export interface DeliveryAheadLine
  extends Omit<BillLineRecord, 'pk' | `mat_propdres_${string}` | `show_mat_propdres_${string}`> {
  pk: string;
  styleid: string;
  /** The style code. */
  show_styleid: string;
  mat_propdres_style_name: string;
  mat_propdres_style_unit: string;
  fileid: string;
  fileidSigned: string;
  colorid: string;
  show_colorid: string;
  sizeid: string;
  show_sizeid: string;
  /** The part of `num` that is stocked in already. */
  puredpreindetPurednum: string;
}

export interface DeliveryAheadRecord extends Omit<BillRecord, 'details'> {
  dwid: string;
  show_dwid: string;
  invid: string;
  show_invid: string;
  details: DeliveryAheadLine[];
}

interface DeliveryAheadBody extends BillBody {
  dwid?: Id;
  /** The shop that receives the goods. */
  invid?: Id;
  enableSkip?: 0 | 1;
  totalmoney?: Figure;
}

export const deliveryAheadOps = {
  list: byInterface<
    ListParams<DateFilter & Pick<DeliveryAheadRow, 'billno' | 'dwid' | 'invid'>>,
    ListResult<DeliveryAheadRow>
  >('ql-22315'),
  load: byInterface<BillLoad, RecordResult<DeliveryAheadRecord>>('qf-22315'),
  /** Makes a purchase bill of the received goods. Refuses an outdated `version`. */
  save: byInterface<{ jsonparam: DeliveryAheadBody }, BillSaveResult & { val: string }>('sf-22315-1'),
};
