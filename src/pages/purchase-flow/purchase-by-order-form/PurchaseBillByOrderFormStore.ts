import { container, injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { isSameValue } from '@client/base/util/ownChanges';
import type { BillSaveResult } from '@client/contract/bills';
import type { PurchaseByOrderRecord } from '@client/contract/purchaseBills';
import type { Id } from '@client/contract/session';
import { action, override } from 'mobx';
import { BillType } from '@/billing/BillType';
import { purchaseProfile } from '@/billing/billProfiles';
import type { CountedForm } from '@/billing/counting/LineCounter';
import { type DraftRecord, isUnanswered } from '@/billing/draft/draftRecord';
import { accountOf, type BillFormItem, itemText } from '@/billing/items/billFormItem';
import { purchaseByOrderKind } from '@/billing/kinds/purchaseByOrder';
import { type BillLine, isOtherCharge } from '@/billing/lines/billLine';
import { linesOf } from '@/billing/lines/groups';
import { withCodes } from '@/billing/lines/lineCodes';
import { orderSums, type SumGroups, sumItem } from '@/billing/money/bottomSums';
import { lineAmount } from '@/billing/money/lineAmount';
import type { VertifyData } from '@/billing/money/payFill';
import { withRealPrice } from '@/billing/money/priceLine';
import { cutDown, followingPurchaseRounding } from '@/billing/money/rounding';
import { ProviderBillStore } from '@/billing/purchase/ProviderBillStore';
import { purchaseAmountTitles } from '@/billing/purchase/purchaseAmountTitles';
import type { SaveExtra } from '@/billing/save/BillSaver';
import type { BillSuccessConfig } from '@/billing/save/BillSuccessConfig';
import { billBody } from '@/billing/save/billBody';
import type { KeptInput } from '@/billing/save/keptInput';
import { successConfig } from '@/billing/save/successConfig';
import type { LeaveState } from '@/billing/screen/useLeaveGuard';
import { OnShellTypeEnum } from '@/billing/shelf/OnShellType';
import { ShelfMode } from '@/billing/shelf/ShelfMode';
import { PurchaseFlowApi } from '@/core/api/PurchaseFlowApi';
import { AppStore } from '@/core/app/AppStore';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { ScanDataSvc } from '@/core/scan/ScanDataSvc';
import { BillCenterItemType } from '@/pages/bill-center/BillCenterItemType';
import { purchaseByOrderItems } from './purchaseByOrderItems';
import { ReceiptCounter } from './ReceiptCounter';
import { type Receipt, ReceiptSubmission } from './ReceiptSubmission';

/** A new purchase bill that receives the goods of an order. `id` and the model's `pk` are the order's. */
@injectable()
export class PurchaseBillByOrderFormStore extends ProviderBillStore<PurchaseByOrderRecord> {
  locationScanEnabled = true;
  readonly api = container.resolve(PurchaseFlowApi);
  readonly submission = new ReceiptSubmission(this.api);
  readonly shelf = new ShelfMode(this, { name: 'purchase-order' });
  readonly counter: ReceiptCounter;
  /** Of the saved receipt. */
  private savedConfig?: BillSuccessConfig;

  constructor(dao: ColorSizeDao, params: BizParamsStore, app: AppStore, scan: ScanDataSvc) {
    super(dao, params, app, scan);
    this.configure({
      ...purchaseProfile,
      // Intended: a receipt is priced and paid like its order.
      billType: BillType.PurchaseOrder,
      pageState: 'purchaseByOrder',
      title: i18n.t('_billing.purchaseByOrderBill'),
      chargesKey: 'flag',
      keepsInput: true,
      // A warehouse needs the row of each line, to count it.
      quickBill: !this.allowScan,
      countsPieces: this.allowScan,
      rounding: followingPurchaseRounding,
      emitChanged: purchaseByOrderKind.event.emit,
    });
    const store = this;
    const counted: CountedForm = {
      get isSaving() {
        return store.isSaving;
      },
      get spus() {
        return store.spus;
      },
      get skus() {
        return store.skus;
      },
      updateLines: (change) => store.updateLines((line, group) => store.withCount(change(line, group), line)),
    };
    this.counter = new ReceiptCounter(counted, (code) => this.tryHandleLocationCode(code));
  }

  get isEdit(): boolean {
    return false;
  }

  /** A warehouse counts what has arrived, from 0 up to the ordered quantity. */
  get allowScan(): boolean {
    return this.appStore.isWms || this.appStore.isVavUzo;
  }

  /** The receipt was sent, and what is shown must stay as it was sent. */
  get isLocked(): boolean {
    return this.submission.hasUnconfirmedAttempt;
  }

  getAutoBackEnable(): LeaveState {
    const holdsNothing = !this.formModel || this.isLocked || Boolean(this.savedConfig);
    return {
      canBack: holdsNothing || this.getFormHash() === this.formHash,
      title: i18n.t('leaveUnsavedBill'),
      isCreate: false,
    };
  }

  // Loading

  setup() {
    super.setup();
    this.savedConfig = undefined;
    this.shelf.open();
  }

  /** A new bill is rounded by the account's settings, although its lines come from the server. */
  updateServerRound() {}

  protected buildItems(order?: PurchaseByOrderRecord) {
    return purchaseByOrderItems(order, this.accountBanksSvc);
  }

  protected async requestBill(billid: string): Promise<PurchaseByOrderRecord> {
    const unconfirmed = await this.submission.open(billid);
    if (unconfirmed) return unconfirmed.order;
    return this.api.fetchPurchaseBillByOrderForm({ doc_sign: 1, jsonparam: { billid, action: 'add' } });
  }

  protected toLine(serverLine: BillLine): BillLine {
    if (isOtherCharge(serverLine)) return serverLine;
    const line = { ...withRealPrice(serverLine), originNum: serverLine.num };
    return this.allowScan ? { ...line, num: 0, groupnum: 0, total: 0 } : line;
  }

  protected afterLoad(order: PurchaseByOrderRecord) {
    super.afterLoad(order);
    this.showUnconfirmed();
  }

  /** `ReceiptSubmission` keeps a receipt whose outcome is unknown. */
  fitsBill(draft: DraftRecord): boolean {
    if (this.isLocked || isUnanswered(draft.sent)) return false;
    // A warehouse counts from 0, so only the ordered quantities show what was received since.
    const ordered = (lines: readonly BillLine[]) => lines.map(({ originNum }) => originNum);
    const isOpen = !this.allowScan || isSameValue(ordered(linesOf(draft.spu || [])), ordered(this.skus));
    return isOpen && super.fitsBill(draft);
  }

  protected takeContent(draft: DraftRecord) {
    super.takeContent(draft);
    this.shelf.loadShopRules();
  }

  protected get keptInput(): KeptInput {
    const { shelf, counter, allowScan, isLocked } = this;
    return { shelf, ...(allowScan && !isLocked && { head: true, counter }) };
  }

  /** A receipt whose outcome is unknown is shown again as it was sent. */
  get droppedOnReopen(): string | boolean {
    return !this.isLocked && super.droppedOnReopen;
  }

  /** Shows the receipt whose outcome is unknown, as it was sent. */
  @action private showUnconfirmed() {
    const { form, jsonparam } = this.submission.unconfirmed ?? {};
    if (!form) return;
    this.items.restore(form.formData || []);
    this.lines.setCharges(form.specialSKU || []);
    this.spus = form.spu || [];
    this.vertifyData = form.vertifyData ?? {};
    const shelved = { ...jsonparam, wmsLocatName: itemText(this.items.get('wmsLocatId')), details: [] };
    this.shelf.open(shelved);
    for (const key of this.fromItemsMap.keys()) this.updateFormItemPropsForKey(key, { disabled: true });
  }

  // Lines

  private withCount(line: BillLine, old: BillLine): BillLine {
    if (line === old) return old;
    const perPack = numberOf(line.numberOfGroup);
    return {
      ...line,
      total: lineAmount(line, this.sysSetting.skuPriceRound),
      ...(perPack && { groupnum: cutDown(decimalMath.divide(line.num, perPack)) }),
    };
  }

  protected afterLinesSet() {
    this.shelf.linesChanged();
  }

  /** The lines to send. */
  get effectiveSkus(): BillLine[] {
    return this.skuDetails.filter(({ num }) => numberOf(num) !== 0);
  }

  /** On a phone nothing is filled in. What the user has entered follows the total as on other new bills. */
  get keepsPayments(): boolean {
    return !this.usertStore.horizontalMode && this.payment.note.isUntouched;
  }

  handleTotalSumToPayway() {
    if (this.hasMoneyRight) super.handleTotalSumToPayway();
  }

  saveVertifyData(data: VertifyData | undefined, options: { disbaleAutoSum?: boolean } = {}) {
    super.saveVertifyData(data, { ...options, ...(!this.hasMoneyRight && { disbaleAutoSum: true }) });
  }

  get bottomSumItems(): SumGroups {
    const [packs = [], ...sums] = orderSums(this, {
      showMoney: this.bizParamStore.isShowMoney(),
      moneyRight: this.hasMoneyRight,
      byGroup: this.useByGroup && this.isOnlyGroupSalegoods,
      isPurchase: true,
    });
    const planned = this.allowScan ? [sumItem(i18n.t('plannedTotal'), this.counter.shouldCheckCount)] : [];
    return [[...planned, ...packs], ...sums];
  }

  // The receiving shop and its storage locations

  /** The goods go to another shop. Rejects when its rules for locations can't be read. */
  async setShopInfo(id: Id, name: string): Promise<void> {
    await super.setShopInfo(id, name);
    await this.shelf.shopChanged();
  }

  getTargetInvid(): Id | undefined {
    return this.items.get('invid')?.paramValue || super.getLocationScanInvId();
  }

  getLocationScanInvId(): Id | undefined {
    return this.getTargetInvid();
  }

  get isAllowReturnGoods(): boolean {
    return this.shelf.wmsLocatOnMode === OnShellTypeEnum.None;
  }

  getLocationScanOnMode(): string {
    return String(this.shelf.wmsLocatOnMode);
  }

  isLocationScanReadonly(): boolean {
    return this.shelf.isReadOnly;
  }

  // Saving

  /** After a confirmed save, a further call sends nothing and gets the same result. */
  async save(extra: SaveExtra = {}): Promise<BillSuccessConfig> {
    this.submission.checkSession();
    if (this.savedConfig) return this.savedConfig;
    this.counter.countScans();
    try {
      this.savedConfig = await super.save(extra);
      return this.savedConfig;
    } catch (error) {
      this.showUnconfirmed();
      throw error;
    }
  }

  protected sendBill(extra: SaveExtra) {
    return this.submission.saveOnce(() => this.buildReceipt(extra), extra.skipMsgIds);
  }

  private buildReceipt(extra: SaveExtra): Receipt {
    const lines = this.effectiveSkus;
    if (!this.formModel || !lines.length) throw new Error(i18n.t('chooseGoodsFirst'));
    const body = billBody(this, {
      loadedAs: 'billid',
      lines,
      mapLine: (line) => withCodes(this.shelf.locatedLine(line)),
      sendHashKey: false,
    });
    // The form shows an unconfirmed receipt as it was sent, whatever becomes of the default accounts.
    const formData = [...this.fromItemsMap].map(([key, item]): [string, BillFormItem] => [
      key,
      { ...item, account: accountOf(item) },
    ]);
    return {
      jsonparam: { invid: this.getTargetInvid(), ...body, ...extra },
      order: this.formModel,
      form: { ...this.buildDraft(), formData },
    };
  }

  /** The order can be loaded again for what is still open, so the form keeps showing the saved receipt. */
  setupAfterAddSaved() {}

  /** The unconfirmed receipt was stored and voided. The next save sends what the form shows of it as another one. */
  @override continueAsNew(): Promise<void> {
    return this.submission.discard();
  }

  /** Drops the unconfirmed receipt, and starts a new one for the order. */
  async discardUnconfirmed(): Promise<void> {
    await this.submission.discard();
    await this.loadForm();
  }

  getSuccessConfig(result: BillSaveResult): BillSuccessConfig {
    const { t } = i18n;
    return {
      ...successConfig(this, result, {
        title: t('someOneSuccess', { name: t('_table.purchase') }),
        amountTitles: purchaseAmountTitles(),
        partner: { title: t('provider') },
        takeLabel: t('goodsOrder'),
        billAgain: this.formModel?.pk ? undefined : 'PurchaseOrderBillForm',
      }),
      billType: BillType.PurchaseByOrder,
      listScreen: 'BillCenter',
      payload: { listScreen: { type: BillCenterItemType.purchageOrder } },
    };
  }
}
