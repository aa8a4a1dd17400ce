import { assumed } from './assumed';
import { type BillState, type Figure, type PayWay, payAccountFields } from './bills';
import {
  byInterface,
  type DateFilter,
  type FormLoad,
  type FormSave,
  type ListParams,
  type ListResult,
  type Operation,
  type RecordResult,
  type SaveResult,
  viaGet,
} from './operation';
import type { Id } from './session';

// Bills without goods.

/** What the rows of their lists have in common. */
export interface MoneyBillRow {
  id: string;
  billno: string;
  prodate: string;
  invid: string;
  invname: string;
  /** Who saved it. */
  opname: string;
  rem: string;
  invalidflag: BillState;
}

export interface MoneyBillFilter extends DateFilter {
  /** Search text: a bill number or a name. */
  searchToken: string;
  invid: Id;
  invalidflag: string;
}

/** What every form sends besides its own fields. */
export interface MoneyBillSubmission {
  action?: 'add' | 'edit';
  /** Identifies the submission; see `RESUBMITTED`. */
  hashkey?: string;
  /** That of the loaded bill. An edit is refused when the bill has changed since. */
  version?: Figure;
}

/** What every loaded bill has besides the fields of its form. */
interface SavedMoneyBill {
  pk: string;
  billno: string;
  version: string;
  invalidflag: BillState;
}

const billOps = <Row extends MoneyBillRow, Form extends object, Filter extends object = object>(
  list: string,
  load: string,
  save: string,
  disable: string,
) => ({
  list: byInterface<object>(list) as Operation<ListParams<MoneyBillFilter & Filter>, ListResult<Row>>,
  load: byInterface<object>(load) as Operation<FormLoad, RecordResult<Form & SavedMoneyBill>>,
  save: byInterface<FormSave<Partial<Form> & MoneyBillSubmission>, SaveResult>(save),
  disable: byInterface<{ pk: string }>(disable),
});

/** A correction of what a customer owes, or of what a provider is owed. A negative `money` lowers it. */
export interface BalanceAdjustment {
  dwid: string;
  show_dwid: string;
  invid: string;
  show_invid: string;
  prodate: string;
  money: string;
  rem: string;
  /** In a save: the debt that the form has shown, if it showed one. See `CHANGED_MEANWHILE`. */
  seenDebt?: Figure;
}

export interface BalanceAdjustmentRow extends MoneyBillRow {
  dwid: string;
  dwname: string;
  money: string;
}

type OfPartner = { dwid: Id };

export const receivableAdjustOps = billOps<BalanceAdjustmentRow, BalanceAdjustment, OfPartner>(
  assumed('ql-receivableAdjust'),
  assumed('qf-receivableAdjust'),
  assumed('sf-receivableAdjust'),
  assumed('cs-cancelReceivableAdjust'),
);

const dueAdjustPosts = billOps<BalanceAdjustmentRow, BalanceAdjustment, OfPartner>(
  'ql-1346',
  'qf-1346',
  'sf-1346',
  'cs-1346',
);

export const dueAdjustOps = {
  ...dueAdjustPosts,
  list: viaGet(dueAdjustPosts.list),
  load: viaGet(dueAdjustPosts.load),
};

/** The fields of a top-up that carry its amounts. */
export const topUpFields = {
  finpay_cash: 'cash',
  finpay_card: 'card',
  finpay_remit: 'remit',
  finpay_weixinpay: 'finpayWeixinpay',
  finpay_alipay: 'finpayAlipay',
  finpay_mobilePay: 'finpay_mobilePay',
} as const satisfies Partial<Record<PayWay, string>>;

export const topUpAccountFields = {
  ...payAccountFields,
  finpay_card: 'cardaccountid',
  finpay_remit: 'remitaccountid',
} as const satisfies Partial<Record<PayWay, string>>;

type FieldsOf<Table> = Table[keyof Table] & string;

/** Money that a customer pays in advance. A loaded one may have its payments under the names that goods bills use. */
export interface TopUp
  extends Partial<
    Record<FieldsOf<typeof topUpFields>, Figure> & Record<FieldsOf<typeof topUpAccountFields>, Id>
  > {
  shopid: Id;
  dwid: string;
  show_dwid: string;
  deliver: string;
  show_deliver: string;
  paysum: Figure;
  /** The bonus. */
  givesum: Figure;
  remark: string;
}

export interface TopUpRow extends MoneyBillRow {
  dwid: string;
  dwname: string;
  deliver: string;
  /** Assumed field. */
  sellername?: string;
  paysum: string;
  givesum: string;
}

export const topUpOps = billOps<TopUpRow, TopUp, OfPartner & { deliver: Id }>(
  assumed('ql-rechargeBill'),
  assumed('qf-rechargeBill'),
  assumed('sf-rechargeBill'),
  assumed('cs-cancelRechargeBill'),
);

/** Money that moves from one settlement account to another. */
export interface AccountTransfer {
  prodate: string;
  /** Assumed field. */
  outaccountid?: string;
  /** Assumed field. */
  show_outaccountid?: string;
  /** Assumed field. */
  inaccountid?: string;
  /** Assumed field. */
  show_inaccountid?: string;
  money: Figure;
  rem: string;
}

export interface AccountTransferRow extends MoneyBillRow {
  /** Assumed field. */
  outaccountid?: string;
  /** Assumed field. */
  outaccountname?: string;
  /** Assumed field. */
  inaccountid?: string;
  /** Assumed field. */
  inaccountname?: string;
  money: string;
}

export const accountTransferOps = billOps<AccountTransferRow, AccountTransfer>(
  'ql-1357',
  'qf-1357',
  'sf-1357',
  'cs-1357',
);
