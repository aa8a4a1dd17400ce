import { i18n } from '@client/base/i18n/i18n';
import { punctuate } from '@client/base/i18n/punctuate';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { numberUtil } from '@client/base/math/numberUtil';
import { isIdSet } from '@client/base/util/isIdSet';
import { sameId } from '@client/base/util/sameId';
import { BillState } from '@client/contract/bills';
import type { NamedId } from '@client/contract/session';
import { action, computed, makeObservable, observable } from 'mobx';
import type { AppStore } from '@/core/app/AppStore';
import type { BizParamsStore } from '@/core/params/BizParamsStore';
import { BillType } from '../BillType';
import type { BillPartner, LoadedBill } from '../billRecord';
import type { DraftRecord } from '../draft/draftRecord';
import type { ItemRefusal } from '../items/BillItems';
import { accountOf, type BillFormItem, type BillItemFields, sameValue } from '../items/billFormItem';
import type { Amount } from '../lines/billLine';
import type { AccountBanksSvc } from './AccountBanksSvc';
import { NO_AMOUNTS, PayEntry, type PayEntryHost } from './PayEntry';
import {
  type DueAmount,
  decidedAmounts,
  isPaidInFull,
  type PayAmounts,
  type PayDecision,
  readDecision,
  takeAmounts,
  withPayer,
} from './payDecision';
import {
  amountDue,
  defaultPayment,
  filledAmounts,
  type PayClickOptions,
  paidItems,
  payAmounts,
  payTotal,
  sumAmounts,
  type VertifyData,
} from './payFill';
import {
  addAmounts,
  correctBy,
  expectedIn,
  isCorrection,
  moneyIn,
  type OwnPayment,
  pickAmounts,
  smallerOf,
  typedAmounts,
} from './payParts';
import { BillPayWayType, PayKey } from './payWays';
import { isBooked, isReceived } from './receivedOn';
import { type RoundingSettings, round, roundBillTotal } from './rounding';
import { SavedPayment, type SavedState, type UnseenMoney } from './SavedPayment';

/** What was decided about a bill's payment. A draft keeps it. */
export interface PaymentNote {
  readonly decision?: PayDecision;
  /** The user has made nothing of the payment since the bill was started, loaded or last saved. */
  readonly isUntouched: boolean;
  /** The bill total when it was decided. Where payments don't follow the total, an offset changes what was due of it. */
  readonly total: number;
  /** Of a bill that is saved for good. */
  readonly saved?: SavedNote;
}

interface SavedNote extends SavedState {
  /** See `BillPayment`. */
  readonly settledByOthers: number;
  readonly paidByOthers: number;
  readonly letOffByOthers?: number;
  readonly storedVerifySum?: number;
  /** By key of the pay item. */
  readonly accounts: readonly (readonly [string, NamedId | undefined])[];
}

/** An earlier amount whose account changes with the next save. */
export interface MovedAccount {
  /** The pay way. */
  title: string;
  amount: number;
  /** Names of the accounts. */
  before: string;
  after: string;
}

/** What the payment reads of its form. */
export interface PaymentHost extends PayEntryHost {
  readonly totalsum: number;
  getDefaultPayWayItem(): BillFormItem | undefined;
  /** Empty or "0" without a customer or provider. */
  readonly customerItemValue: string;
  readonly customer?: BillPartner;
  /** What the partner's balance can pay of the bill. Absent while it is unknown, and on forms where it never pays. */
  readonly storedValueLeft?: number;
  /** What it has paid of a saved bill. */
  readonly storedValuePaid?: number;
  /** What it pays as the bill is now. 0 while the balance is unknown. */
  readonly paidByBalance?: number;
  readonly billType: BillType;
  readonly isEdit: boolean;
  /** The pay items hold what the user has entered, and do not follow the total. */
  readonly keepsPayments: boolean;
  /** The user may see the amounts of the bill. */
  readonly showsMoney: boolean;
  readonly sysSetting: RoundingSettings;
  readonly bizParamStore: BizParamsStore;
  readonly appStore: AppStore;
  readonly accountBanksSvc: AccountBanksSvc;
  readonly fromItemsMap: { get(key: string): BillFormItem | undefined };
  updateFormItemPropsForKey(key: string, fields: BillItemFields): ItemRefusal | undefined;
}

