import type { VerificationFields } from '@client/contract/bills';
import type { CollectionFields, VerifiedAmount } from '@client/contract/collections';
import type { Id } from '@client/contract/session';
import type { BillType } from '@/billing/BillType';
import type { BillPartner } from '@/billing/billRecord';

/** The earlier bills that a payment settles. */
export interface VerifyData extends VerificationFields {
  /** Only when the bills were chosen by date. */
  finpayVerifyBillDateList?: VerifiedAmount[];
}

/** The pay fields of a save. */
export type PayFields = CollectionFields & { hashkey: string } & Record<string, unknown>;

export interface CollectPaymentParams {
  /** Without a customer and a bill the page asks for the customer first. */
  customer?: BillPartner;
  vertifyData?: VerifyData;
  /** Called after a collection was saved. */
  completeCallBack?(): void;
  isFromBill: boolean;
  /** The bill that is settled. */
  billId?: string;
  billType?: BillType;
  /** The bill's balance; negative while money is owed. */
  oweMoney?: string;
  /** Saves the payment on the bill `billId`. Rejects with what the user is told. */
  save?(fields: PayFields): Promise<void>;
  payDate?: string;
  deliverId?: Id;
  /** The width of the panel that shows the page on a pad. */
  width?: number;
}
