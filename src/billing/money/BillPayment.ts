import { i18n } from '@client/base/i18n/i18n';
import { punctuate } from '@client/base/i18n/punctuate';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { numberUtil } from '@client/base/math/numberUtil';
import { sameId } from '@client/base/util/sameId';
import { BillState, PayState as CodePayment } from '@client/contract/bills';
import { action, computed, makeObservable, observable } from 'mobx';
import type { AppStore } from '@/core/app/AppStore';
import type { BizParamsStore } from '@/core/params/BizParamsStore';
import { BillType } from '../BillType';
import { fieldText, type LoadedBill } from '../billRecord';
import type { DraftRecord } from '../draft/draftRecord';
import { isPartnerId } from '../goods/billKinds';
import type { ItemRefusal } from '../items/BillItems';
import type { BillFormItem, BillItemFields } from '../items/billFormItem';
import type { Amount } from '../lines/billLine';
import type { AccountBanksSvc } from './AccountBanksSvc';
import { PayEntry, type PayEntryHost } from './PayEntry';
import {
  type DueAmount,
  isPaidInFull,
  type PayAmounts,
  type PayDecision,
  readDecision,
  readReceived,
} from './payDecision';
import {
  amountDue,
  defaultPayment,
  type PayClickOptions,
  paidItems,
  payAmounts,
  payTotal,
  type VertifyData,
} from './payFill';
import { BillPayWayType, PayKey } from './payWays';
import { type RoundingSettings, round, roundBillTotal } from './rounding';

/** What was decided about a bill's payment. A draft keeps it. */
export interface PaymentNote {
  readonly decision?: PayDecision;
  /** The user has made nothing of the payment since the bill was started, loaded or last saved. */
  readonly isUntouched: boolean;
  /** The bill total when it was decided. Where payments don't follow the total, an offset changes what was due of it. */
  readonly total: number;
}

export interface TypedAmount {
  /** Key of the pay item. */
  key: string;
  amount: number;
  /** What the pay way had received before. */
  before: number;
}

/** What the payment reads of its form. */
export interface PaymentHost extends PayEntryHost {
  readonly totalsum: number;
  getDefaultPayWayItem(): BillFormItem | undefined;
  /** Empty or "0" without a customer or provider. */
  readonly customerItemValue: string;
  readonly billType: BillType;
  readonly isEdit: boolean;
  /** The pay items hold what the user has entered, and do not follow the total. */
  readonly keepsPayments: boolean;
  readonly sysSetting: RoundingSettings;
  readonly bizParamStore: BizParamsStore;
  readonly appStore: AppStore;
  readonly accountBanksSvc: AccountBanksSvc;
  readonly fromItemsMap: { get(key: string): BillFormItem | undefined };
  updateFormItemPropsForKey(key: string, fields: BillItemFields): ItemRefusal | undefined;
}

const NO_OFFSET: VertifyData = { finpay_verifysum: 0, finpay_verifybillids: '' };

/** A payment by code counts once the customer has paid. */
const isReceived = ({ key }: BillFormItem, bill: LoadedBill | undefined) =>
  key !== PayKey.aggregate || bill?.finpay_paystat === CodePayment.paid;

/** A logistics company still has to pay over what it collects. */
const isInHand = (item: BillFormItem, bill: LoadedBill | undefined) =>
  isReceived(item, bill) && (item.key !== PayKey.agency || Boolean(fieldText(bill, 'agencyReceiptNo')));

/** How a bill is paid: the amounts of its pay items, the earlier bills that it verifies, and what they leave open. */
export class BillPayment {
  @observable.ref vertifyData: VertifyData = {};
  /** Replaced as a whole, because drafts are compared by reference. */
  @observable.ref note: PaymentNote = { isUntouched: true, total: 0 };
  /** What was paid on an edited bill when it was loaded. */
  @observable historyPayTotal = 0;
  /**
   * What other bills have settled on an edited bill: later payments, and bills that offset it. An edit can't change it.
   * Below 0 they have used what the bill left over.
   */
  @observable settledByOthers = 0;
  /** The part of `historyPayTotal` that later bills have paid. */
  @observable private paidByOthers = 0;
  private readonly entry: PayEntry;
  /** An offset has filled in `rounded` while exactly `due` was due. */
  private offsetFill?: { due: number; rounded: number };
  /** What a bill that is saved for good has received in money. Undefined for other ones. */
  @observable private moneyBefore?: number = undefined;
  /** What a saved bill has received was all that was due. */
  private wasInFull = false;
  /** The `moneyNow` that the user has confirmed. */
  private confirmedNow = 0;
  private confirmedDecision?: PayDecision;
  /** The pay ways in which something was typed, maybe the same amount again. */
  private readonly typedKeys = new Set<string>();

