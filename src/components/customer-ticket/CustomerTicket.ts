import type { TicketInfo } from '@client/contract/customers';

/** The binding of a customer's chat account to one shop, for electronic receipts. */
export interface CustomerTicketInfo extends TicketInfo {
  dwid: string;
  shopid: string;
}

export type TicketSubject = Pick<CustomerTicketInfo, 'dwid' | 'shopid'>;

export const NO_TICKET: CustomerTicketInfo = { dwid: '', shopid: '', callbackUrl: '', flag: 0 };

/** The store of a page that shows the binding. */
export interface TicketStore {
  customerTicketInfo: CustomerTicketInfo;
  loadTicketInfo(of: TicketSubject): Promise<void>;
  cancelTicketBind(): Promise<void>;
}

export const isTicketBound = ({ flag }: TicketInfo): boolean => Number(flag) === 1;
