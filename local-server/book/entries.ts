import type { PayWay, ServerBillType } from '@client/contract/bills';

/** The bill that wrote an entry. */
export interface Origin {
  billId: string;
  type: ServerBillType;
  prodate: string;
  time: string;
  shopId: string;
}

export interface StockChange {
  shopId: string;
  lineId: string;
  /** The storage location. If a kind leaves it out, the save chooses it. */
  locationId?: string;
  styleId: string;
  colorId: string;
  sizeId: string;
  /** Negative when goods leave the shop. */
  num: string;
}

export interface PartnerChange {
  partnerId: string;
  /** The bill whose open amount changes: the entry's own bill, or one that it verifies. */
  openBillId: string;
  /** Negative for goods and charges, positive for payments. A negative balance is a debt. */
  amount: string;
}

export interface AccountChange {
  accountId: string;
  way: PayWay;
  /** Positive when money comes in. */
  amount: string;
}

/** Progress on a tracked line of an earlier bill, in pieces: never negative, also for returns. */
export interface ProgressChange {
  sourceId: string;
  sourceLineId: string;
  delivered: string;
  terminated: string;
  /** Set aside or being picked. These pieces stay open. */
  reserved: string;
}

export interface Effects {
  stock?: StockChange[];
  partners?: PartnerChange[];
  accounts?: AccountChange[];
  progress?: ProgressChange[];
}

export type StockMovement = Origin & Required<StockChange>;
/** `shopId` is the shop of the bill whose open amount changes, so that a debt can be settled in any shop. */
export type PartnerEntry = Origin & PartnerChange;
export type AccountEntry = Origin & AccountChange;
export type ProgressEntry = Origin & ProgressChange;