  constructor(private readonly form: PaymentHost) {
    makeObservable(this);
    this.entry = new PayEntry(form);
  }

  /** Takes what is known of a loaded bill's payment, or starts a new one. The form has its pay items already. */
  @action load(bill: LoadedBill | undefined) {
    const { finpay_verifybillids, finpay_verifysum, finpay_balance: open } = bill ?? {};
    this.vertifyData = finpay_verifybillids ? { finpay_verifybillids, finpay_verifysum } : {};
    this.historyPayTotal = numberOf(bill?.finpay_paysum);
    const own = payTotal(this.form.payItems.filter((item) => isReceived(item, bill)));
    this.paidByOthers = bill?.finpay_paysum === undefined ? 0 : decimalMath.minus(this.historyPayTotal, own);
    this.settledByOthers =
      open === undefined
        ? 0
        : decimalMath.minus(decimalMath.plus(open, bill?.totalsum), this.finpayVerifySum, own);
    this.startNote(undefined);
  }

  /** Other bills have settled this amount more since the bill was loaded. */
  @action settleMore(amount: number) {
    this.settledByOthers = decimalMath.plus(this.settledByOthers, amount);
  }

  /** Call it once the loaded bill has its lines. */
  @action linesLoaded(bill: LoadedBill | undefined) {
    const { isEdit } = this.form;
    if (isEdit && !sameId(bill?.invalidflag, BillState.pending)) this.keepReceived(bill);
    else if (isEdit || this.paywayTotal || this.exactDue) this.readAmounts();
    else this.startNote(undefined);
  }

  /** Call it once a bill is stored with the amounts of its pay items, and stays on the form. */
  @action keepReceived(bill: LoadedBill | undefined) {
    this.matchOffset();
    const { entry, form } = this;
    const { due } = this.due;
    const received = payAmounts(form.payItems.filter((item) => isInHand(item, bill)));
    const isAll = payTotal(form.payItems) === decimalMath.plus(0, ...received.values());
    // What is still to be collected follows the total like the payment of a new bill.
    this.startNote(isAll ? undefined : readReceived(entry.amounts, due, entry.defaultKey), received);
    this.wasInFull = isPaidInFull(received, due);
  }

  /** Takes the amounts of a payment that was not received yet. */
  private readAmounts() {
    this.matchOffset();
    const { amounts, defaultKey } = this.entry;
    this.startNote(readDecision(amounts, this.due, defaultKey));
  }

  /** An offset has filled in an amount that is rounded like a total. */
  private matchOffset() {
    const due = this.exactDue;
    const rounded = roundBillTotal(due, this.form.sysSetting);
    this.offsetFill = this.finpayVerifySum && rounded === this.paywayTotal ? { due, rounded } : undefined;
  }

  private startNote(decision: PayDecision | undefined, received?: PayAmounts) {
    this.entry.start(received, decision);
    this.moneyBefore = received && this.entry.receivedSum;
    this.confirmedNow = 0;
    this.typedKeys.clear();
    this.note = { decision, isUntouched: true, total: this.form.totalsum };
  }

  /** Call it once the form has the draft's lines and pay items. */
  @action restore({ vertifyData = {}, payment }: Pick<DraftRecord, 'vertifyData' | 'payment'>) {
    this.vertifyData = vertifyData;
    if (this.moneyBefore !== undefined) return this.takeMerged(payment);
    this.readAmounts();
    if (payment) {
      this.entry.decision = payment.decision;
      this.note = payment;
    } else if (!isPaidInFull(this.entry.amounts, this.due.due)) {
      // A draft of an earlier version: only what differs from an automatic fill was certainly entered.
      this.note = { ...this.note, isUntouched: false };
    }
  }

  /** Takes the payment of an edit that was merged with the stored bill. */
  private takeMerged({ isUntouched = true }: Partial<PaymentNote> = {}) {
    this.matchOffset();
    if (!isUntouched) this.entry.readAmounts(this.due);
    this.note = { decision: this.entry.decision, isUntouched, total: this.form.totalsum };
  }

