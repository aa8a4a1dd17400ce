import type { SpecialGoods } from '@client/contract/specialGoods';
import type { BillPartner } from '../billRecord';
import type { Amount, BillLine } from '../lines/billLine';
import type { ChargeItem } from '../lines/chargeLines';

export interface SpecialGoodsParams {
  /** The bill's other-charge lines. */
  specialSKUs?: readonly BillLine[];
  /** Receives all charges that the bill is to carry, for `setSpecialGoods`. */
  completeHanlder?(charges: ChargeItem[]): void;
  customer?: BillPartner;
  /** The customer's points. Default: `customer.score`. */
  score?: Amount;
  hiddenScoreDiscount?: boolean;
  /** A payer keeps the charges: they lower the amount that is received. */
  lowersReceived?: boolean;
}

export interface SpecialGoodsEditParams {
  /** Called after each change of the kinds. */
  completeHanlder?(): void;
  /** Called when the page closes. */
  editCompleteHandler?(): void;
}

export interface SpecialGoodsDetailParams {
  /** Absent for a new kind. */
  kind?: SpecialGoods;
  /** Called after the kind was saved. */
  completeHanlder?(): void;
}

/** The dictionary that the kinds of other charges are stored in. */
export const CHARGE_KIND_TYPE = 9;
