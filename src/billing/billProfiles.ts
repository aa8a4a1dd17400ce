import type { Id } from '@client/contract/session';
import type { BizParamsStore } from '@/core/params/BizParamsStore';
import { BillType, DEFAULT_MAX_DETAIL_NUM } from './BillType';
import type { PriceSource } from './kinds/defineKind';
import { purchasePayKey, salesPayKey } from './money/payWays';
import { purchaseRounding, type RoundingSettings, salesRounding, startRounding } from './money/rounding';

/** What sets one kind of bill form apart, short of its hooks. */
export interface BillProfile {
  billType: BillType;
  /** Translated. */
  title?: string;
  /** "sale", "saleOrder", "purchase", "purchaseOrder", or a text of the form's own. */
  pageState?: string;
  /** Default: those of the kind, or else sales prices. */
  prices?: PriceSource;
  rounding(params: BizParamsStore): RoundingSettings;
  /** Holds unless the system parameter "max_manyadd_rownum" names a limit. */
  lineLimit: number;
  /** The form follows the account's quick-billing mode. */
  quickBill?: boolean;
  /** Without this right a form neither shows nor sends amounts. Default: that of the kind. */
  moneyRight?(params: BizParamsStore): boolean;
  /** Key of the customer's or provider's item. Absent: the bill has no partner. */
  partnerKey?: string;
  /** Key of the staff member's item. */
  staffKey: string;
  /** Key of the item that shows the other charges. */
  chargesKey?: string;
  /** Key of the pay item that takes the bill total. Absent: the bill has no payments, and shows none. */
  defaultPayKey?(params: BizParamsStore): string | undefined;
  /** The pay items do not follow the total: they hold what the user has entered. */
  keepsPayments?: boolean;
  /** Scanned unique codes stay on their lines. For kinds whose codes the server does not check against earlier bills. */
  keepsCodes?: boolean;
  /** Where goods are counted in packs, a scanned size without pieces per pack is refused. Otherwise it counts as one piece. */
  requiresPackSize?: boolean;
  /** Goods are counted in pieces, whatever unit they were entered in. A save keeps that unit. */
  countsPieces?: boolean;
  /** What is entered on a loaded bill is kept as a draft, and offered when that bill is opened again. */
  keepsInput?: boolean;
  /** What becomes of an edited bill once it is saved. Default: "keep". */
  afterEdit?: 'keep' | 'reload' | 'empty';
  /** Default: emits the event of the bill's kind. `pk` is absent for a new bill. */
  emitChanged?(change: { pk?: Id }): void;
}

/** For forms that round nothing specially and fill no pay item. */
export const plainProfile: BillProfile = {
  billType: BillType.Sale,
  rounding: (params) => startRounding(params.getPriceRound()),
  lineLimit: DEFAULT_MAX_DETAIL_NUM,
  partnerKey: 'dwid',
  staffKey: 'deliver',
};

export const salesProfile: BillProfile = {
  ...plainProfile,
  pageState: 'sale',
  rounding: salesRounding,
  quickBill: true,
  chargesKey: 'specialSKUs',
  defaultPayKey: salesPayKey,
};

export const saleOrderProfile: BillProfile = {
  ...salesProfile,
  billType: BillType.SaleOrder,
  pageState: 'saleOrder',
  partnerKey: 'clientid',
  staffKey: 'sellerid',
  chargesKey: 'specialGoods',
  keepsPayments: true,
};

export const purchaseProfile: BillProfile = {
  ...plainProfile,
  billType: BillType.Purchase,
  pageState: 'purchase',
  rounding: purchaseRounding,
  quickBill: true,
  chargesKey: 'specialSKUs',
  defaultPayKey: purchasePayKey,
};

/** Its payments are deposits. */
export const purchaseOrderProfile: BillProfile = {
  ...purchaseProfile,
  billType: BillType.PurchaseOrder,
  pageState: 'purchaseOrder',
  staffKey: 'respopid',
  chargesKey: 'specialGoods',
  keepsPayments: true,
};

/** For goods that move between shops or are counted: no partner and no payments. */
export const stockProfile: BillProfile = {
  ...plainProfile,
  billType: BillType.transferOut,
  quickBill: true,
  partnerKey: undefined,
  keepsCodes: true,
  afterEdit: 'empty',
};