  /** The form goes on as a new bill with the same payment and offset. */
  @action becomeNew() {
    const { vertifyData, note } = this;
    this.load(undefined);
    this.restore({ vertifyData, payment: note });
  }

  /** Call it after the user may have decided something. */
  private noteDecision() {
    const { decision } = this.entry;
    if (decision === this.note.decision) return;
    this.note = { decision, isUntouched: false, total: this.form.totalsum };
  }

  @computed get paywayTotal(): number {
    return payTotal(this.form.payItems);
  }

  /** "Cash: ¥50, Paid later: ¥20, Deduction: ¥30". Empty where nothing was due and nothing was paid. */
  get paywayTotalDesc(): string {
    const { payItems, bizParamStore } = this.form;
    const part = (title: string, amount: Amount | undefined) =>
      punctuate`${title}：${bizParamStore.moneyText(amount)}`;
    const paid = paidItems(payItems).map(({ title, paramValue }) => part(title, paramValue));
    if (this.paidByOthers) paid.push(part(i18n.t('_collect.later'), this.paidByOthers));
    if (this.finpayVerifySum > 0) paid.push(part(i18n.t('deduction'), this.finpayVerifySum));
    return paid.join(punctuate`，`) || (this.amountDue ? i18n.t('unPay') : '');
  }

  get finpayVerifySum(): number {
    return numberOf(this.vertifyData.finpay_verifysum);
  }

  /** The amount due, as the settlement and success pages show it. Later payments count as received. */
  get amountDue(): number {
    return round(
      amountDue(decimalMath.minus(this.form.totalsum, this.offsetByOthers), this.finpayVerifySum),
      2,
    );
  }

  /** What other bills have offset on this one. */
  get offsetByOthers(): number {
    return decimalMath.minus(this.settledByOthers, this.paidByOthers);
  }

  /** What the bill's own payments have to cover. Below 0 it is to be paid back. */
  get dueSum(): number {
    const { form, settledByOthers, finpayVerifySum } = this;
    return round(decimalMath.minus(form.totalsum, settledByOthers, finpayVerifySum), 2);
  }

  @computed get finpayBalance(): number {
    return round(decimalMath.minus(this.paywayTotal, this.dueSum), 2);
  }

  /** The amount received that the form shows, with later payments. */
  get receivedSum(): number {
    return decimalMath.plus(this.paywayTotal, this.paidByOthers);
  }

  get isNewPayWay(): boolean {
    return this.form.bizParamStore.isIndepedentPayBill();
  }

  get disableAutoSum(): boolean {
    const { billType, bizParamStore, appStore } = this.form;
    const isForbidden =
      [BillType.Sale, BillType.SaleOrder].includes(billType) &&
      bizParamStore.hasRoleParamPermission('sale_allow_modify_pagmoney').val === '0';
    return (
      isForbidden ||
      bizParamStore.value('sales_cash_autosum') === String(BillPayWayType.none) ||
      !appStore.isVEK
    );
  }

  private get exactDue(): number {
    return this.dueOf(this.form.totalsum);
  }

  private dueOf(total: number): number {
    return round(amountDue(decimalMath.minus(total, this.settledByOthers), this.finpayVerifySum), 2);
  }

  /** What the pay items have to cover, without what others have settled. */
  private get due(): DueAmount {
    return this.dueAmount(this.exactDue);
  }

  private dueAmount(exact: number): DueAmount {
    const { offsetFill, form } = this;
    return {
      due: offsetFill?.due === exact ? offsetFill.rounded : exact,
      isCredited: isPartnerId(form.customerItemValue),
    };
  }

  /**
   * Makes the pay items follow the bill total, unless the user has left a part of it open. If other bills have settled a
   * part, the amounts stay.
   */
  @action followTotal() {
    if (this.disableAutoSum || this.form.keepsPayments) return;
    kwlog(`自动汇总默认支付${this.form.totalsum}`);
    this.follow(this.due);
  }

  private follow(now: DueAmount) {
    const { entry, settledByOthers, form } = this;
    if (settledByOthers) return;
    if (this.moneyBefore !== undefined) entry.followReceived(now, this.wasInFull);
    else if (entry.decision) entry.follow(now);
    else if (this.paywayTotal || !form.isEdit)
      entry.write(defaultPayment(entry.amounts, now, entry.defaultKey));
  }

