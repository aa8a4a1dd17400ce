/*
 * Collects the input for one payment from a logistics company and turns it into a save request.
 * The chosen bills sit in `vertifyData`; their sum less the charges is the amount due, which
 * `PayEntry` receives whenever bills, charges or payments change. A company has to be set before
 * its bills, since setting one clears them. Saving goes through `Submission`, with the company as
 * the mark of the attempt, then resets the form and emits the receipt event.
 */
import { injectable } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { i18n } from '@client/base/i18n/i18n';
import { decimalMath } from '@client/base/math/decimalMath';
import { Submission } from '@client/base/request/Submission';
import type { BillSaveResult } from '@client/contract/bills';
import { action, makeObservable, override } from 'mobx';
import { plainProfile } from '@/billing/billProfiles';
import { CoreBillFormStore } from '@/billing/CoreBillFormStore';
import {
  type BillFormItem,
  BillFormItemType,
  type BillItemFields,
  getFormItem,
} from '@/billing/items/billFormItem';
import { chargesItem, choiceItem, dateItem, payWayItems, remarkItem } from '@/billing/items/itemMakers';
import { agencyReceiptKind } from '@/billing/kinds/moneyBillKinds';
import { idsOf } from '@/billing/lines/billLine';
import { amountText } from '@/billing/money/amountText';
import { moneyItem, type SumGroups } from '@/billing/money/bottomSums';
import { PayEntry } from '@/billing/money/PayEntry';
import type { VertifyData } from '@/billing/money/payFill';
import { PayKey } from '@/billing/money/payWays';
import type { SaveExtra } from '@/billing/save/BillSaver';
import type { BillSuccessConfig } from '@/billing/save/BillSuccessConfig';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { AppStore } from '@/core/app/AppStore';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { ScanDataSvc } from '@/core/scan/ScanDataSvc';

export const COMPANY_KEY = 'logis_dwid';
export const BILLS_KEY = 'agencyBills';

/** The ways in which a logistics company pays. The first one takes the sum of the bills. */
const OFFERED: readonly string[] = [PayKey.remit, PayKey.card, PayKey.cash];

/** Money that a logistics company pays over for the bills that it collected. It has no goods, and no draft. */
@injectable()
export class SaleBillAgencyVertifyStore extends CoreBillFormStore<never, BillSaveResult> {
  /**
   * One instance serves the store for its whole life: it supplies the hashkey of a request, and
   * `setCompany` and `mayBeStored` ask it about earlier attempts.
   */
  private readonly submission = new Submission();
  private readonly received = new PayEntry(this);

  constructor(
    private readonly api: SaleFlowApi,
    dao: ColorSizeDao,
    params: BizParamsStore,
    app: AppStore,
    scan: ScanDataSvc,
  ) {
    super(dao, params, app, scan);
    makeObservable(this);
    this.configure({
      ...plainProfile,
      title: i18n.t('codOffset'),
      chargesKey: 'specialSKUs',
      keepsPayments: true,
    });
    // Has to follow `configure`, and cannot run before `super` returns: the override writes to
    // `received`, which does not exist until the field initialisers have run.
    this.setup();
  }

  setup() {
    super.setup();
    // An unset decision makes the next `saveVertifyData` tap the default way again, so a choice
    // made for one receipt does not carry over to the next.
    this.received.decision = undefined;
  }

  protected buildItems(): BillFormItem[] {
    const { t } = i18n;
    // `OFFERED` sets both the choice and the order: ways that arrive as cash, card, remit are
    // shown as remit, card, cash. The filter yields a new array, so the sort below does not
    // reorder the source.
    const ways = payWayItems(undefined, this.accountBanksSvc).filter(({ key }) => OFFERED.includes(key));
    return [
      choiceItem(undefined, { key: COMPANY_KEY, title: t('codLogisticsCompany'), isRequired: true }),
      getFormItem({
        key: BILLS_KEY,
        type: BillFormItemType.choose,
        title: t('_billing.offset'),
        placeholder: t('offsetNow'),
      }),
      chargesItem(),
      ...ways.sort((a, b) => OFFERED.indexOf(a.key) - OFFERED.indexOf(b.key)),
      dateItem(undefined),
      remarkItem(undefined),
    ];
  }

