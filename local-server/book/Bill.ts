import type { BillState, PayState, PayWay, ServerBillType } from '@client/contract/bills';
import type { PickingBillFlag } from '@client/contract/warehouse';
import type { AmountRight } from '../core/rights';
import type { Wording } from '../core/wording';
import type { Effects } from './entries';

export interface SkuIds {
  styleId: string;
  colorId: string;
  sizeId: string;
}

/** The ids of a row of the table `skus`. */
export const idsOf = (sku: { styleid: string; colorid: string; sizeid: string }): SkuIds => ({
  styleId: sku.styleid,
  colorId: sku.colorid,
  sizeId: sku.sizeid,
});

export const skuKey = ({ styleId, colorId, sizeId }: SkuIds) => `${styleId}_${colorId}_${sizeId}`;

/** Pieces put at a storage location, or a negative number of pieces taken from it. */
export interface LocatedNum {
  locationId: string;
  num: string;
}

export interface PickedNum {
  billId: string;
  lineId: string;
  num: string;
}

/** A line of goods. On an other charge, `styleId` is the id of the charge kind. */
export interface BillLine extends SkuIds {
  id: string;
  /** In the base unit. Negative for a return. */
  num: string;
  price: string;
  discount: string;
  realprice: string;
  total: string;
  /** Purchase price of one piece when the line was first saved. What the goods cost is in `stockCosts`. */
  cost: string;
  remark: string;
  /** Unique codes or RFID tags of the pieces. */
  uniCodes: string[];
  /**
   * Where the goods were taken from and put. Set by the save of a bill that moves them, which takes them from
   * the locations that are here already, if any. Absent when all goods came in at the default location.
   */
  locations?: LocatedNum[];
  /** The lines of picking bills that the goods were picked for. Their `num` pieces are no longer reserved. */
  picked?: PickedNum[];
  /** The line of an earlier bill that this one delivers or terminates. */
  source?: { billId: string; lineId: string };
  /** Fields that the client sent and reads back, and that the book does not interpret. */
  extra: Record<string, unknown>;
}

/** A line to save. `id` names the stored line that it replaces. */
export type LineInput = Omit<BillLine, 'id'> & { id?: string };

export interface Payment {
  way: PayWay;
  /** Empty for money that a logistics company collects. */
  accountId: string;
  /** The shop that took the money, or paid it. Default: that of the bill, as for money that a logistics company collects. */
  shopId?: string;
  amount: string;
}

/** The open amount of an earlier bill that this bill takes over. */
export interface Verification {
  billId: string;
  partnerId: string;
  amount: string;
}

/** What a save replaces. */
export interface BillContent<Line = BillLine> {
  /** A disabled bill keeps the value it had. */
  isPending: boolean;
  /** The business date. */
  prodate: string;
  shopId: string;
  /**
   * The shop or warehouse whose stock the goods leave or enter. By default `shopId`. The save replaces a shop
   * that is bound to a warehouse by that warehouse.
   */
  stockShopId: string;
  /** Empty on a bill without a customer or provider. */
  partnerId: string;
  /** The clerk. */
  staffId: string;
  /** The bill that this one was made from, or empty. */
  sourceId: string;
  lines: Line[];
  charges: Line[];
  /** Lines and charges after the rounding of the bill total. */
  total: string;
  payments: Payment[];
  verifications: Verification[];
  /** The goods sold stay in stock until a delivery bill takes them. */
  deliversLater: boolean;
  remark: string;
  /** Fields that the client sent and reads back, and that the book does not interpret. */
  extra: Record<string, unknown>;
}

export type BillInput = Partial<BillContent<LineInput>>;

/** State that changes without a new version of the bill, and that an edit keeps. */
export interface BillMarks {
  printCount: number;
  isShared: boolean;
  isAllotted: boolean;
  isShipped: boolean;
  /** Whether the order has been approved. */
  isAudited?: boolean;
  /** Set after the save; takes precedence over the number that the form sent. */
  waybill?: string;
  /** The logistics company of `waybill`, if it is known. */
  waybillCompany?: string;
  /** The outcome of the payment by code. Unset until there is one. */
  codePayment?: typeof PayState.paid | typeof PayState.refunded;
  /** The lines of an order that may be picked, where that needs an approval. */
  approvedLineIds?: string[];
  /** The lines that replace pieces of another colour or size, by their ids, with the line that they came from. */
  skuChanges?: Record<string, Pick<SkuIds, 'colorId' | 'sizeId'> & { lineId: string }>;
  /** How far a picking bill is. Unset until its picking starts. */
  picking?: PickingBillFlag.Picking | PickingBillFlag.Picked;
  /** The staff member who has reserved the delivery of its owed goods. Empty once it is unlocked. */
  lockedBy?: string;
  /** Picked goods are kept for their order instead of being sent at once. */
  isReserved?: boolean;
  /** The picking bill that this one has been merged into, which replaces it. Empty once they are separate again. */
  mergedInto?: string;
  /** The finished picking bill whose missing goods this one picks. */
  restOf?: string;
  /** Who counted the goods of a picking bill or a transfer, when, and the counted quantities by line id. */
  checked?: { staffId: string; time: string; nums: Record<string, string> };
}

export interface Bill extends BillContent {
  id: string;
  kind: BillKind;
  billno: string;
  version: number;
  state: BillState;
  totalNum: string;
  /** The lines of picked goods that edits have removed, with 0 pieces. What was picked for them is not reserved. */
  removedPicked?: BillLine[];
  marks: BillMarks;
  operatorId: string;
  createdAt: string;
  /** Empty until the bill is edited. */
  updatedAt: string;
}

export interface BillKind {
  type: ServerBillType;
  name: Wording;
  /** The right to see its amounts. */
  amounts: AmountRight;
  /** The letters that its bill numbers start with. */
  prefix: string;
  /** Its bills are disabled with their source bill, and do not keep that from being disabled. */
  followsSource?: boolean;
  /** Its bills pay their source bill, which cannot be disabled before them. */
  paysSource?: boolean;
  /** On an order: the kind of the bills that charge its goods. */
  billedAs?: BillKind;
  /** Other bills that a bill of this kind refers to. They can't be disabled before it. */
  refersTo?(bill: Bill): readonly string[];
  /** Whether the line stays open until later bills deliver or terminate it. No line does by default. */
  tracks?(bill: Bill, line: BillLine): boolean;
  /** Goods that come in are returns of customers, which a warehouse keeps apart. */
  takesReturns?: boolean;
  /** What a valid bill of this kind changes. Must depend on nothing but the bill. */
  effects(bill: Bill): Effects;
}

/** The bill whose open amount a bill changes: a later payment changes that of the bill that it pays. */
export const openBillIdOf = ({ kind, sourceId, id }: Bill): string => (kind.paysSource && sourceId) || id;
