import type { Id } from '@client/contract/session';
import type { BillPartner } from '@/billing/billRecord';
import type { VerifyData } from './CollectPaymentParams';

export interface VertifyListParams {
  dwid: Id;
  customer: BillPartner;
  /** The bills that were chosen before, joined by ",". */
  verifyIds?: string;
  /** The bill that the payment is collected for. */
  billId?: string;
  /** The payment belongs to a bill. */
  isBill?: boolean;
  /** The caller replaces the list with its next page. */
  isCustomer?: boolean;
  completeHanlder(vertifyData: VerifyData): void;
}
