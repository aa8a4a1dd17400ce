import type { SentBillRow } from '@client/contract/pickingBills';
import type { Id } from '@client/contract/session';

/** The parameters of the page of a bill that sent picked goods. */
export interface SendGoodsDetailParams {
  id: Id;
  /** Resolves to whether the bill was voided. */
  onCancelBill?(bill: Pick<SentBillRow, 'billId' | 'billType' | 'hasLogisFlag'>): Promise<boolean>;
  permission?: { sendGoodsCancel?: boolean; sendGoodsShare?: boolean };
}