  protected requestBill(): Promise<never> {
    throw new Error('A saved receipt cannot be edited.');
  }

  /** Also clears the chosen bills, which belong to the previous company. */
  @action setCompany(id: string, name: string) {
    // The id is compared as the same kind of mark that `save` sends along. The reset comes before
    // the new company is written, or it would wipe that value too.
    if (this.submission.startNext([id])) {
      alertHelper.alert(i18n.t('lastSaveUnanswered'));
      this.setup();
    }
    this.updateFormItemPropsForKey(COMPANY_KEY, { value: name, paramValue: id });
    this.saveVertifyData(undefined);
  }

  /**
   * Undefined if the form has no payment rows; `saveVertifyData` then lets the existing amounts
   * follow instead.
   */
  getDefaultPayWayItem(): BillFormItem | undefined {
    return this.items.get('finpayWeixinpay') ?? this.payItems[0];
  }

  @override saveVertifyData(data: VertifyData | undefined, { disbaleAutoSum = false } = {}) {
    // Must be replaced first, as `checkedIds` and the row's text below are derived from it.
    // Undefined stands for no bills, which blanks the text and lets the placeholder show.
    this.vertifyData = data ?? {};
    const count = this.checkedIds.length;
    const value = count ? `${count} · ${amountText(this.finpayVerifySum, this.bizParamStore)}` : '';
    this.updateFormItemPropsForKey(BILLS_KEY, { value });
    if (disbaleAutoSum) return;
    // Before the user has decided on a payment, the default way is tapped on their behalf. After
    // that the decision stands and is merely adjusted to the new amount.
    const item = this.received.decision ? undefined : this.getDefaultPayWayItem();
    if (item) this.onClickPayWayFormItem(item);
    else this.handleTotalSumToPayway();
  }

  get checkedIds(): string[] {
    return idsOf(this.vertifyData.finpay_verifybillids);
  }

  /** What the company pays less than the chosen bills. */
  get shortfall(): number {
    // With bills of 100, charges of 10 and 85 entered, 90 is due and the shortfall is 5. It turns
    // negative if more than the due amount is entered.
    return this.checkedIds.length ? decimalMath.minus(this.amountToReceive.due, this.paywayTotal) : 0;
  }

  /** The company keeps the charges, such as its freight. Without bills there is no money yet to take them from. */
  private get amountToReceive() {
    const due = decimalMath.minus(this.finpayVerifySum, this.totalSpecialGoodsSum);
    // Bills of 100 with 10 freight give 90, and charges above the bills give a negative amount.
    // With no bills chosen, 0 - 10 is raised to 0.
    return { due: this.vertifyData.finpay_verifybillids ? due : Math.max(0, due), isCredited: false };
  }

  enterPayment(key: string, fields: BillItemFields) {
    // The update is handed over as a callback, so the due amount is read before the field changes
    // and `received` decides when to run it.
    const change = () => this.updateFormItemPropsForKey(key, fields);
    return this.received.enter(key, this.amountToReceive, change);
  }

  /** A receipt of all that is due follows the charges. */
  @override handleTotalSumToPayway() {
    this.received.follow(this.amountToReceive);
  }

  @override onClickPayWayFormItem(item: BillFormItem) {
    this.received.tap(item, this.amountToReceive);
  }

  @override clearPayWaysMoney() {
    this.received.leaveUnpaid(this.amountToReceive);
  }

  @override selectFormItemAccountAtIndex({ key }: BillFormItem, index: number) {
    const account = this.banks[index];
    // An index outside the list of banks leaves the row unchanged.
    if (account) this.updateFormItemPropsForKey(key, { account });
  }

