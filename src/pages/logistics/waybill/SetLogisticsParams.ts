import type { Id } from '@client/contract/session';
import type { BillType } from '@/billing/BillType';

export interface SetLogisticsParams {
  /** "fillCode": only a number can be filled in. */
  type?: 'fillCode';
  /** The bill; the ids of several bills that are sent together are joined by ",". */
  id?: string;
  /** Several bills are sent together. */
  isMerge?: boolean;
  /** The customer. */
  dwid?: Id;
  /** The customers of several bills, joined by ",". */
  dwids?: string;
  customerName?: string;
  mobile?: string;
  /** The bill's address, and its entry in the customer's address book. */
  addr?: string;
  logisAddressId?: Id;
  billType?: BillType;
  /** The waybill number to start with. */
  logisNo?: string;
  /** The waybill number that the bill had before. */
  billNo?: string;
}
