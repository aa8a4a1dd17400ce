import type { BillRecord, PayState } from '@client/contract/bills';
import type { Id } from '@client/contract/session';
import type { Amount, BillLine } from './lines/billLine';
import type { VertifyData } from './money/payFill';

/** What the engine reads of a loaded bill. */
export interface LoadedBill extends VertifyData {
  pk?: Id;
  version?: Id;
  billno?: string;
  /** "9": a pending bill. */
  invalidflag?: Id;
  pricetype?: Id;
  maindiscount?: Amount;
  totalsum?: Amount;
  finpay_paysum?: Amount;
  /** What is open on the saved bill; negative while money is owed. */
  finpay_balance?: Amount;
  finpay_paystat?: PayState;
  /** A logistics company collects this amount. */
  finpay_agency?: Amount;
  /** See `BillRecord`. */
  agencyReceiptNo?: string;
  /** See `BillRecord`. */
  settledByOthers?: Amount;
  /** See `BillRecord`. */
  letOffByOthers?: Amount;
  details?: readonly BillLine[];
}

/** A loaded bill with a partner. Its form may have converted the lines. */
export type PartnerBill = Omit<BillRecord, 'details'> &
  LoadedBill & {
    /** The shop or warehouse that the goods leave. */
    invid?: string;
    show_invid?: string;
  };

/** The customer or provider of a bill. */
export interface BillPartner {
  id: Id;
  name?: string;
  /** "0" and "9" mean none. */
  pricetype?: Id;
  discount?: Amount;
  addr?: string;
  sellerid?: Id;
  balance?: Amount;
  score?: Amount;
}

/** A field of a server record as text, for fields that a form names at run time; empty when it is absent. */
export function fieldText(record: unknown, name: string): string {
  const value: unknown = typeof record === 'object' && record ? Reflect.get(record, name) : undefined;
  return typeof value === 'string' || typeof value === 'number' ? String(value) : '';
}