  get bottomSumItems(): SumGroups {
    const hide = !this.bizParamStore.isShowMoney();
    return [
      [{ ...moneyItem(i18n.t('_billing.offset'), this.finpayVerifySum), hide }],
      [{ ...moneyItem(i18n.t('realReceive'), this.paywayTotal), hide }],
    ];
  }

  private get receipt() {
    const fieldsOf = (items: readonly BillFormItem[]) =>
      Object.fromEntries(items.map(({ key, paramValue }) => [key, paramValue]));
    // Rows without a value are left out, whereas payment rows are sent even when blank. The bills
    // row is given just a display text by `saveVertifyData`; its ids travel in
    // `logisVerifybillids`.
    const filled = [...this.basicItems, ...this.secondaryItems, ...this.accessaryItems].filter(
      ({ paramValue }) => paramValue,
    );
    // Spreading an undefined or empty account adds no key, so an account id is sent only if its
    // row has one.
    const accountOf = (key: string) => this.items.get(key)?.subTitleValue;
    return {
      shopid: this.usertStore.user?.invid,
      totalmoney: this.totalsum,
      action: 'add' as const,
      details: this.specialSKUs.map((line) => ({ ...line, styleid: line.mat_propdres_styleid })),
      logisVerifysum: this.finpayVerifySum,
      logisVerifybillids: this.vertifyData.finpay_verifybillids,
      ...fieldsOf(filled),
      ...fieldsOf(this.payItems),
      ...(accountOf(PayKey.card) && { cardaccountid: accountOf(PayKey.card) }),
      ...(accountOf(PayKey.remit) && { remitaccountid: accountOf(PayKey.remit) }),
    };
  }

  protected sendBill(_extra?: SaveExtra, hashkey = this.submission.hashkey): Promise<BillSaveResult> {
    return this.api.saveAgencyVerfityForm({ jsonparam: { ...this.receipt, hashkey } });
  }

  /** Whether leaving the page would lose input. */
  get hasChanges(): boolean {
    const remark = this.items.get('remark')?.paramValue;
    // A company or a date alone does not count as input worth a warning.
    return Boolean(
      this.paywayTotal || this.vertifyData.finpay_verifybillids || this.specialSKUs.length || remark,
    );
  }

  get mayBeStored(): boolean {
    return this.submission.mayBeStored;
  }

  /** Why the receipt can't be saved. Empty if it can. */
  get refusal(): string {
    const { t } = i18n;
    const company = this.items.get(COMPANY_KEY);
    if (!company?.paramValue) return t('selectOne', { name: t('codLogisticsCompany') });
    // Either is enough: money without bills, or bills without money.
    return this.paywayTotal || this.vertifyData.finpay_verifybillids ? '' : t('enterAmountOrChooseBills');
  }

  /** Books the money alone. The chosen bills stay listed as open. */
  async saveLeavingBillsOpen(): Promise<void> {
    const { vertifyData } = this;
    // The automatic sum is off, since clearing the bills would otherwise change the payment that
    // is about to be booked. After a failure the same bills are put back, again without touching
    // the amounts.
    this.saveVertifyData(undefined, { disbaleAutoSum: true });
    await this.save().catch((error) => {
      this.saveVertifyData(vertifyData, { disbaleAutoSum: true });
      throw error;
    });
  }

  /**
   * Saves the receipt and starts the next one. A failure leaves the form as it was. Also resolves if an earlier attempt
   * was stored, whose response was lost: the user has been told so.
   */
  async save(): Promise<BillSuccessConfig> {
    const company = String(this.items.get(COMPANY_KEY)?.paramValue);
    // `sendBill` builds the receipt from the form again, so the form must stay unchanged until the
    // request has run.
    const request = ({ hashkey }: { hashkey: string }) => this.sendBill(undefined, hashkey);
    const saved = await this.submission.send(this.receipt, request, { marks: [company] });
    // Reached only if `send` resolves; a rejection skips both the reset and the event.
    this.setup();
    agencyReceiptKind.event.emit();
    // `saved` may be missing after a lost response, and `pk` is then undefined.
    return { pk: saved?.pk };
  }
}
