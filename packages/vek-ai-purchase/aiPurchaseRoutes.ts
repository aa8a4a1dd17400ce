import type { PreviewBill } from '@client/contract/scanInStorage';
import type { ReactNode } from 'react';

export const AI_PURCHASE = 'vek-ai-purchase';
export const AI_PURCHASE_TASKS = 'vek-ai-purchase-task-list';

/** What the host does for the package. */
export type AIPurchaseParams = {
  /** Opens a recognised ticket to check its goods and save them. */
  onScanInStockPush(bill: PreviewBill): void;
  /** Renders the picture of a ticket. By default that of the component kit. */
  renderImageView?(docId: string): ReactNode;
};
