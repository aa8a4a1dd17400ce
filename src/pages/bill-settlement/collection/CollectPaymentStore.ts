import { container, injectable } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { i18n } from '@client/base/i18n/i18n';
import { punctuate } from '@client/base/i18n/punctuate';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { numberUtil } from '@client/base/math/numberUtil';
import { Submission } from '@client/base/request/Submission';
import type { BillSaveResult } from '@client/contract/bills';
import { collectedFields } from '@client/contract/collections';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import { BillType } from '@/billing/BillType';
import type { BillPartner } from '@/billing/billRecord';
import type { ItemRefusal } from '@/billing/items/BillItems';
import { type BillFormItem, type BillItemFields, itemText } from '@/billing/items/billFormItem';
import { idsOf } from '@/billing/lines/billLine';
import { AccountBanksSvc } from '@/billing/money/AccountBanksSvc';
import { amountText } from '@/billing/money/amountText';
import { PayEntry } from '@/billing/money/PayEntry';
import { type PayAmounts, readReceived, takeAmounts } from '@/billing/money/payDecision';
import { paidItems, payTotal, sumAmounts } from '@/billing/money/payFill';
import { pickAmounts, typedAmounts } from '@/billing/money/payParts';
import { accountFieldOf, PayKey } from '@/billing/money/payWays';
import { round } from '@/billing/money/rounding';
import { receivedPayItems } from '@/billing/sales/receivedPayItems';
import { hasAgencyCollection } from '@/billing/sales/salesItems';
import { newHashKey } from '@/billing/save/BillSaver';
import { DwxxApi } from '@/core/api/DwxxApi';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';
import { SyncSvc } from '@/core/sync/SyncSvc';
import type { AgencyPayData } from '@/pages/sale-flow/sale-bill-form/SaleBillFormStore';
import type { CollectPaymentParams, PayFields, VerifyData } from './CollectPaymentParams';

const valueKeys: Partial<Record<string, string>> = collectedFields;

/** Equal for the same choice of bills. */
const choiceOf = (data: VerifyData | undefined): string =>
  `${numberOf(data?.finpay_verifysum)} ${idsOf(data?.finpay_verifybillids)}`;

const negatedText = (amount: unknown) => (numberOf(amount) ? String(-numberOf(amount)) : '');

/**
 * One payment by a customer, or one refund: for a bill with an open amount, or for the earlier bills that the user has
 * chosen. Amounts are positive when the customer pays. A pay item shows them without a sign.
 */
@injectable()
export class CollectPaymentStore {
  @observable.ref routeParam: CollectPaymentParams = { isFromBill: false };
  /** The number of the customer's earlier bills that can be settled too. */
  @observable verifiysCount = 0;
  @observable.shallow payItems: BillFormItem[] = [];
  @observable currentFocusIndex = -1;
  @observable remark = '';
  /** Joined by ",". */
  @observable fileIds = '';
  /** What is open on the bill, before the earlier bills and the charge. */
  @observable receivableMoney = 0;
  /** What the customer is let off; negative in a refund, which it makes smaller. */
  @observable chargeMoney = 0;
  @observable.ref vertifyData?: VerifyData;
  @observable.ref agencyPayData?: AgencyPayData;
  @observable payDate = '';

  private readonly submission = new Submission();
  private readonly payment: PayEntry;

  constructor(
    readonly bizParamsStore: BizParamsStore,
    private readonly userStore: UserStore,
    private readonly dwxxApi: DwxxApi,
    private readonly api: SaleFlowApi,
    private readonly accountBanksSvc: AccountBanksSvc,
  ) {
    makeObservable(this);
    const getItems = () => this.payItems;
    const getDirection = () => this.isRefund;
    this.payment = new PayEntry({
      get payItems() {
        return getItems();
      },
      get hidesRefundSign() {
        return getDirection();
      },
    });
    accountBanksSvc.setBillType(BillType.Sale);
    this.submission.hashkey = newHashKey(userStore.getUserIdentifier());
  }

