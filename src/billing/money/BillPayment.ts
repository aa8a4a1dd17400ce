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
import type { LoadedBill } from '../billRecord';
import type { DraftRecord } from '../draft/draftRecord';
import { isPartnerId } from '../goods/billKinds';
import type { ItemRefusal } from '../items/BillItems';
import type { BillFormItem, BillItemFields } from '../items/billFormItem';
import type { Amount } from '../lines/billLine';
import type { AccountBanksSvc } from './AccountBanksSvc';
import {
  amountDue,
  clearPayItems,
  creditPartner,
  endRest,
  fillPayItems,
  movePayment,
  type PayClickOptions,
  PaymentFollows,
  type PaymentNote,
  type PayState,
  paidItems,
  payRest,
  payTotal,
  type VertifyData,
} from './payFill';
import { BillPayWayType, PayKey } from './payWays';
import { type RoundingSettings, round, roundBillTotal } from './rounding';

/** What the payment reads of its form. */
export interface PaymentHost extends Omit<PayState, 'finpayVerifySum' | 'hasPartner'> {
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

/** A payment by code counts once the customer has paid. */
const isReceived = ({ key }: BillFormItem, bill: LoadedBill | undefined) =>
  key !== PayKey.aggregate || bill?.finpay_paystat === CodePayment.paid;

/** How a bill is paid: the amounts of its pay items, the earlier bills that it verifies, and what they leave open. */
export class BillPayment {
  @observable.ref vertifyData: VertifyData = {};
  /** Replaced as a whole, because drafts are compared by reference. */
  @observable.ref note: PaymentNote = { follows: PaymentFollows.byDefault, isUntouched: true };
  /** What was paid on an edited bill when it was loaded. */
  @observable historyPayTotal = 0;
  /**
   * What other bills have settled on an edited bill: later payments, and bills that offset it. An edit can't change it.
   * Below 0 they have used what the bill left over.
   */
  @observable settledByOthers = 0;
  /** The part of `historyPayTotal` that later bills have paid. */
  @observable private paidByOthers = 0;
  /** An edited bill was loaded, and its first automatic fill has not run yet. */
  editInit = false;
  /** What the stored version of an edited bill was paid, by key of the pay item. */
  private received: ReadonlyMap<string, number> = new Map();
  /** The total that the pay items last followed, or were loaded with. */
  private paidTotal = 0;

  constructor(private readonly form: PaymentHost) {
    makeObservable(this);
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
    const isStored = this.form.isEdit && !sameId(bill?.invalidflag, BillState.pending);
    this.received = isStored ? this.amounts : new Map();
  }

  /** Call it once a bill is stored with the amounts of its pay items, and stays on the form. */
  @action keepReceived() {
    this.received = this.amounts;
    if (!this.paywayTotal) endRest(this.form.payItems);
    this.takeNote({ isUntouched: true });
  }

  private get amounts(): ReadonlyMap<string, number> {
    return new Map(this.form.payItems.map(({ key, paramValue }) => [key, numberOf(paramValue)]));
  }

  /** Other bills have settled this amount more since the bill was loaded. */
  @action settleMore(amount: number) {
    this.settledByOthers = decimalMath.plus(this.settledByOthers, amount);
  }

  /** Call it once the loaded bill has its lines. */
  @action linesLoaded() {
    this.editInit = this.form.isEdit;
    this.paidTotal = this.form.totalsum;
    this.takeNote({ isUntouched: true });
  }

  /** Call it once the form has the draft's lines and pay items. */
  @action restore({ vertifyData = {}, paymentNote }: Pick<DraftRecord, 'vertifyData' | 'paymentNote'>) {
    this.vertifyData = vertifyData;
    this.paidTotal = this.form.totalsum;
    if (paymentNote) this.note = paymentNote;
    // A draft of an earlier version: only what differs from an automatic fill was certainly entered.
    else this.takeNote({ isUntouched: this.isSettled(this.payState.totalsum) });
  }

  /** The form goes on as a new bill with the same payment and offset. */
  @action becomeNew() {
    const { vertifyData, note } = this;
    this.load(undefined);
    this.editInit = false;
    this.vertifyData = vertifyData;
    this.note = note;
  }

  /** The form goes on with the next new bill, which is paid on its own. */
  @action startNext() {
    const { payItems, keepsPayments } = this.form;
    clearPayItems(payItems);
    for (const item of payItems) item.account = undefined;
    this.load(undefined);
    this.note = {
      follows: keepsPayments ? PaymentFollows.never : PaymentFollows.byDefault,
      isUntouched: true,
    };
  }

  /** Notes what the pay items hold now. Comparing them once the total has changed would be too late. */
  private takeNote({ isUntouched }: Pick<PaymentNote, 'isUntouched'>) {
    this.note = { follows: this.followsFrom(isUntouched), isUntouched };
  }

  private followsFrom(isUntouched: boolean): PaymentFollows {
    const { payItems, keepsPayments } = this.form;
    const isPaid = paidItems(payItems).length > 0;
    if (keepsPayments && (isUntouched || !isPaid)) return PaymentFollows.never;
    const hasRest = payItems.some(({ takesRest }) => takesRest);
    if (!hasRest && !this.isSettled(this.payState.totalsum)) return PaymentFollows.never;
    if (!hasRest && !isPaid) return PaymentFollows.byDefault;
    return this.paywayTotal < 0 ? PaymentFollows.asRefund : PaymentFollows.inFull;
  }

  @computed get paywayTotal(): number {
    return payTotal(this.form.payItems);
  }