  /**
   * The money that is received with the next save of a saved bill. Below 0 it is paid back. What a logistics company
   * collects, or the customer pays by code, comes later.
   */
  @computed get moneyNow(): number {
    if (this.moneyBefore === undefined) return 0;
    const inHand = this.form.payItems.filter(({ key }) => key !== PayKey.agency && key !== PayKey.aggregate);
    const before = inHand.map(({ key }) => this.entry.receivedWith(key));
    return round(decimalMath.minus(payTotal(inHand), ...before), 2);
  }

  /** What is due less what was received. */
  get openNow(): number {
    return round(decimalMath.minus(this.dueSum, this.moneyBefore), 2);
  }

  /** Nobody has entered or confirmed the money that the next save books. Forms with `keepsPayments` have none. */
  get isNowUnknown(): boolean {
    const { entry, form, moneyNow, confirmedNow } = this;
    return entry.isAutomatic && !form.keepsPayments && moneyNow !== 0 && moneyNow !== confirmedNow;
  }

  /**
   * Amounts that were typed on a saved bill and don't settle it. They may mean only the money of now, though an item holds
   * all that its pay way has paid.
   */
  get unclearAmounts(): readonly TypedAmount[] {
    const { entry, openNow } = this;
    const { decision } = entry;
    if (this.moneyBefore === undefined || this.note.isUntouched) return [];
    if (!decision || !openNow || !this.finpayBalance || this.isNowConfirmed) return [];
    const typed = decision.fixed.map(({ key }) => ({
      key,
      amount: entry.amounts.get(key) ?? 0,
      before: entry.receivedWith(key),
    }));
    return typed.filter(
      ({ key, amount, before }) =>
        amount > 0 && (amount !== before || this.typedKeys.has(key)) && (openNow < 0 || before > 0),
    );
  }

  /** The user has answered for the amounts as they are. */
  get isNowConfirmed(): boolean {
    const { confirmedDecision } = this;
    return confirmedDecision !== undefined && confirmedDecision === this.entry.decision;
  }

  /** Lets the next save book the payment as it is. */
  confirmNow() {
    this.confirmedNow = this.moneyNow;
    this.confirmedDecision = this.entry.decision;
  }

  /** Takes a typed amount. What a saved bill has received already stays. */
  @action enter(key: string, fields: BillItemFields): ItemRefusal | undefined {
    const change = () => this.form.updateFormItemPropsForKey(key, fields);
    const refusal = this.entry.enter(key, this.due, change);
    if (refusal) return refusal;
    this.typedKeys.add(key);
    this.noteDecision();
    return undefined;
  }

  /** A tap on a pay item's title. */
  @action tap(item: BillFormItem, options: PayClickOptions) {
    kwlog(`点击支付方式标题，汇总支付${JSON.stringify(paidItems(this.form.payItems))}`);
    if (!this.paywayTotal) this.offsetFill = undefined;
    this.entry.tap(item, this.due, options);
    this.noteDecision();
  }

  /** Leaves the bill unpaid, also once its total changes. */
  @action clear() {
    this.entry.leaveUnpaid(this.due);
    this.noteDecision();
  }

  /** Takes the offset. A payment in full pays what is due then, any other one stays. */
  @action verify(data: VertifyData | undefined, { disbaleAutoSum }: { disbaleAutoSum?: boolean }) {
    const { entry, form, note } = this;
    // The service keeps the offset of a stored bill unless it is told that none is left.
    this.vertifyData = data ?? (form.isEdit ? NO_OFFSET : {});
    if (disbaleAutoSum || this.disableAutoSum) return;
    if (form.keepsPayments) {
      if (!note.isUntouched) this.fillOffset(this.dueOf(note.total));
      return;
    }
    // Without a sum, the form makes the payment follow the total next.
    if (!numberUtil.isNumber(data?.finpay_verifysum)) return;
    if (!entry.decision) entry.write(new Map());
    this.fillOffset(this.exactDue);
  }

  private fillOffset(due: number) {
    const rounded = this.finpayVerifySum ? roundBillTotal(due, this.form.sysSetting) : due;
    this.offsetFill = { due, rounded };
    this.follow(this.dueAmount(due));
  }

  @action chooseAccount({ key }: BillFormItem, index: number) {
    const account = this.form.accountBanksSvc.accountsFor(key)[index];
    const item = this.form.fromItemsMap.get(key);
    if (!account || !item) return;
    item.account = account;
    this.note = { ...this.note, isUntouched: false };
  }
}
