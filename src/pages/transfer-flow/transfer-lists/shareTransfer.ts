import type { BillType } from '@/billing/BillType';
import { showShareDocument } from '@/pages/bill-detail-view/share/ShareDocument';

/** Transfers have no ticket to share as a card. */
export const shareTransfer = (billId: string, billType: BillType) =>
  showShareDocument({ billId, billType, shareTypes: ['shareImage', 'saveImage'] });
