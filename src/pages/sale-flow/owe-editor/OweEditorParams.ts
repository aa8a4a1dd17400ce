import type { Id } from '@client/contract/session';
import type { BillLine } from '@/billing/lines/billLine';

export interface OweEditorParams {
  /** The customer, and its balance. */
  dwId?: Id;
  dwName?: string;
  balance?: number | string;
  /** Shows only this bill. */
  billNo?: string;
  /** The changes that the caller holds already. */
  changedSkus?: readonly BillLine[];
  /** Takes the changes. Without it, they open a new sales bill. */
  completeHandler?(result: { changedSkus: BillLine[]; pageNo: number }): void;
}