  @action setRouteParams(routeParam: CollectPaymentParams) {
    const { vertifyData, payDate = '', oweMoney } = routeParam;
    this.routeParam = routeParam;
    this.vertifyData = vertifyData;
    this.payDate = payDate;
    this.chargeMoney = 0;
    this.verifiysCount = 0;
    if (routeParam.isFromBill) {
      this.payItems = [...(routeParam.payItems ?? [])];
      this.readBillTotal();
      return;
    }
    this.receivableMoney = 0 - numberOf(oweMoney);
    this.initPayItems();
  }

  /** On a bill form, the amount due is what its total leaves open. */
  @action private readBillTotal() {
    const { getBottomSumItems, historyPayTotal } = this.routeParam;
    const [, [total] = []] = getBottomSumItems?.() ?? [];
    this.receivableMoney = decimalMath.minus(total?.value, historyPayTotal);
  }

  @action initPayItems() {
    this.payItems = receivedPayItems(undefined, this.accountBanksSvc, {
      withAgency: hasAgencyCollection(this.bizParamsStore),
    });
  }

  /** Loads the accounts if they are missing. */
  async requireAccounts(): Promise<void> {
    if (!this.routeParam.isFromBill && !this.userStore.accountList.length)
      await this.userStore.loadAccounts();
  }

  /** Puts the payment on another customer, whose balance is looked up. */
  async setCustomer(customer: BillPartner): Promise<void> {
    this.replaceCustomer(customer);
    const { balance } = await this.api.fetchCustomerBalanceAndScore({ dwid: customer.id });
    if (this.routeParam.customer !== customer) return;
    this.replaceCustomer({ ...customer, balance });
    await this.loadVerifiys();
  }

  @action private replaceCustomer(customer: BillPartner) {
    const { payTotal, payment, due } = this;
    if (customer.id !== this.routeParam.customer?.id) {
      // What a press on a pay way has taken was due from the customer before.
      if (payment.decision?.rest) payment.decide(takeAmounts(this.typed, due.due));
      this.setVertifyData(undefined);
      this.verifiysCount = 0;
    }
    this.routeParam = { ...this.routeParam, customer };
    this.startNext(payTotal);
  }

  /**
   * The next customer's payment has only what the user has changed since the one before, whose save had no response.
   * `payTotal`: before the customer changed.
   */
  private startNext(payTotal: number) {
    const sent = this.submission.startNext(this.marks.marks) as PayFields | undefined;
    if (!sent) return;
    alertHelper.alert(i18n.t('lastSaveUnanswered'));
    const { remark, fileIds, chargeMoney } = this;
    if (remark === sent['payRemark']) this.remark = '';
    if (fileIds === sent['payFileId']) this.fileIds = '';
    if (chargeMoney === sent['payFavor']) this.chargeMoney = 0;
    if (payTotal === sent.finpay_paysum) this.clearPayWaysMoney();
  }

  @action setNotes(notes: Partial<Pick<CollectPaymentStore, 'remark' | 'fileIds' | 'payDate'>>) {
    Object.assign(this, notes);
  }

  shownAmount(amount: number): string {
    return amountText(amount, this.bizParamsStore);
  }

  // The amount due

  get finpayVerifySum(): number {
    return numberOf(this.vertifyData?.finpay_verifysum);
  }
  /** Negative for a refund. */
  @computed get shouldReceivableMoney(): number {
    return decimalMath.minus(this.receivableMoney, this.finpayVerifySum, this.chargeMoney);
  }
  get isRefund(): boolean {
    return this.shouldReceivableMoney < 0;
  }

  /** The payment is for no bill in particular. */
  private get isWithoutBill(): boolean {
    const { billId, isFromBill } = this.routeParam;
    return !billId && !isFromBill && !this.verifyIds.length;
  }
  /** What the customer owes, when the payment is for no bill in particular; 0 for users who may not see it. */
  get debtWithoutBill(): number {
    if (!this.isWithoutBill || !this.bizParamsStore.hasCustomerBalance()) return 0;
    return Math.max(0, -numberOf(this.routeParam.customer?.balance));
  }

