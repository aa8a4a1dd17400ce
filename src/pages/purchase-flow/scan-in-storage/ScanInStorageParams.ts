import type { PreviewBill } from '@client/contract/scanInStorage';
import type { Id } from '@client/contract/session';

export interface ScanInStorageParams {
  /** The code on a partner's bill. */
  url?: string;
  /** A bill that was read from a photographed ticket. */
  aiBizData?: PreviewBill;
  isAIPurchase?: true;
  /** A photographed ticket. */
  aiBizId?: Id;
  type?: 'scanInStorage';
  /** Where the page was opened from, for the usage events. */
  from?: string;
}
