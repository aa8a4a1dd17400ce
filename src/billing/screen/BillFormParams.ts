import type { Id } from '@client/contract/session';
import type { BillPartner } from '../billRecord';
import type { BillLine } from '../lines/billLine';
import type { SelvoRecord } from '../selvoUtils';

/** A customer as other pages hand it to a form. */
export interface CustomerParam extends BillPartner {
  /** Shown when there is no `name`. */
  title?: string;
}

/** The route parameters that all bill forms take. */
export interface BillFormParams {
  /** The bill to open; absent or empty for a new one. */
  id?: string;
  /** The pending list sets both. */
  isFromPending?: boolean;
  pendingBill?: boolean;
  /** A new value opens the bill again. */
  key?: string;

  /** Lines to start a new bill with. */
  skus?: readonly BillLine[];
  /** The lines are a copy; `id` is ignored. */
  isFromCopy?: boolean;
  /** The copied lines are returned at the price and discount that they were sold with. */
  isReturn?: boolean;
  isCopyFormSale?: boolean;
  isCopyFormPurchage?: boolean;
  routeOfCopiedBill?: string;
  /** The lines are picked on a page that keeps them until they are sold. */
  isPicked?: boolean;
  /** The partner bill that the lines were exported from. */
  selvo?: SelvoRecord;
  /** A new value hands `skus` to the open form, which keeps its items. */
  nonce?: number;
  /** Set by the form itself: it has goods. */
  selvoHasGoods?: boolean;
  customerItem?: CustomerParam;
  /** The provider to start a purchase with. */
  dwItem?: { dwid: Id; dwName?: string };
}

/** What a pending list hands back. */
export type PendingBillChoice = Required<Pick<BillFormParams, 'id'>> &
  Pick<BillFormParams, 'isFromPending' | 'pendingBill'>;

/** `setParams` merges, so this is what it takes to make a form's route a new, empty bill. */
export const NEW_BILL: Record<keyof BillFormParams, undefined> = {
  id: undefined,
  isFromPending: undefined,
  pendingBill: undefined,
  key: undefined,
  skus: undefined,
  isFromCopy: undefined,
  isReturn: undefined,
  isCopyFormSale: undefined,
  isCopyFormPurchage: undefined,
  routeOfCopiedBill: undefined,
  isPicked: undefined,
  selvo: undefined,
  nonce: undefined,
  selvoHasGoods: undefined,
  customerItem: undefined,
  dwItem: undefined,
};
