import { numberOf } from '@client/base/math/numberOf';
import { isIdSet } from '@client/base/util/isIdSet';
import type { BillLineBody, BillRecord } from '@client/contract/bills';
import type { Id } from '@client/contract/session';
import { type Amount, type BillLine, isOwedLine } from './lines/billLine';

export interface SavedLine extends BillLine {
  /** Orders have this in place of `restNum`. */
  restnum?: Amount;
  /** Terminated. */
  cancelnum?: Amount;
  deliverNum?: Amount;
  /** By how much the quantity was changed after the bill was made. */
  changeNum?: Amount;
  /** The kind of the source bill; both spellings are in use. */
  srcType?: Id;
  srctype?: Id;
}

/** A loaded bill of any kind, as the server sends it. */
export interface SavedBill extends Partial<Omit<BillRecord, 'details'>> {
  details?: readonly (SavedLine & BillLineBody)[];
  orderno?: string;
  /** The customer or provider. A sale order has `clientid` instead. */
  dwid?: string;
  show_dwid?: string;
  clientid?: string;
  show_clientid?: string;
  invid?: string;
  show_invid?: string;
  logisAddressId?: string;
  logis_billno?: string;
  logisBillno?: string;
  /** "1": the stock is allotted. */
  invdisflag?: Id;
  /** "1": marked as shipped. */
  mainextend_shipFlag?: Id;
  restNum?: Amount;
  restnum?: Amount;
  /** Of a sale order: an unpaid bill, for which its deposit is meant. */
  unpaidbillid?: string;
  /** Of a transfer: a `ReceiptState`. */
  flag?: string;
  /** Of a stock count: "1" once its differences have been booked. */
  handleflag?: string;
  /** Of a delivery: JSON text of a list of `SalesBillInfo`. */
  salesBillInfos?: string;
}

const OWED_GOODS_SOURCE = '22';

/** Flags arrive as numbers or as texts. */
export const isSet = (flag: Id | undefined): boolean => String(flag) === '1';

/** The quantity still to deliver, of a bill or a line. */
export const restOf = ({ restNum, restnum }: Pick<SavedLine, 'restNum' | 'restnum'>): number =>
  numberOf(restNum ?? restnum);

export const remarkOf = (bill: SavedBill): string => bill.remark || bill.rem || '';

export function partnerOf(bill: SavedBill): { id: string; name?: string } | undefined {
  const id = [bill.dwid, bill.clientid].find(isIdSet);
  return id === undefined ? undefined : { id, name: bill.show_dwid || bill.show_clientid };
}

/** A line that the owed-goods editor put on the bill. */
export const isOweEditLine = (line: SavedLine): boolean =>
  isOwedLine(line) && String(line.srcType ?? line.srctype) === OWED_GOODS_SOURCE;