  /** How the amount due comes about. */
  get shouldReceivableText(): string {
    const { receivableMoney, finpayVerifySum, chargeMoney } = this;
    const part = (key: Parameters<typeof i18n.t>[0], amount: number) =>
      `${i18n.t(key)} ${this.shownAmount(Math.abs(amount))}`;
    const isVerifiedAdded = finpayVerifySum > 0 === receivableMoney < 0;
    return [
      part(receivableMoney < 0 ? 'toRefundOnThisBill' : 'dueOnThisBill', receivableMoney),
      finpayVerifySum && `${isVerifiedAdded ? '+' : '-'} ${part('offsetAmount', finpayVerifySum)}`,
      chargeMoney && `- ${part(chargeMoney < 0 ? 'refundLess' : 'collectLess', chargeMoney)}`,
    ]
      .filter(Boolean)
      .join(' ');
  }

  /** Refuses a text that is no amount, or an amount above the one due. */
  @action setChargeMoney(text: string): boolean {
    const due = decimalMath.minus(this.receivableMoney, this.finpayVerifySum);
    const charge = text.trim() || '0';
    if (!/^\d+(\.\d{1,2})?$/.test(charge) || Number(charge) > Math.abs(due)) return false;
    this.chargeMoney = due < 0 ? 0 - Number(charge) : Number(charge);
    this.payment.follow(this.due);
    return true;
  }

  // Earlier bills

  get verifyIds(): string[] {
    return idsOf(this.vertifyData?.finpay_verifybillids);
  }
  get otherVerifyCount(): number {
    return this.verifiysCount;
  }
  get vertfiyInfo(): string {
    const sum = this.shownAmount(0 - this.finpayVerifySum);
    return `${i18n.t('hasSelect')} ${this.verifyIds.length} · ${i18n.t('offsetAmount')} ${sum}`;
  }

  async loadVerifiys(): Promise<void> {
    const { customer, billId: selfid } = this.routeParam;
    if (!customer) return;
    const { count = 0 } = await this.dwxxApi.fetchVertiferBills({
      dwid: customer.id,
      ...(selfid && { selfid, isCollection: 1 }),
      search_list: 0,
      search_count: 1,
      pagesize: 1000,
    });
    runInAction(() => {
      if (customer.id === this.routeParam.customer?.id) this.verifiysCount = count;
    });
  }

  /**
   * Takes the chosen bills. A payment in full by a press on a pay way follows what is due then. All other amounts stay as they
   * are shown, and follow the direction.
   */
  @action setVertifyData(vertifyData: VerifyData | undefined) {
    const { isRefund, shouldReceivableMoney } = this;
    this.vertifyData = vertifyData;
    if (this.shouldReceivableMoney !== shouldReceivableMoney) this.chargeMoney = 0;
    if (this.routeParam.isFromBill) {
      if (vertifyData) this.routeParam.vertifyChange?.(vertifyData);
      this.readBillTotal();
      return;
    }
    const { payment, due } = this;
    if (payment.decision?.rest) return payment.follow(due);
    if (this.isRefund !== isRefund) this.turnAmounts();
    else payment.limit(due);
    payment.decision &&= readReceived(payment.amounts, due.due);
  }

  /** The amounts have changed their direction, but for those that were typed against the earlier one. */
  private turnAmounts() {
    for (const item of this.payItems) {
      const amount = item.key === PayKey.agency ? 0 : Math.abs(numberOf(item.paramValue));
      if (!numberOf(item.paramValue)) continue;
      item.value = amount ? String(amount) : '';
      item.paramValue = this.isRefund ? negatedText(amount) : item.value;
    }
  }

  // Payments

  @computed get payTotal(): number {
    return payTotal(this.payItems);
  }
  /** Above 0 more is paid than due, below 0 the customer keeps owing. */
  @computed get finpayBalance(): number {
    return round(decimalMath.minus(this.payTotal, this.shouldReceivableMoney), 2);
  }