const NO_OFFSET: VertifyData = { finpay_verifysum: 0, finpay_verifybillids: '' };

/**
 * How a bill is paid: the amounts of its pay items, the earlier bills that it verifies, and what they leave open. The
 * payment of a bill that is saved for good has two parts: see `SavedPayment`.
 */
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
  /** The part of `settledByOthers` that a partner did not have to pay. */
  @observable private letOffByOthers = 0;
  /** The deduction with which a saved bill was stored. */
  @observable private storedVerifySum = 0;
  private readonly entry: PayEntry;
  /** An offset has filled in `rounded` while exactly `due` was due. */
  private offsetFill?: { due: number; rounded: number };
  /** Absent for new and held bills, whose fields hold the whole payment. */
  @observable.ref saved?: SavedPayment = undefined;
  /** The accounts of a saved bill, by key of the pay item. */
  private accounts: ReadonlyMap<string, NamedId | undefined> = new Map();
  /** The pay ways whose chosen account belongs to the money of now, and not to what was received before. */
  private readonly accountsOfNow = new Set<string>();

  constructor(private readonly form: PaymentHost) {
    makeObservable(this);
    this.entry = new PayEntry(form);
  }

  /** Takes what is known of a loaded bill's payment, or starts a new one. The form has its pay items already. */
  @action load(bill: LoadedBill | undefined) {
    const { finpay_verifybillids, finpay_verifysum } = bill ?? {};
    this.vertifyData = isIdSet(finpay_verifybillids) ? { finpay_verifybillids, finpay_verifysum } : {};
    this.loadEarlier(this.isPosted(bill) ? bill : undefined);
    this.startNote(undefined);
  }

  /** The bill is saved for good. One that is made from an order, or is held, has received nothing, whatever its sums say. */
  private isPosted(bill: LoadedBill | undefined): boolean {
    return this.form.isEdit && !sameId(bill?.invalidflag, BillState.pending);
  }

  private loadEarlier(bill: LoadedBill | undefined) {
    const { finpay_paysum: paid, finpay_balance: open, totalsum, letOffByOthers } = bill ?? {};
    this.historyPayTotal = numberOf(paid);
    const own = payTotal(this.form.payItems.filter(({ key }) => isBooked(key, bill)));
    this.paidByOthers = paid === undefined ? 0 : decimalMath.minus(this.historyPayTotal, own);
    this.letOffByOthers = numberOf(letOffByOthers);
    this.settledByOthers =
      open === undefined
        ? 0
        : decimalMath.plus(open, totalsum, -this.finpayVerifySum, -own, this.lapsedOf(totalsum));
  }

  /** Other bills have settled this amount more since the bill was loaded. */
  @action settleMore(amount: number) {
    this.settledByOthers = decimalMath.plus(this.settledByOthers, amount);
  }

  /**
   * What was let off no longer counts as far as it is more than the total: nobody has received it. What a partner has left of
   * a surplus still counts.
   */
  private lapsedOf(total: Amount | undefined): number {
    const { letOffByOthers: letOff } = this;
    if (letOff < 0 && numberOf(total) > 0) return 0;
    return decimalMath.minus(letOff, smallerOf(letOff, numberOf(total)));
  }

  private settledOf(total: number): number {
    return decimalMath.minus(this.settledByOthers, this.lapsedOf(total));
  }

  /** Call it once the loaded bill has its lines. */
  @action linesLoaded(bill: LoadedBill | undefined) {
    if (this.isPosted(bill)) this.keepReceived(bill);
    else if (this.form.isEdit || this.paywayTotal || this.exactDue) this.readAmounts();
    else this.startNote(undefined);
  }

  /** Call it once a bill is stored with the amounts of its pay items, and stays on the form. */
  @action keepReceived(bill: LoadedBill | undefined) {
    this.startNote(undefined);
    this.storedVerifySum = this.finpayVerifySum;
    const wasReceived = (key: string) => isReceived(key, bill);
    this.entry.start(pickAmounts(this.entry.amounts, wasReceived));
    this.matchOffset();
    this.saved = SavedPayment.start(this.entry, wasReceived, this.due.due);
    this.accounts = new Map(this.form.payItems.map((item) => [item.key, accountOf(item)]));
    this.accountsOfNow.clear();
    this.writeNote({ isUntouched: true });
  }

  /** Takes back the payment of a saved bill from its draft. */
  private resume(note: PaymentNote, saved: SavedNote, bill: Parameters<typeof isReceived>[1]) {
    this.settledByOthers = saved.settledByOthers;
    this.paidByOthers = saved.paidByOthers;
    this.letOffByOthers = saved.letOffByOthers ?? 0;
    this.storedVerifySum = saved.storedVerifySum ?? 0;
    this.accounts = new Map(saved.accounts);
    this.entry.aside = new Map(saved.received);
    this.entry.decision = note.decision;
    this.saved = new SavedPayment(this.entry, (key) => isReceived(key, bill), saved);
    this.matchOffset();
    this.note = note;
  }

  private get savedNote(): SavedNote | undefined {
    const { saved, settledByOthers, paidByOthers, letOffByOthers, storedVerifySum, accounts } = this;
    const others = { settledByOthers, paidByOthers, letOffByOthers, storedVerifySum };
    return saved && { ...saved.state, ...others, accounts: [...accounts] };
  }

  private writeNote({ isUntouched }: Pick<PaymentNote, 'isUntouched'>) {
    const { entry, form, savedNote } = this;
    this.note = {
      decision: entry.decision,
      isUntouched,
      total: form.totalsum,
      ...(savedNote && { saved: savedNote }),
    };
  }

  /** What a save has stored of the payment, as a loaded bill has it. */
  storedSums(amounts = payAmounts(this.form.payItems), bill?: LoadedBill): Partial<LoadedBill> {
    const booked = pickAmounts(amounts, (key) => isBooked(key, bill));
    return {
      finpay_paysum: String(decimalMath.plus(this.paidByOthers, sumAmounts(booked))),
      finpay_agency: String(amounts.get(PayKey.agency) ?? 0),
    };
  }

  /** An earlier save of the bill, whose response was lost, has stored these amounts. */
  @action noteStored(amounts: PayAmounts) {
    this.saved?.noteStored(amounts, this.due);
    this.writeNote(this.note);
  }

  /** Takes the amounts of a payment that was not received yet. */
  private readAmounts() {
    this.matchOffset();
    const { due } = this;
    const { amounts, defaultKey } = this.entry;
    const filledIn = defaultPayment(NO_AMOUNTS, due, defaultKey);
    const isFilledIn = [...amounts].every(([key, amount]) => amount === (filledIn.get(key) ?? 0));
    // A refund that was only filled in is credited once a partner is chosen.
    this.startNote(due.due < 0 && isFilledIn ? undefined : readDecision(amounts, due, defaultKey));
  }

  /** An offset has filled in an amount that is rounded like a total. */
  private matchOffset() {
    const due = this.exactDue;
    const rounded = roundBillTotal(due, this.form.sysSetting);
    this.offsetFill = this.finpayVerifySum && rounded === this.paywayTotal ? { due, rounded } : undefined;
  }

  private startNote(decision: PayDecision | undefined) {
    this.saved = undefined;
    this.entry.start(undefined, decision);
    this.note = { decision, isUntouched: true, total: this.form.totalsum };
  }

  /** Call it once the form has the draft's lines and pay items. */
  @action restore({
    vertifyData = {},
    payment,
    storedAttempt,
  }: Pick<DraftRecord, 'vertifyData' | 'payment' | 'storedAttempt'>) {
    this.vertifyData = vertifyData;
    if (this.saved) return this.matchOffset();
    if (payment?.saved) return this.resume(payment, payment.saved, storedAttempt);
    this.readAmounts();
    if (payment) {
      this.entry.decision = payment.decision;
      this.note = payment;
    } else if (!isPaidInFull(this.entry.amounts, this.due.due)) {
      // A draft of an earlier version: only what differs from an automatic fill was certainly entered.
      this.note = { ...this.note, isUntouched: false };
    }
  }

  /** The form goes on as a new bill with the same payment and offset. */
  @action becomeNew() {
    const { vertifyData, note, saved } = this;
    this.load(undefined);
    // What was decided about a saved bill concerns a part of its payment.
    this.restore({ vertifyData, payment: saved ? undefined : note });
  }

  /** Call it after the user may have decided something. */
  private noteDecision() {
    if (this.entry.decision === this.note.decision) return;
    for (const key of this.amountsNow.keys()) this.accountsOfNow.add(key);
    this.writeNote({ isUntouched: false });
  }

  @computed get paywayTotal(): number {
    return payTotal(this.form.payItems);
  }

  /** "Cash: ¥50, Paid later: ¥20, Deduction: ¥30". Empty where nothing was due and nothing was paid. */
  get paywayTotalDesc(): string {
    const { payItems, bizParamStore, paidByBalance } = this.form;
    const part = (title: string, amount: Amount | undefined) =>
      punctuate`${title}：${bizParamStore.moneyText(amount)}`;
    const paid = paidItems(payItems).map(({ title, paramValue }) => part(title, paramValue));
    if (this.paidByOthers) paid.push(part(i18n.t('_collect.later'), this.paidByOthers));
    if (this.finpayVerifySum > 0) paid.push(part(i18n.t('deduction'), this.finpayVerifySum));
    if (paidByBalance) paid.push(part(i18n.t('storedValue'), paidByBalance));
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
    return decimalMath.minus(this.settledOf(this.form.totalsum), this.paidByOthers);
  }

  /** What the bill's own payments have to cover. Below 0 it is to be paid back. */
  get dueSum(): number {
    const { totalsum } = this.form;
    return round(decimalMath.minus(totalsum, this.settledOf(totalsum), this.finpayVerifySum), 2);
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

  /** The user's role may not change what sales have received. */
  private get isFixedByRole(): boolean {
    const { billType, bizParamStore } = this.form;
    return (
      [BillType.Sale, BillType.SaleOrder].includes(billType) &&
      bizParamStore.hasRoleParamPermission('sale_allow_modify_pagmoney').val === '0'
    );
  }

  get disableAutoSum(): boolean {
    const { bizParamStore, appStore } = this.form;
    return (
      this.isFixedByRole ||
      bizParamStore.value('sales_cash_autosum') === String(BillPayWayType.none) ||
      !appStore.isVEK
    );
  }

  private get exactDue(): number {
    return this.dueOf(this.form.totalsum);
  }

  /**
   * A deduction above the total leaves nothing to pay, unless a tap pays out what it leaves over, or the total has become less
   * than the deduction of a bill that has received money.
   */
  private dueOf(total: number): number {
    const open = decimalMath.minus(total, this.settledOf(total));
    const due = decimalMath.minus(open, this.finpayVerifySum);
    const { decision } = this.entry;
    const received = sumAmounts(this.received);
    const hasReceived = decimalMath.plus(received, this.paidByOthers) > 0;
    const stored = hasReceived ? decimalMath.minus(open, this.storedVerifySum) : 0;
    const paidOut = decision?.paysLeftOver ? decimalMath.plus(received, decision.due) : 0;
    return round(open < 0 ? due : Math.max(due, Math.min(0, received, paidOut, stored)), 2);
  }

  /** What the pay items have to cover, without what others have settled. */
  private get due(): DueAmount {
    return this.dueAmount(this.exactDue);
  }

  private dueAmount(exact: number): DueAmount {
    const { offsetFill, form } = this;
    const due = offsetFill?.due === exact ? offsetFill.rounded : exact;
    const fromBalance = this.fromBalance(due);
    return {
      due: decimalMath.minus(due, fromBalance),
      isCredited: isIdSet(form.customerItemValue),
      ...(this.saved && { fromBalance }),
    };
  }

  /**
   * What the partner's balance pays of `due`, so that the pay ways don't have to. On a saved bill that is what it has paid.
   * Otherwise it pays first only after a tap on it, and then takes a refund, too.
   */
  private fromBalance(due: number): number {
    const { form, saved, entry } = this;
    if (saved) return Math.max(0, Math.min(due, form.storedValuePaid ?? 0));
    return entry.decision?.balanceFirst ? Math.min(due, form.storedValueLeft ?? 0) : 0;
  }

  private paymentTexts(amounts: PayAmounts): string[] {
    const { payItems, bizParamStore } = this.form;
    return payItems.flatMap(({ key, title }) => {
      const amount = amounts.get(key);
      return amount ? `${title} ${bizParamStore.moneyText(amount)}` : [];
    });
  }

  /** "Cash ¥80, Card ¥15" */
  describe(amounts: PayAmounts): string {
    return this.paymentTexts(amounts).join(punctuate`，`);
  }

  /** Names what a saved bill has received before. Empty if that is nothing. */
  get earlierDesc(): string {
    const { form, saved, paidByOthers } = this;
    if (!saved) return '';
    const paid = this.paymentTexts(this.received);
    if (paidByOthers) paid.push(`${i18n.t('_collect.later')} ${form.bizParamStore.moneyText(paidByOthers)}`);
    return paid.join(punctuate`，`);
  }

  /**
   * Makes the pay items follow the bill total, unless the user has left a part of it open. If other bills have settled a
   * part, the amounts stay.
   */
  @action followTotal() {
    const isFollowed = !this.disableAutoSum && !this.form.keepsPayments;
    if (isFollowed) kwlog(`自动汇总默认支付${this.form.totalsum}`);
    this.follow(this.due, isFollowed);
  }

  /** Only what is expected is lowered, whether or not the other amounts are `isFollowed`. */
  private follow(now: DueAmount, isFollowed = true) {
    const { entry, settledByOthers, saved, form, note } = this;
    if (saved) {
      // Who sees no amounts would not know of the money.
      const isSeen = isFollowed && form.showsMoney;
      saved.follow(now, {
        isFollowed: isSeen,
        isFilledIn: isSeen && !settledByOthers && !form.keepsPayments,
      });
    } else if (!isFollowed || settledByOthers) entry.limit(now);
    else if (entry.decision) {
      entry.follow(now);
      // A draft keeps it.
      if (entry.decision !== note.decision) this.note = { ...note, decision: entry.decision };
    } else entry.write(defaultPayment(entry.amounts, now, entry.defaultKey));
  }

  /** The money that changes hands with the next save of a saved bill. Below 0 it is paid back. */
  @computed get moneyNow(): number {
    return this.saved?.moneyNow ?? 0;
  }

  /** What the pay fields hold: on a saved bill what was not received before, otherwise the whole payment. */
  get amountsNow(): PayAmounts {
    return filledAmounts(this.entry.amounts);
  }

  /** What `amountsNow` has to cover. Below 0 it is paid back. */
  get dueNow(): number {
    const { saved, dueSum } = this;
    // A refund is still paid back if the user enters money.
    return saved
      ? saved.dueNow(this.due).due
      : decimalMath.minus(dueSum, Math.max(0, this.fromBalance(dueSum)));
  }

  /**
   * What a saved bill has to receive now, without what a logistics company collects. Undefined where payments don't follow
   * the total.
   */
  @computed get openNow(): number | undefined {
    if (!this.saved || this.form.keepsPayments) return undefined;
    return decimalMath.minus(this.dueNow, this.onBalance, this.amountsNow.get(PayKey.agency));
  }

  /** The part of `dueNow` that is no money: the partner's balance takes it, or it lowers what he owes. */
  private get onBalance(): number {
    const { form, loweredDebt, exactDue, saved, note } = this;
    // A change of a bill that was settled in money is, too, unless the user decides otherwise.
    if (saved?.wasSettled && note.isUntouched) return loweredDebt;
    return loweredDebt || decimalMath.minus(form.paidByBalance, this.fromBalance(exactDue));
  }

  /**
   * The part of a surplus, below 0, that is no money to pay back: a later payment or bill has taken over what was open, and the
   * partner still owes it.
   */
  private get loweredDebt(): number {
    const { settledByOthers, paidByOthers, letOffByOthers, dueNow, form } = this;
    const takenOver = decimalMath.minus(settledByOthers, paidByOthers, letOffByOthers);
    return Math.min(0, Math.max(dueNow, -takenOver, numberOf(form.customer?.balance)));
  }

  /** A saved bill that was paid in money, with nothing open, expected or entered. Taps change nothing. */
  get isSettled(): boolean {
    const { saved, due, leftOver } = this;
    return Boolean(saved?.isSettled(due)) && !leftOver && !due.fromBalance;
  }

  /** What a deduction leaves over, below 0. A tap pays it out. */
  private get leftOver(): number {
    const { due, dueSum } = this;
    const received = sumAmounts(this.received);
    return due.due === received ? Math.min(0, decimalMath.minus(dueSum, received)) : 0;
  }

  /** What a saved bill has to receive or pay back, although nobody has entered it. */
  get unseenMoney(): UnseenMoney | undefined {
    const { form, saved, due, onBalance, loweredDebt } = this;
    // Money that was entered before less was due does not take the place of what the balance has paid.
    const credited = this.moneyNow ? Math.max(onBalance, loweredDebt) : onBalance;
    const unseen = form.keepsPayments ? undefined : saved?.unseenMoney(due, credited, form.storedValuePaid);
    const mayPay = form.payItems.some(({ key, disabled }) => unseen?.amounts.has(key) && !disabled);
    return mayPay ? unseen : undefined;
  }

  @action decideUnseen(unseen: UnseenMoney, isPaid: boolean) {
    this.saved?.decideUnseen(unseen, isPaid, this.due);
    this.noteDecision();
  }

  /** Something was entered beside earlier payments, though nothing is open, or on an order not just what is. */
  get isUnclear(): boolean {
    const { saved, earlierDesc, form, note } = this;
    if (!saved || !earlierDesc || note.isUntouched) return false;
    return saved.isUnclear(this.due, form.keepsPayments);
  }

  /** What was entered is paid in advance, or paid back beside what is due. */
  @action takeInAdvance() {
    this.saved?.takeInAdvance();
    this.noteDecision();
  }

  /** What a saved bill has received before. */
  get received(): PayAmounts {
    return this.entry.aside;
  }

  /** Bills that only others have paid have nothing to correct. */
  get mayCorrect(): boolean {
    return !this.isFixedByRole && (this.received.size > 0 || Boolean(this.saved?.isCorrected));
  }

  /** What the earlier payments were, if what was entered now corrects them. */
  get meant(): PayAmounts {
    return correctBy(this.received, this.amountsNow);
  }

  /** What the user lets a logistics company collect, or a customer pay by code, although nothing is open. */
  get needless(): PayAmounts {
    const { amountsNow, dueNow, note } = this;
    const isOpen = decimalMath.minus(dueNow, sumAmounts(moneyIn(amountsNow))) > 0;
    return note.isUntouched || isOpen ? NO_AMOUNTS : expectedIn(amountsNow);
  }

  /** Drops the accounts that were chosen for money which another pay way takes now, or none. */
  @action dropUnusedAccounts() {
    for (const item of this.form.payItems) {
      const isUnused = this.received.has(item.key) && !this.amountsNow.has(item.key);
      if (isUnused && this.accountsOfNow.delete(item.key)) item.account = this.accounts.get(item.key);
    }
  }

  /** Earlier money that a chosen account takes with it. */
  get movedAccounts(): MovedAccount[] {
    const { saved, accounts } = this;
    const unmoved = saved?.unmoved;
    return this.form.payItems.flatMap((item) => {
      const [amount, before, after] = [unmoved?.get(item.key), accounts.get(item.key), accountOf(item)];
      if (!amount || !before || !after || sameId(before.id, after.id)) return [];
      return { title: item.title, amount, before: before.name, after: after.name };
    });
  }

  /** Replaces what a saved bill has received before. See `SavedPayment`. */
  @action correct(received: PayAmounts, dropsEntered = false) {
    this.saved?.correct(received, dropsEntered);
    this.writeNote({ isUntouched: false });
    this.followTotal();
  }

  /** What was typed, or entered on a saved bill before another amount was due. */
  private get typed(): PayAmounts {
    const { entry, amountsNow, saved, dueNow } = this;
    const { decision } = entry;
    if (saved && decision?.due !== dueNow) return decision ? moneyIn(amountsNow) : NO_AMOUNTS;
    return typedAmounts(decision, amountsNow);
  }

  /** What typed money leaves for a logistics company to collect. */
  get openToCollect(): number {
    return Math.max(0, decimalMath.minus(this.dueNow, sumAmounts(moneyIn(this.typed))));
  }

  /** Takes what a logistics company collects, in place of all that nobody has typed. */
  @action collect(fields: BillItemFields): ItemRefusal | undefined {
    const { entry, dueNow } = this;
    const typed = pickAmounts(this.typed, (key) => key !== PayKey.agency);
    const { balanceFirst } = entry.decision ?? {};
    entry.decide({ ...takeAmounts(typed, dueNow), ...(balanceFirst && { balanceFirst }) });
    return this.enter(PayKey.agency, fields);
  }

  /** Takes a typed amount. */
  @action enter(key: string, fields: BillItemFields): ItemRefusal | undefined {
    const { entry, saved, form } = this;
    // An amount that is typed before the balance is known stays, whatever the balance can pay.
    if (entry.decision?.rest === key && form.storedValueLeft === undefined) this.payWithoutBalance();
    const { due } = this;
    const change = () => form.updateFormItemPropsForKey(key, fields);
    const refusal = (saved ?? entry).enter(key, due, change);
    if (refusal) return refusal;
    this.noteDecision();
    return undefined;
  }

  /** A tap on a pay item's title. */
  @action tap(item: BillFormItem, options: PayClickOptions) {
    const { entry, saved, form } = this;
    kwlog(`点击支付方式标题，汇总支付${JSON.stringify(paidItems(form.payItems))}`);
    const { amountsNow } = this;
    const hasOthers = [...amountsNow.keys()].some((key) => key !== item.key);
    if (!hasOthers && isPaidInFull(amountsNow, this.due.due)) this.payWithoutBalance();
    const isEmpty = !amountsNow.size;
    if (isEmpty) this.offsetFill = undefined;
    const { due, leftOver, openNow, dueNow } = this;
    if (saved && !dueNow && due.fromBalance) {
      // Nothing else is open, so the money takes the place of what the balance has paid.
      if (isEmpty) this.enter(item.key, sameValue(due.fromBalance));
      else saved.tap(item, due, options);
      if (this.moneyNow === due.fromBalance) this.takeInAdvance();
    } else if (isEmpty && leftOver) {
      entry.tap(item, { ...due, due: leftOver }, options);
      entry.decision = entry.decision && { ...entry.decision, paysLeftOver: true };
    } else {
      // A second tap also takes what the balance would pay.
      const { onBalance, loweredDebt } = this;
      const isAgain = amountsNow.get(item.key) === openNow && !hasOthers && onBalance !== loweredDebt;
      if (isAgain) saved?.leaveUnpaid(due);
      const payable = decimalMath.minus(due.due, openNow && (isAgain ? loweredDebt : onBalance));
      (saved ?? entry).tap(item, { ...due, due: payable }, options);
    }
    this.noteDecision();
  }

  /** A tap on the partner's balance: it pays what it covers. A payment in full pays only the rest then, any other one stays. */
  @action payFromBalance() {
    const { entry, saved, due, amountsNow, form } = this;
    if (saved) {
      const [[key] = [], ...others] = amountsNow;
      if (!key || others.length || decimalMath.plus(this.finpayBalance, form.paidByBalance)) return;
      this.clear();
      const rest = Math.max(0, this.openNow ?? 0);
      // A balance that could not be loaded takes all.
      if (rest && form.storedValueLeft !== undefined) this.enter(key, sameValue(rest));
      else if (entry.decision) {
        // Unlike after "Leave unpaid", what is added later is asked about.
        entry.decision = { ...entry.decision, clear: [] };
        this.noteDecision();
      }
      return;
    }
    const decision = entry.decision ?? readDecision(entry.amounts, due, entry.defaultKey);
    if (!decision || !due.due || decision.balanceFirst) return;
    entry.decision = { ...withPayer(decision, amountsNow, due.due), balanceFirst: true };
    this.follow(this.due);
    this.noteDecision();
  }

  /** Takes back a tap on the partner's balance. */
  @action payWithoutBalance() {
    const { entry } = this;
    const { decision } = entry;
    if (!decision?.balanceFirst) return;
    // Without the decision, all is due of the pay ways again.
    entry.decision = undefined;
    const { due } = this;
    entry.decision = takeAmounts(decidedAmounts(decision), due.due, decision.rest);
    this.follow(due);
  }

  /** Call it once the partner's balance is loaded. */
  @action followBalance() {
    const { entry, saved, note, form } = this;
    const { decision, defaultKey } = entry;
    if (saved || !decision || form.keepsPayments) return;
    if (note.isUntouched && !decision.balanceFirst && decision.due > 0) {
      // A held bill only has its amounts. If they are what the balance leaves, it pays first.
      const rest = decimalMath.minus(decision.due, Math.min(decision.due, form.storedValueLeft ?? 0));
      const now = { ...this.due, due: rest };
      const read = rest !== decision.due && readDecision(decidedAmounts(decision), now, defaultKey);
      if (read && read.rest !== undefined) entry.decision = { ...read, balanceFirst: true };
    }
    if (entry.decision?.balanceFirst) this.follow(this.due);
  }

  /** Leaves the bill unpaid, also once its total changes. */
  @action clear() {
    (this.saved ?? this.entry).leaveUnpaid(this.due);
    this.noteDecision();
  }

  /** Takes the offset. A payment in full pays what is due then, any other one stays. */
  @action verify(data: VertifyData | undefined, { disbaleAutoSum }: { disbaleAutoSum?: boolean }) {
    const { entry, form, note, saved, finpayVerifySum: before } = this;
    // The service keeps the offset of a stored bill unless it is told that none is left.
    this.vertifyData = data ?? (form.isEdit || saved ? NO_OFFSET : {});
    if (disbaleAutoSum || this.disableAutoSum) return;
    if (form.keepsPayments) {
      if (!note.isUntouched && this.finpayVerifySum !== before) this.fillOffset(this.dueOf(note.total));
      return;
    }
    // Without a sum, the form makes the payment follow the total next.
    if (!numberUtil.isNumber(data?.finpay_verifysum)) return;
    if (!entry.decision && !saved) entry.write(NO_AMOUNTS);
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
    if (this.amountsNow.has(key)) this.accountsOfNow.add(key);
    else this.accountsOfNow.delete(key);
    this.note = { ...this.note, isUntouched: false };
  }

  /**
   * What the user has made of the payment since the bill was loaded, or `sent` without a response. Call it before the form
   * loads the bill as a colleague has stored it.
   */
  ownPayment(sent: PayAmounts, wasHeld: boolean): OwnPayment {
    const { saved, entry, note, finpayBalance } = this;
    if (saved) return saved.ownPayment(this.due, note.isUntouched);
    // What only followed the total of a held bill was never received.
    const isUntouched = wasHeld && note.isUntouched;
    const loaded = wasHeld ? NO_AMOUNTS : sent;
    const change = isUntouched ? NO_AMOUNTS : addAmounts(entry.amounts, loaded, -1);
    const money = moneyIn(change);
    // A lower payment that still is all that is due was paid back.
    const isCorrected = isCorrection(money, finpayBalance < 0 ? 0 : sumAmounts(money));
    return {
      loaded,
      loadedDue: sumAmounts(loaded),
      corrections: isCorrected ? money : NO_AMOUNTS,
      money: isCorrected ? NO_AMOUNTS : money,
      expected: money.size === change.size ? undefined : expectedIn(entry.amounts),
      open: isUntouched ? 0 : 0 - finpayBalance,
    };
  }

  /** Adds the user's payment to that of the loaded bill. */
  @action addOwn(own: OwnPayment) {
    const { decision } = this.entry;
    this.saved?.addOwn(own, this.due);
    this.writeNote({ isUntouched: this.note.isUntouched && this.entry.decision === decision });
  }
}
