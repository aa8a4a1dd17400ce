import { ServiceSlot } from '@client/base/container/ServiceSlot';
import type { Navigation } from '@/core/navigation/Navigation';
import type { BillType } from '../BillType';

export enum eventType {
  SALE = 'sale',
  STATEMENT = 'statement',
}

export interface DocumentSharing {
  /** Opens the share sheet of a saved bill. */
  showShareDocument(bill: { billId: string; billType: BillType }): void;
}

export interface TicketWindows {
  showETicket(bill: { billId: string; billType: BillType }): void;
  /** Loads the preview, and reports its own failure. */
  showPrintPreview(bill: { billId: string; billType: BillType }): void;
}

export interface ESign {
  /** Lets the customer sign. A failure's `message` is for the user. */
  show(request: {
    event: eventType;
    param: { pk: string };
    navigation: Navigation;
    options?: { isSeprateIpad?: boolean };
  }): Promise<void>;
}

/** The windows of the bill detail feature that bill forms and the success page open. */
export const shareDocument = new ServiceSlot<DocumentSharing>('ShareDocument');
export const ticketWindows = new ServiceSlot<TicketWindows>('TicketWindows');
export const eSignature = new ServiceSlot<ESign>('eSign');