  /** "Cash: ¥50, Deduction: ¥30". Empty where nothing was due and nothing was paid. */
  get paywayTotalDesc(): string {
    const { payItems, bizParamStore } = this.form;
    const part = (title: string, amount: Amount | undefined) =>
      punctuate`${title}：${bizParamStore.moneyText(amount)}`;
    const paid = paidItems(payItems).map(({ title, paramValue }) => part(title, paramValue));
    if (this.finpayVerifySum > 0) paid.push(part(i18n.t('deduction'), this.finpayVerifySum));
    return paid.join(punctuate`，`) || (this.amountDue ? i18n.t('unPay') : '');
  }

  get finpayVerifySum(): number {
    return numberOf(this.vertifyData.finpay_verifysum);
  }

  /** The bill as its pay items have to pay it: without what others have settled. */
  private get payState(): PayState {
    const { form, finpayVerifySum } = this;
    return {
      payItems: form.payItems,
      totalsum: decimalMath.minus(form.totalsum, this.settledByOthers),
      finpayVerifySum,
      hasPartner: isPartnerId(form.customerItemValue),
      getDefaultPayWayItem: () => form.getDefaultPayWayItem(),
    };
  }

  /** The amount due, as the settlement and success pages show it. */
  get amountDue(): number {
    return round(amountDue(this.payState.totalsum, this.finpayVerifySum), 2);
  }

  /** What the bill's own payments have to cover. Below 0 it is to be paid back. */
  get dueSum(): number {
    return round(decimalMath.minus(this.payState.totalsum, this.finpayVerifySum), 2);
  }

  @computed get finpayBalance(): number {
    return round(decimalMath.minus(this.paywayTotal, this.dueSum), 2);
  }

  /** The amount received that the form shows. Where payments are bills of their own, it includes the earlier ones. */
  get receivedSum(): number {
    return this.isNewPayWay ? decimalMath.plus(this.paywayTotal, this.paidByOthers) : this.paywayTotal;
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

  /**
   * Makes the pay items follow the bill total, unless the user has left a part of it open. The first call after a load
   * keeps an unchanged bill's amounts, and an edited bill that its own payments have not settled keeps what was received.
   */
  @action followTotal() {
    if (this.disableAutoSum || this.form.keepsPayments) return;
    const { totalsum } = this.form;
    kwlog(`自动汇总默认支付${totalsum}`);
    const keepsLoaded = this.editInit && totalsum === this.paidTotal;
    const { followsDue } = this;
    this.editInit = false;
    this.paidTotal = totalsum;
    if (!keepsLoaded && followsDue) this.pay(amountDue(totalsum, this.finpayVerifySum));
  }

  private get followsDue(): boolean {
    if (this.note.follows === PaymentFollows.never) return false;
    return !this.form.isEdit || (!this.settledByOthers && this.isSettled(this.paidTotal));
  }

  private pay(due: number) {
    const { payState, note, form } = this;
    if (due >= 0 || !payState.hasPartner) return fillPayItems(payState, due, form.isEdit);
    const isEnteredRefund = note.follows === PaymentFollows.asRefund && this.paywayTotal < 0;
    if (!isEnteredRefund) creditPartner(form.payItems);
  }

  /** What a payment in full of `total` comes to. With an offset it may be the rounded amount that `verify` has filled in. */
  private fullPayment(total: number): number {
    const { finpayVerifySum: offset, paywayTotal } = this;
    const rounded = offset && roundBillTotal(decimalMath.minus(total, offset), this.form.sysSetting);
    return rounded && rounded === paywayTotal ? rounded : round(amountDue(total, offset), 2);
  }

  /** Whether the pay items leave nothing of `total` open. A partner is credited with a return that is not paid back. */
  private isSettled(total: number): boolean {
    const due = this.fullPayment(total);
    return this.paywayTotal === due || (due < 0 && !this.paywayTotal && this.payState.hasPartner);
  }

  /** Takes a typed amount. What a saved bill has received already stays. */
  @action enter(key: string, fields: BillItemFields): ItemRefusal | undefined {
    const { form, received } = this;
    const due = this.fullPayment(this.payState.totalsum);
    const isCredited = due < 0 && !this.paywayTotal;
    const refusal = form.updateFormItemPropsForKey(key, fields);
    if (refusal) return refusal;
    if (isCredited) endRest(form.payItems);
    payRest(form.payItems, due, key, { received });
    this.takeNote({ isUntouched: false });
    return undefined;
  }

  /** A tap on a pay item's title. */
  @action tap(item: BillFormItem, options: PayClickOptions) {
    kwlog(`点击支付方式标题，汇总支付${JSON.stringify(paidItems(this.form.payItems))}`);
    movePayment(this.payState, this.form.fromItemsMap.get(item.key) ?? item, options);
    this.takeNote({ isUntouched: false });
  }

  /** Leaves the bill unpaid, also once its total changes. */
  @action clear() {
    clearPayItems(this.form.payItems);
    this.note = { follows: PaymentFollows.never, isUntouched: false };
  }

  /** Takes the offset. A payment in full pays what is due then, any other one stays. */
  @action verify(data: VertifyData | undefined, { disbaleAutoSum }: { disbaleAutoSum?: boolean }) {
    const { followsDue, form } = this;
    this.vertifyData = data ?? {};
    const isOff = disbaleAutoSum || this.disableAutoSum || !numberUtil.isNumber(data?.finpay_verifysum);
    if (isOff || !followsDue) return;
    if (this.note.follows === PaymentFollows.byDefault) clearPayItems(form.payItems);
    this.pay(roundBillTotal(amountDue(this.payState.totalsum, this.finpayVerifySum), form.sysSetting));
  }

  @action chooseAccount({ key }: BillFormItem, index: number) {
    const account = this.form.accountBanksSvc.accountsFor(key)[index];
    const item = this.form.fromItemsMap.get(key);
    if (!account || !item) return;
    item.account = account;
    this.note = { ...this.note, isUntouched: false };
  }
}