  get bottomBtnText(): string {
    const money = (amount: number) => this.shownAmount(Math.abs(amount));
    const { isRefund, payTotal, finpayBalance, debtWithoutBill } = this;
    const paid = isRefund
      ? punctuate`${i18n.t('realRefund')}：${money(payTotal)}`
      : punctuate`${i18n.t('realReceive')}：${this.shownAmount(payTotal)}`;
    if (debtWithoutBill) {
      const owed = decimalMath.minus(debtWithoutBill, payTotal);
      return punctuate`${paid} / ${i18n.t(owed < 0 ? 'creditBalance' : 'stillOwedByCustomer')}：${money(owed)}`;
    }
    if (this.isWithoutBill && !this.bizParamsStore.hasCustomerBalance()) return paid;
    if (!finpayBalance) return `${paid} / ${i18n.t('thisBillSettled')}`;
    const left = finpayBalance < 0 ? '_billing.thisBillOwe' : '_billing.thisBillBalance';
    return punctuate`${paid} / ${i18n.t(left)}：${money(finpayBalance)}`;
  }

  /** Without an amount and without bills there is nothing to save. */
  get isEmpty(): boolean {
    return !this.payTotal && !this.chargeMoney && !this.verifyIds.length;
  }
  /** A half-typed number, or a comma of unclear meaning. */
  get hasInvalidAmount(): boolean {
    return this.payItems.some(
      (item) => item.key !== PayKey.agency && itemText(item) && !numberUtil.isNumber(itemText(item)),
    );
  }

  /** Input that would be lost with the page. A bill form keeps its own payment. */
  get hasChanges(): boolean {
    const { routeParam, payTotal, hasInvalidAmount, chargeMoney, remark, fileIds, vertifyData } = this;
    const hasOtherBills = choiceOf(vertifyData) !== choiceOf(routeParam.vertifyData);
    return (
      !routeParam.isFromBill &&
      Boolean(payTotal || hasInvalidAmount || chargeMoney || remark || fileIds || hasOtherBills)
    );
  }

  get mayBeStored(): boolean {
    return this.submission.mayBeStored;
  }

  /** Takes a typed amount. In a refund, -30 means the same as 30. A bill form may refuse it. */
  @action setAmount(key: string, typed: string): ItemRefusal | undefined {
    const value = this.isRefund ? typed.trim().replace(/^-/, '') : typed;
    const fields = { value, paramValue: this.isRefund ? negatedText(value) : value };
    const { isFromBill, completeHandler } = this.routeParam;
    if (isFromBill) return completeHandler?.(key, fields);
    return this.enter(key, fields);
  }

  private enter(key: string, fields: BillItemFields): undefined {
    this.payment.enter(key, this.due, () => {
      Object.assign(this.payItems.find((item) => item.key === key) ?? {}, fields);
      return undefined;
    });
  }

  /** A payment for no bill in particular is offered for the whole debt. */
  private get due() {
    return { due: this.debtWithoutBill || this.shouldReceivableMoney, isCredited: false };
  }

  /** A press on a pay way's title: it takes the amount due, or the amount of the only pay way in use. */
  @action onClickPayWayFormItem(item: BillFormItem) {
    if (item.key === PayKey.agency) return;
    if (this.routeParam.isFromBill) return this.routeParam.onFormItemTitleClick?.(item);
    const [filled, ...others] = paidItems(this.payItems);
    if (others.length) return;
    if (filled === item) this.clearPayWaysMoney();
    else this.payment.tap(item, this.due);
  }

  @action clearPayWaysMoney() {
    if (this.routeParam.isFromBill) return this.routeParam.handleUnPay?.();
    this.payment.leaveUnpaid(this.due);
  }

  private get typed(): PayAmounts {
    const { decision, amounts } = this.payment;
    return pickAmounts(typedAmounts(decision, amounts), (key) => key !== PayKey.agency);
  }

  /** What a logistics company collects, or else what typed money leaves open for it. */
  get amountToCollect(): number {
    const open = decimalMath.minus(this.shouldReceivableMoney, sumAmounts(this.typed));
    return this.payment.amounts.get(PayKey.agency) || Math.max(0, open);
  }

