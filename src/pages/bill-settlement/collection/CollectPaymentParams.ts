import type { CollectionFields, VerifiedAmount } from '@client/contract/collections';
import type { Id } from '@client/contract/session';
import type { BillType } from '@/billing/BillType';
import type { BillPartner } from '@/billing/billRecord';
import type { VertifyData } from '@/billing/money/payFill';
import type { BillSettlementParams } from '@/billing/save/settlementParams';

/** The earlier bills that a payment settles. */
export interface VerifyData extends VertifyData {
  /** Only when the bills were chosen by date. */
  finpayVerifyBillDateList?: VerifiedAmount[];
}

/** The pay fields of a save. */
export type PayFields = CollectionFields & Record<string, unknown>;

/** What a bill form passes that shows the page in place of the settlement page. It keeps the pay items itself. */
type BillHost = Pick<
  BillSettlementParams,
  | 'payItems'
  | 'getBottomSumItems'
  | 'completeHandler'
  | 'onFormItemTitleClick'
  | 'handleUnPay'
  | 'vertifyChange'
>;

export interface CollectPaymentParams extends Partial<BillHost> {
  /** Without a customer and a bill the page asks for the customer first. */
  customer?: BillPartner;
  vertifyData?: VerifyData;
  /** Called after a collection was saved. */
  completeCallBack?(): void;
  /** A bill form shows the page, and passes what `BillHost` names. */
  isFromBill: boolean;
  /** What was paid on the form's bill before. */
  historyPayTotal?: number;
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