  /** The logistics company collects this amount, in place of all that nobody has typed. */
  @action setAgencyPayData(data: AgencyPayData) {
    this.agencyPayData = data;
    const { show_logis_dwid: company, logis_billno: waybill, finpay_agency: amount = '' } = data;
    const facts = [
      company && `${i18n.t('logisticsProvider')}:${company}\n`,
      waybill && `${i18n.t('savedBillNo')}:${waybill}\n`,
    ]
      .filter(Boolean)
      .join('');
    const fields = { value: facts ? `${facts}${i18n.t('money')}:${amount}` : amount, paramValue: amount };
    const { isFromBill, completeHandler } = this.routeParam;
    if (isFromBill) completeHandler?.(PayKey.agency, fields);
    else {
      this.payment.decide(takeAmounts(this.typed, this.due.due));
      this.enter(PayKey.agency, fields);
    }
  }

  @action selectFormItemAccountAtIndex(item: BillFormItem, index: number) {
    const account = this.accountBanksSvc.accountsFor(item.key)[index];
    if (account) item.account = account;
  }

  @action setCurrentFocusIndex(index: number) {
    this.currentFocusIndex = index;
  }

  // Saving

  /** The fields that describe the payment, short of its amounts. */
  getNoteParams(): PayFields {
    const { remark, fileIds, chargeMoney, payDate } = this;
    const dates = this.vertifyData?.finpayVerifyBillDateList;
    return {
      ...(remark && { payRemark: remark }),
      ...(fileIds && { payFileId: fileIds }),
      ...(chargeMoney && { payFavor: chargeMoney }),
      ...(dates && { finpayVerifyBillDateList: dates, finpay_verifyBillDateList: dates }),
      ...(payDate && { payDate }),
    };
  }

  getJsonParams(): PayFields {
    const { vertifyData } = this;
    const { billId, oweMoney } = this.routeParam;
    const finpayVerifybillids = vertifyData?.finpay_verifybillids;
    return {
      finpay_paysum: this.payTotal,
      finpay_balance: this.finpayBalance,
      ...vertifyData,
      ...(billId && oweMoney && { seenBalance: oweMoney }),
      ...this.getNoteParams(),
      ...(finpayVerifybillids && { finpayVerifybillids }),
      ...Object.assign({}, ...this.payItems.map((item) => this.fieldsOf(item))),
      hashkey: this.submission.hashkey,
    };
  }

  private fieldsOf(item: BillFormItem): Record<string, unknown> {
    const { key, paramValue, subTitleValue } = item;
    if (key === PayKey.agency) {
      const amount = String(paramValue);
      return numberOf(amount) ? { ...this.agencyPayData, finpay_agency: amount, agency: amount } : {};
    }
    if (key === PayKey.aggregate) return numberOf(paramValue) ? { finpay_mobilePay: paramValue } : {};
    const accountField = accountFieldOf(key);
    const sendsAccount = accountField && subTitleValue && (paramValue !== '' || key === PayKey.mobilePay);
    return {
      ...(paramValue !== '' && { [valueKeys[key] ?? key]: String(paramValue), [key]: String(paramValue) }),
      ...(sendsAccount && { [accountField]: subTitleValue }),
    };
  }

  /** Another customer's payment is another one. */
  private get marks() {
    return { marks: [String(this.routeParam.customer?.id)] };
  }

  /**
   * Saves the payment once, although a response may be lost. On a bill form, the form sends it. The user is told if an
   * earlier attempt was stored, and lacks later changes.
   */
  async save(): Promise<void> {
    const { isFromBill, billId, save } = this.routeParam;
    await container.resolve(SyncSvc).awaitShopData();
    if (!save) await this.saveCollect();
    else if (isFromBill && !billId) await save(this.getNoteParams());
    else await this.submission.send(this.getJsonParams(), save, this.marks);
  }

  /** Saves a payment that belongs to no single bill. Resolves with nothing if an earlier attempt was stored. */
  saveCollect(): Promise<BillSaveResult | undefined> {
    const { customer, deliverId } = this.routeParam;
    const request = (fields: PayFields) =>
      this.api.saveSalesBillForm({
        jsonparam: {
          shopid: this.userStore.user?.invid,
          prodate: dateUtil.currentDate(),
          dwid: customer?.id,
          action: 'add',
          details: [],
          ...fields,
          ...(deliverId && { deliver: deliverId }),
        },
      });
    return this.submission.send(this.getJsonParams(), request, this.marks);
  }
}
