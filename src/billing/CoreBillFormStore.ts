import { container } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { punctuate } from '@client/base/i18n/punctuate';
import { logFailure } from '@client/base/log/logFailure';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { getNumRound, withPermissionValue } from '@client/base/util/appUtils';
import { isIdSet } from '@client/base/util/isIdSet';
import { sameId } from '@client/base/util/sameId';
import { BillState } from '@client/contract/bills';
import type { Id } from '@client/contract/session';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import type { AppStore } from '@/core/app/AppStore';
import type { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import { CustomerDao } from '@/core/database/dao/CustomerDao';
import { GoodsDao } from '@/core/database/dao/GoodsDao';
import { StaffDao } from '@/core/database/dao/StaffDao';
import type { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import type { ScanDataSvc } from '@/core/scan/ScanDataSvc';
import { SyncSvc } from '@/core/sync/SyncSvc';
import { BuryingPointSvc } from '@/core/usage/BuryingPointSvc';
import type { ScannerHandler } from '@/hooks/useScannerCodes';
import { BillType } from './BillType';
import { type BillProfile, plainProfile } from './billProfiles';
import { type BillPartner, fieldText, type LoadedBill } from './billRecord';
import { BillDraft } from './draft/BillDraft';
import { type DraftRecord, isUnanswered, type StoredAttempt } from './draft/draftRecord';
import { pauseDraftTimer, resumeDraftTimer } from './draft/draftTimer';
import { formHashOf } from './draft/formHash';
import { UnsavedInput } from './draft/UnsavedInput';
import { isPurchaseKind, tradeSideOf } from './goods/billKinds';
import { CommonSvc } from './goods/CommonSvc';
import { findNoneInvSkus } from './goods/findNoneInvSkus';
import { GoodsRecords } from './goods/GoodsRecords';
import { MatSvc } from './goods/MatSvc';
import { isReturnedQuantity } from './goods/returnCheck';
import { BillItems, checkRequiresPrompts, type ItemEntries } from './items/BillItems';
import { type BillFormItem, type BillItemFields, itemText } from './items/billFormItem';
import { kindOf } from './kinds/allKinds';
import type { PriceSource } from './kinds/defineKind';
import { type AddDetailsOptions, addEnteredLines, addScannedLines } from './lines/addLines';
import { BillLines, type LineChange } from './lines/BillLines';
import {
  type Amount,
  type BillLine,
  getSKUKey,
  getSkuIndexKey,
  getSkuKey,
  getSPUPriceDesc,
  isOtherCharge,
  isReturnRow,
  isSingleSkuMat,
  isSpecialPriceSKU,
  type MatModel,
  type StyleGroup,
} from './lines/billLine';
import { type ChargeItem, chargesSum, chargesText, toChargeLines } from './lines/chargeLines';
import { adaptCopies, copyLines, filterSkusByPart, isSystemLine } from './lines/copyLines';
import { findGroup, groupLines, linesOf, mapKeeping, mapLines, replaceGroup } from './lines/groups';
import { buildPromptMsg, type LineText, priceDesc, priceDescLabel } from './lines/lineText';
import {
  type ColorLines,
  colorSizeRows,
  ListRows,
  type RowSettings,
  unitNameOf,
  withoutViewFields,
} from './lines/listRows';
import { findRepeats } from './lines/mergeLines';
import { mergeOwedLines, owedChanges } from './lines/owedLines';
import { withFullRest } from './lines/restQuantity';
import { chosenUnitsOf, toBaseUnit, toChosenUnit, toShownUnits } from './lines/units';
import { AccountBanksSvc } from './money/AccountBanksSvc';
import { BillPayment } from './money/BillPayment';
import { BillPrices, type RefreshOptions } from './money/BillPrices';
import { BillRounding } from './money/BillRounding';
import { bottomSums, type SumGroups, settlementSums, withoutHiddenSums } from './money/bottomSums';
import { dropsDeductions } from './money/dropsDeductions';
import { keptAmount } from './money/lineAmount';
import type { PayClickOptions, VertifyData } from './money/payFill';
import { isPayAmountText, PayKey } from './money/payWays';
import { isDiscounted, roundLine, roundRealPrice } from './money/priceLine';
import {
  getPriceSidByPermission,
  getSpecialPriceTypeSid,
  type Pricing,
  type RepriceCount,
  withDiscountInForce,
} from './money/pricing';
import { earlierLabel } from './money/receivedOn';
import { discountedPrice, type RoundingSettings } from './money/rounding';
import { billTotal, logUnusableTotals, roundQuantity, sumGroups } from './money/totals';
import { ADDRESS_KEY } from './sales/BillAddress';
import { BillSaver, newHashKey, type SaveExtra } from './save/BillSaver';
import { BillSubmission } from './save/BillSubmission';
import type { BillSuccessConfig } from './save/BillSuccessConfig';
import { ChangedBill, type LoadedForm } from './save/ChangedBill';
import { totalsOf } from './save/describeSaveOver';
import { inPieces } from './save/goodsTexts';
import type { KeptInput } from './save/keptInput';
import { type BillParts, type MergedForm, ownInput, partsOf } from './save/mergeEdit';
import { BillScanner, type BuiltLines } from './scan/BillScanner';
import { type SkuRecords } from './scan/configSku';
import { LOCATION_CODE_HANDLED, type ScannedLocation, tryHandleLocationCode } from './scan/locationScan';
import { type ScanInput } from './scan/ScanGate';
import { scanFeedback } from './scan/scanFeedback';
import type { LeaveState } from './screen/useLeaveGuard';
import { pruneSelvo, type SelvoRecord } from './selvoUtils';

export interface MenuEntry {
  key: string;
  title: string;
  /** "0": always offered; "1": on new and pending bills; "2": on saved bills. */
  pageMode?: '0' | '1' | '2';
}

export interface BottomButton {
  key: string;
  title: string;
  mark?: string;
}

const styleIdsOf = (lines: readonly BillLine[]) => lines.map((line) => line.mat_propdres_styleid);

/**
 * The base of every goods bill form: see docs/guides/bills.md. A form calls `configure` in its constructor and
 * supplies `buildItems`, `requestBill` and `sendBill`.
 *
 * Groups and lines are immutable. Change them through the operations below, `updateLines` or `spus = …`.
 */
export abstract class CoreBillFormStore<Bill extends LoadedBill = LoadedBill, Result = unknown> {
  /** Id of the bill being edited; empty for a new bill. */
  @observable id = '';
  @observable.ref formModel?: Bill;
  /** What the form's page does with the code of a hardware scanner. For pages that lie above it. */
  takeScannerCode?: ScannerHandler;
  /** Set until the screen has emptied a new bill and offered its draft, which both drop lines that came earlier. */
  opening?: Promise<void>;
  /** Set if the saved bill could not be loaded. The page shows it in place of the form. */
  @observable.ref openingFailure?: { message: string; retry(): void };
  @observable title = '';
  @observable showConfirm = true;
  @observable isFromPending = false;
  /** Pieces that are selected beside the form and not on the bill yet. */
  unaddedNum = 0;
  /** Pending saves made on this form. */
  @observable pendingBillSaves = 0;

  @observable isQuickBillMode = false;
  /** Each colour of a style is one row, with the sizes as columns. */
  @observable isSizeHeader = false;
  /** `restNum` follows changes of a line's quantity. */
  @observable isChgRestNum = false;
  /** One scan adds a colour in all its sizes. */
  @observable isScanByGroup = false;
  /** Quantities are counted in hands. */
  @observable useByGroup = false;
  /** False while returns are scanned. */
  @observable goodsWanted = true;
  @observable isRFIDMode = false;
  @observable isReturnRestocked = false;
  @observable maxNumOfDetail = plainProfile.lineLimit;
  /** Return limit in days; 0 means none. */
  salesBackExpire = 0;

  /** The customer or provider. */
  @observable.ref customer?: BillPartner;
  /** The partner bill that the lines came from. */
  @observable.ref selvoInfo?: SelvoRecord;
  /** The landscape layout's working copy of `otherInfoItems`. */
  @observable.shallow otherInfoMiddleData: BillFormItem[] = [];

  /** A form that accepts storage-location codes sets this and supplies the location hooks. */
  locationScanEnabled = false;
  @observable locationSelectorOpen = false;
  locationSelectorScanHandler?: (location: ScannedLocation) => void;

  readonly accountBanksSvc = container.resolve(AccountBanksSvc);
  readonly prices: BillPrices = new BillPrices(this);
  readonly input: UnsavedInput = new UnsavedInput(this);
  readonly draft: BillDraft = new BillDraft(this);
  protected readonly lines: BillLines = new BillLines(this);
  protected readonly items = new BillItems();
  private readonly goods = container.resolve(GoodsRecords);
  private readonly saver = new BillSaver();
  readonly scanner: BillScanner = new BillScanner(this, this.goods);
  private readonly rows = new ListRows((unitId) => this.bizParamStore.getUnit(unitId));
  private readonly rounding: BillRounding;
  readonly payment: BillPayment = new BillPayment(this);
  private readonly billSubmission: BillSubmission = new BillSubmission(this);
  /** What the form does once the stored bill is another one than it has loaded. */
  readonly changedBill: ChangedBill<Bill>;
  private profile = plainProfile;
  /** Tells a list of lines that waits for its goods records that a newer one was set. */
  private lineListVersion = 0;

  constructor(
    readonly colorsizeDao: ColorSizeDao,
    readonly bizParamStore: BizParamsStore,
    readonly appStore: AppStore,
    readonly scanDataSvc: ScanDataSvc,
  ) {
    this.rounding = new BillRounding(plainProfile.rounding(bizParamStore));
    this.changedBill = new ChangedBill<Bill>(this, {
      items: this.items,
      lines: this.lines,
      rounding: this.rounding,
      submission: this.billSubmission,
      getMergedForm: () => this.mergedForm,
      getKeptInput: () => this.keptInput,
      hasPriceType: () => this.hasPriceType,
      requestBill: (pk) => this.requestBill(pk),
      buildItems: (bill) => this.buildItems(bill),
      linesIn: (bill) => this.linesIn(bill),
      completeForm: (bill) => this.completeForm(bill),
      takeLoaded: (loaded) => this.takeLoaded(loaded),
      takeContent: (draft) => this.takeContent(draft),
      keepPartner: (lastBill) => this.keepPartner(lastBill),
      priceAddedGoods: () => this.priceAddedGoods(),
    });
    makeObservable(this);
  }

  @action protected configure(profile: BillProfile) {
    const params = this.bizParamStore;
    this.profile = profile;
    this.title = profile.title ?? '';
    this.rounding.update(profile.rounding(params));
    this.accountBanksSvc.setBillType(profile.billType);
    this.maxNumOfDetail = numberOf(this.bizParamStore.value('max_manyadd_rownum')) || profile.lineLimit;
    this.isQuickBillMode = Boolean(profile.quickBill) && params.isQuickBilling();
    this.useByGroup = params.isSaleGroup();
    this.isScanByGroup = params.isScanAddByGroup();
    const { Sale, SaleReturnNoti } = BillType;
    if ([Sale, SaleReturnNoti].includes(profile.billType)) this.salesBackExpire = this.matSvc.salesBackExpire;
  }

  // Hooks

  /** The form items, in display order; `bill` is absent for a new bill. */
  protected abstract buildItems(bill?: Bill): BillFormItem[];
  protected abstract requestBill(pk: string): Promise<Bill>;
  protected abstract sendBill(extra: SaveExtra): Promise<Result>;

  /**
   * Loads a bill that a save of this form has stored. Undefined if there is no request for it. A form that adds a bill to
   * the loaded one overrides it.
   */
  requestStored(pk: string): Promise<LoadedBill> | undefined {
    const { pk: loadedId } = this.getModel();
    const isOwnKind = kindOf(this.billType)?.routes?.form && (!loadedId || sameId(loadedId, pk));
    return isOwnKind ? this.requestBill(pk) : undefined;
  }

  /** Converts a line of a loaded bill. */
  protected toLine(serverLine: BillLine): BillLine {
    return serverLine;
  }

  /** Runs in the same action that takes a loaded bill. */
  protected afterLoad(_bill: Bill): void {}

  /** A form that keeps input when its bill is opened again overrides it. */
  protected get keptInput(): KeptInput {
    return {};
  }

  /** Runs when `setSkus` has put its lines in. */
  protected afterLinesSet(): void {}

  /** Completes scanned lines of one style in place before they are added. A rejection refuses the scan. */
  async completeScannedLines(_lines: readonly BillLine[]): Promise<void> {}

  /** Runs while the form still holds the saved bill, and is awaited. Its failure does not fail the save. */
  protected afterSaved(_result: Result): Promise<void> | void {}

  /** Runs before the form is reset. See `successConfig`. */
  getSuccessConfig(result: Result): BillSuccessConfig {
    return { billType: this.billType, pk: fieldText(result, 'pk'), billNo: fieldText(result, 'billno') };
  }

  getDefaultPayWayItem(): BillFormItem | undefined {
    const defaultKey = this.profile.defaultPayKey?.(this.bizParamStore);
    const payer = defaultKey && this.accountBanksSvc.isHidden(defaultKey) ? PayKey.cash : defaultKey;
    return this.payItems.find(({ key }) => key === payer);
  }

  get navRightItems(): MenuEntry[] {
    return [];
  }

  get bottomSumItems(): SumGroups {
    const options = { byGroup: this.useByGroup, isPurchase: isPurchaseKind(this.billType) };
    if (!this.profile.defaultPayKey) {
      // `showMoney` would hide the packs with the amounts, so `moneyRight` alone leaves hidden amounts out.
      return bottomSums(this, { ...options, showMoney: true, moneyRight: this.showsMoney }).slice(0, 2);
    }
    const showMoney = this.bizParamStore.isShowMoney();
    return bottomSums(this, { ...options, showMoney, moneyRight: this.hasMoneyRight });
  }

  get bottomBtnItems(): BottomButton[] {
    if (!this.profile.chargesKey || !this.hasMoneyRight) return [];
    const sum = this.specialSkusDesc;
    const mark = sum && withPermissionValue(sum, this.bizParamStore.isShowMoney());
    return [{ key: 'otherCharges', title: i18n.t('_billing.otherCharges'), mark }];
  }

  /** Runs before settlement opens or a save starts, since it may change the totals. */
  async updatePriceBeforeSubmit(): Promise<void> {}

  /** Sales forms load their second-sale marks here. */
  async loadSecondSaleData(): Promise<void> {}

  /** A restocked return loads its lines' storage locations here. */
  async loadAllSkusLocation(): Promise<void> {}

  // Collaborators and profile

  get usertStore() {
    return this.bizParamStore.userStore;
  }
  get matSvc() {
    return container.resolve(MatSvc);
  }
  get commonSvc() {
    return container.resolve(CommonSvc);
  }
  get goodsDao() {
    return container.resolve(GoodsDao);
  }
  get customerDao() {
    return container.resolve(CustomerDao);
  }
  get staffDao() {
    return container.resolve(StaffDao);
  }
  get buryingPointSvc() {
    return container.resolve(BuryingPointSvc);
  }

  get billType(): BillType {
    return this.profile.billType;
  }
  get pageState(): string | undefined {
    return this.profile.pageState;
  }
  get chargesKey(): string | undefined {
    return this.profile.chargesKey;
  }
  get savedId(): Id | undefined {
    return this.storedAttempt?.pk ?? this.getModel().pk;
  }
  get keepsCodes(): boolean {
    return Boolean(this.profile.keepsCodes);
  }
  get keepsGifts(): boolean {
    return tradeSideOf(this.billType) !== undefined;
  }
  get keepsInput(): boolean {
    return Boolean(this.profile.keepsInput);
  }
  get requiresPackSize(): boolean {
    return Boolean(this.profile.requiresPackSize);
  }
  get priceSource(): PriceSource {
    return this.profile.prices ?? kindOf(this.billType)?.prices ?? 'sale';
  }
  hasRight({ id }: { id: string }): boolean {
    return container.resolve(PermissionSvc).hasPermission(id);
  }
  get hasMoneyRight(): boolean {
    const { moneyRight = kindOf(this.billType)?.moneyRight } = this.profile;
    return moneyRight?.(this.bizParamStore) ?? true;
  }
  get showsMoney(): boolean {
    return this.hasMoneyRight && this.bizParamStore.isShowMoney();
  }
  /** A bill may exclude returns for a time, such as while it puts its goods on storage locations. */
  get isAllowReturnGoods(): boolean {
    return true;
  }
  /** Where discounts are switched off, lines that have one show it, so that they add up to the total. */
  @computed get shouldShowGoodsDiscount(): boolean {
    return (
      this.priceSource !== 'transfer' && (this.bizParamStore.isSaleDiscount() || this.skus.some(isDiscounted))
    );
  }
  /** In the bill-discount mode only a line whose discount is not the bill's, such as that of the last sale. */
  canEditDiscountOf({ discount }: BillLine): boolean {
    return (
      !this.bizParamStore.isBillDiscount() || (numberOf(discount) || 1) !== Number(this.maindiscountValue)
    );
  }
  private get hasPriceType(): boolean {
    return this.isKind(BillType.Sale, BillType.SaleOrder);
  }
  /** Discounts above 1 are allowed. */
  get discoThanOneOpen(): boolean {
    return this.bizParamStore.isOn('sales_allow_discount_morethan1');
  }

  private isKind(...kinds: BillType[]): boolean {
    return kinds.includes(this.billType);
  }

  // The bill record

  get isEdit(): boolean {
    return Boolean(this.formModel?.pk);
  }

  /** The bill is saved for good, and not only held. */
  protected get isPosted(): boolean {
    return Boolean(this.id) && !this.isFromPending;
  }

  /** No goods of a saved bill are left, and nothing to pay. */
  get isEmptied(): boolean {
    return !this.spus.length && this.dropsDeductions;
  }

  get dropsDeductions(): boolean {
    if (!this.isEdit || this.isFromPending) return false;
    const { spus: goods, specialSKUs: charges, sums, sysSetting: rounding } = this;
    return dropsDeductions({ saved: this.getModel().details ?? [], goods, charges, sums, rounding });
  }

  /** Whether it is paid back or credited depends on the partner, so its payment follows when another one is chosen. */
  protected get isNewReturn(): boolean {
    return (!this.isEdit || this.isFromPending) && this.totalsum < 0;
  }

  getModel(): Partial<Bill> {
    return this.formModel ?? {};
  }

  @action setID(id: Id | undefined) {
    this.id = String(id ?? '');
  }

  /** Takes a loaded bill, or starts a new one. */
  @action setModel(bill?: Bill | null) {
    this.formModel = bill ?? undefined;
    this.setup();
  }

  @action updateFormModelProps(fields: Partial<Bill> | Partial<LoadedBill>) {
    if (this.formModel) this.formModel = { ...this.formModel, ...fields };
  }

  /** Puts the form into its initial state for the current record. A form with state of its own overrides it. */
  @action setup() {
    const bill = this.formModel;
    if (!bill) this.goods.clear();
    this.lineListVersion += 1;
    this.goodsWanted = true;
    this.scanner.startBill();
    this.rounding.reset();
    this.lines.setGroups([]);
    this.lines.setCharges([]);
    this.items.replace(this.buildItems(bill));
    this.billSubmission.start();
    this.changedBill.isOnNewPage = false;
    this.input.startBill();
    this.payment.load(bill);
    this.selvoInfo = undefined;
    this.otherInfoMiddleData = [];
    this.prices.startBill(bill?.pricetype);
    const partnerId = this.customerItemValue;
    this.customer = isIdSet(partnerId) ? { id: partnerId, name: itemText(this.partnerItem) } : undefined;
    if (bill?.details?.length) {
      const lines = this.linesIn(bill);
      this.rounding.matchSavedTotal(lines, bill.totalsum);
      void this.setSkus(lines, true);
    }
    this.payment.linesLoaded(bill);
  }

  private linesIn({ details = [] }: Bill): BillLine[] {
    const lines = details.map((line) => this.toLine(line));
    return toShownUnits(lines, this.profile.countsPieces);
  }

  /** Loads the bill `id`. A response for a bill that is no longer the form's is not applied. */
  async loadForm(): Promise<Bill> {
    const { id } = this;
    const loaded = await this.completeForm(await this.requestBill(id));
    if (id === this.id) this.takeLoaded(loaded);
    return loaded.bill;
  }

  private async completeForm(bill: Bill): Promise<LoadedForm<Bill>> {
    this.goods.clear();
    const partnerId = this.profile.partnerKey && fieldText(bill, this.profile.partnerKey);
    const [partner] = await Promise.all([
      isIdSet(partnerId) && this.customerDao.getCustomerWithID(partnerId).catch(logFailure('loadForm')),
      this.goods
        .load(styleIdsOf((bill.details ?? []).filter((line) => !isOtherCharge(line))))
        .catch(() => {}),
      ...(this.useByGroup ? (bill.details ?? []).map((line) => this.assignNumberOfGroupForSku(line)) : []),
    ]);
    return { bill, partner: partner || undefined };
  }

  @action private takeLoaded({ bill, partner }: LoadedForm<Bill>) {
    this.setModel(bill);
    if (partner) this.saveCustomerItem(partner);
    this.afterLoad(bill);
    this.noteLoaded();
  }

  /** Notes the form's content as that of the stored bill. */
  private noteLoaded() {
    this.input.noteStored();
    this.billSubmission.loadedParts = this.getParts();
  }

  @action saveCustomerItem(customer: BillPartner | undefined) {
    this.customer = customer;
  }

  @action setSelvo(selvoInfo: SelvoRecord | undefined) {
    this.selvoInfo = selvoInfo;
  }

  @action setShowConfirm(isShown: boolean) {
    this.showConfirm = isShown;
  }

  /** Quantities come from RFID tags and are not typed. Who may switch types them in standard mode. */
  get takesTagsOnly(): boolean {
    const { RFIDBill, isRFIDManual } = this.usertStore;
    return RFIDBill && (this.isRFIDMode || !isRFIDManual);
  }

  @action setRFIDMode(isOn: boolean) {
    this.isRFIDMode = isOn;
  }

  @action setGoodsWanted(isTaken: boolean) {
    this.goodsWanted = isTaken;
  }

  @action setScanByGroup(isOn: boolean) {
    this.isScanByGroup = isOn;
  }

  @action setSizeHeader(isOn: boolean) {
    this.isSizeHeader = isOn;
    this.updateRowid();
  }

  // Saving

  /** Names one submission: only a confirmed save renews it. */
  get hashkey(): string {
    return this.billSubmission.hashkey;
  }

  getHashKey(): string {
    return newHashKey(this.usertStore.getUserIdentifier());
  }

  setHashKey(key: string) {
    this.billSubmission.hashkey = key;
  }

  /** See `BillSubmission`. */
  get storedAttempt(): StoredAttempt | undefined {
    return this.billSubmission.storedAttempt;
  }

  /** The stored bill that the next save changes. Some of its fields are on no form item, but have to be sent again. */
  protected get storedBill(): Partial<Bill> | undefined {
    return this.billSubmission.storedBill as Partial<Bill> | undefined;
  }

  /** The title of the page. It names the stored bill that a new one has become an edit of. */
  get shownTitle(): string {
    return [this.title, this.storedAttempt?.billno].filter(Boolean).join(' ');
  }

  /** Lets the next save replace this state of the bill, which the user has not seen. */
  overwriteVersion(version: string, settledByOthers?: string) {
    this.billSubmission.overwriteVersion(version, settledByOthers);
  }

  settleMore(amount: number) {
    this.payment.settleMore(amount);
  }

  getParts(): BillParts {
    return partsOf(this.buildDraft(), this.mergedForm);
  }

  /** Puts the partner of the last bill on an empty one. */
  protected keepPartner({ formData, customer }: DraftRecord) {
    const kept = [this.profile.partnerKey, ADDRESS_KEY];
    this.items.restore([...(formData || [])].filter(([key]) => kept.includes(key)));
    this.saveCustomerItem(customer);
  }

  /**
   * Lets the next save correct a bill that somebody else has changed meanwhile. Of an edited bill that is saved for good,
   * only what the user has changed replaces what is stored. `settledByOthers` is empty for a bill that is made from the
   * changed one, and takes its prices.
   */
  async saveOver(version: string, settledByOthers: string): Promise<void> {
    await this.changedBill.saveOver(settledByOthers);
    this.overwriteVersion(version, settledByOthers);
  }

  private get mergedForm(): MergedForm {
    return {
      partnerKey: this.profile.partnerKey,
      hasPartnerPrices: this.priceSource === 'sale',
      rounding: this.sysSetting,
      joinsCodes: this.keepsCodes,
    };
  }

  /** Prices goods that somebody has added for another customer than a merged bill has. Never rejects. */
  protected async priceAddedGoods(): Promise<void> {}

  /** Names the input that `reopen` drops. True if that is not known, and empty if there is none. */
  get droppedOnReopen(): string | boolean {
    return this.changedBill.droppedOnReopen;
  }

  /** Loads the bill that the next save would change, in place of the user's input. See `keptInput`. */
  reopen(): Promise<Bill> {
    return this.changedBill.reopen();
  }

  get isSaving(): boolean {
    return this.saver.isSaving;
  }

  /** Also drops the draft, and resets the form or renews `version` and `formHash`. A failure changes nothing. */
  save(extra: SaveExtra = {}): Promise<BillSuccessConfig> {
    const { pk } = this.getModel();
    return this.saver.save<Result>(
      {
        beforeSend: async () => {
          // The user may have been moved to another shop since the form has opened.
          const awaited = container.resolve(SyncSvc).awaitShopData();
          if (awaited) await awaited;
          this.billSubmission.prepare(extra);
          if (this.isPosted) return;
          // Written even if unchanged: another tab may have taken the stored draft over.
          this.draft.arm();
          this.cacheFormData();
          await this.draft.written;
        },
        send: async (fields) => {
          try {
            return await this.sendBill(fields);
          } catch (error) {
            return (await this.billSubmission.recover(error)) as Result;
          }
        },
        afterSaved: (result) => this.afterSaved(result),
        getSuccessConfig: (result) => this.getSuccessConfig(result),
        finish: (result, fields) => this.finishSave(result, fields),
        emitChanged: () => this.emitChanged(pk),
      },
      extra,
    );
  }

  /** Goes on as a new bill with the same content. */
  @action continueAsNew(): void | Promise<void> {
    const withoutId = ({ pk: _, ...line }: BillLine): BillLine => line;
    this.setID('');
    this.isFromPending = false;
    this.formModel = undefined;
    this.billSubmission.start();
    this.updateLines(withoutId);
    this.setCharges(this.specialSKUs.map(withoutId));
    this.payment.becomeNew();
    this.draft.dropOnStop = false;
    this.cacheFormData();
  }

  /** Emits the form's change event. `pk` is absent for a new bill. */
  emitChanged(pk?: Id) {
    const emit = this.profile.emitChanged ?? kindOf(this.billType)?.event?.emit;
    emit?.({ pk });
  }

  /** Saves the bill as a pending bill and starts a new one. */
  async saveAsCancelled(): Promise<void> {
    await this.save({ invalidflag: BillState.pending });
    runInAction(() => {
      this.pendingBillSaves += 1;
    });
  }

  @action setupAfterAddSaved() {
    this.resetModelAfterSaved();
  }

  @action resetModelAfterSaved(bill?: Bill) {
    this.setID(bill?.pk);
    this.isFromPending = false;
    this.setModel(bill);
  }

  @action private finishSave(result: Result, { invalidflag }: SaveExtra): Promise<void> | void {
    const { afterEdit = 'keep' } = this.profile;
    // The stored draft of another, new bill is not this form's to remove.
    if (this.draft.needLocalCache) this.forceCleanCache();
    if (!this.isEdit || this.changedBill.isOnNewPage) return this.setupAfterAddSaved();
    if (afterEdit === 'empty' || invalidflag === BillState.pending) return this.resetModelAfterSaved();

    // A pending bill that was saved for good is an ordinary edited bill from here on.
    if (!this.keepsInput) this.draft.cancelTimer();
    this.isFromPending = false;
    const wasPending = sameId(this.formModel?.invalidflag, BillState.pending);
    this.updateFormModelProps({
      version: fieldText(result, 'version'),
      ...this.payment.storedSums(undefined, this.formModel),
      ...(wasPending && { invalidflag: BillState.valid }),
    });
    this.payment.keepReceived(this.formModel);
    this.items.keepAccounts();
    this.billSubmission.renewKey();
    this.noteLoaded();
    if (afterEdit === 'reload') return this.loadForm().then(() => {});
  }

  // Form items

  get fromItemsMap() {
    return this.items.fromItemsMap;
  }
  get basicItems() {
    return this.items.basicItems;
  }
  get basicPersonalItems() {
    return this.items.basicPersonalItems;
  }
  get secondaryItems() {
    return this.items.secondaryItems;
  }
  get accessaryItems() {
    return this.items.accessaryItems;
  }
  get payItems() {
    return this.items.payItems;
  }
  get otherInfoItems() {
    return this.items.otherInfoItems;
  }
  get partnerItem(): BillFormItem | undefined {
    return this.items.get(this.profile.partnerKey);
  }
  get shopItem(): BillFormItem | undefined {
    return this.items.shopItem;
  }
  get staffItem(): BillFormItem | undefined {
    return this.items.get(this.profile.staffKey);
  }
  get staffName(): string {
    return itemText(this.staffItem);
  }
  /** Names the item that says whom the bill is for: a partner, or the other shop of a transfer. */
  get receiverKey(): string | undefined {
    return [this.profile.partnerKey, 'invidref', 'targetinvid'].find((key) => this.items.get(key));
  }
  get receiverValue(): string {
    return String(this.items.get(this.receiverKey)?.paramValue ?? '');
  }
  /** Id of the customer or provider; empty or "0" without one. */
  get customerItemValue(): string {
    return String(this.partnerItem?.paramValue ?? '');
  }
  get maindiscountValue(): string {
    return String(this.items.get('maindiscount')?.paramValue || '1');
  }

  updateFormItemPropsForKey(key: string | undefined, fields: BillItemFields | undefined) {
    return this.items.update(key, fields);
  }

  /** Another shop sells or receives the goods. */
  async setShopInfo(id: Id, name: string): Promise<void> {
    this.updateFormItemPropsForKey(this.items.shopItem?.key, { value: name, paramValue: id });
  }

  resetFromItemsMap(stored: ItemEntries) {
    this.items.restore(stored);
  }

  checkRequiresPrompts(items: ItemEntries): boolean {
    return checkRequiresPrompts(items);
  }

  // Lines: reading

  get spus(): StyleGroup[] {
    return this.lines.spus;
  }
  set spus(groups: StyleGroup[]) {
    this.commit(groups);
  }
  get specialSKUs(): BillLine[] {
    return this.lines.specialSKUs;
  }
  get skus(): BillLine[] {
    return this.lines.skus;
  }
  /** The lines as a save sends them. Copies every line: not for rendering. */
  get skuDetails(): BillLine[] {
    return this.skus.map(toBaseUnit);
  }
  get skusOfQuickBill(): BillLine[] {
    return linesOf(mapLines(this.spus, (line, group) => ({ ...line, isSingleSkuMat: group.isSingleSkuMat })));
  }
  /** What the goods list is opened with in quick-bill mode. It hands back all lines, so it needs all groups. */
  get curSpusInQuickBill(): StyleGroup[] {
    return this.spus;
  }
  /** Changes with every change of the lines. It is no count: for that, take `skus.length` or `totalnum`. */
  get skuTotalNum(): number {
    return this.lines.revision;
  }
  /** The chosen unit by style id; empty for a style in base units. */
  @computed get unitItemsMap(): ReadonlyMap<string, Id> {
    return chosenUnitsOf(this.spus);
  }

  @computed get sectionList() {
    return this.rows.sections(this.spus, this.rowSettings);
  }
  @computed get flattenList() {
    return this.rows.flat(this.spus, this.rowSettings);
  }
  /** The style rows and one row per line, also in the size-header layout. */
  @computed get lineRows() {
    const rows = this.rows.flat(this.spus, { ...this.rowSettings, isSizeHeader: false });
    return rows.flatMap((row) =>
      row.itemType === 'sep' || (row.itemType === 'sku' && row.colorSkus) ? [] : row,
    );
  }
  private get rowSettings(): RowSettings {
    return {
      rounding: this.sysSetting,
      showDiscount: this.shouldShowGoodsDiscount,
      moneyUnit: this.bizParamStore.getMoneyUnit(),
      isSizeHeader: this.isSizeHeader,
    };
  }

  getColorSizeDetails(rows: readonly ColorLines[], group: StyleGroup) {
    return colorSizeRows(rows, group, this.rowSettings);
  }
  getPriceDescLabel(line: BillLine): LineText {
    return priceDescLabel(line, this.rowSettings);
  }
  getPriceDesc(line: BillLine): LineText {
    if (this.bizParamStore.isShowMoney()) return priceDesc(line, this.rowSettings);
    return { desc: String(line.num), total: numberOf(line.num) };
  }
  getSPUPriceDesc(styleId: Id): string {
    return getSPUPriceDesc(this.spus, styleId);
  }
  getSpecialSkus(): BillLine[] {
    return this.specialSKUs;
  }
  /** A copy of a line or list row for an editor. */
  getNewSku(line: BillLine): BillLine {
    const { sysSetting } = this;
    const realprice = roundRealPrice(line, sysSetting);
    const total = keptAmount(line, sysSetting.skuPriceRound, realprice);
    return { ...withoutViewFields(line), realprice, total };
  }
  hasRepeatSKU(lines: readonly BillLine[]) {
    return findRepeats(this.skus, lines);
  }
  isSkuNumZero(): boolean {
    return this.skus.some(({ num }) => numberOf(num) === 0);
  }
  /** The return lines. */
  hasReturnGood(): BillLine[] {
    return this.skus.filter(isReturnRow);
  }
  hasContainSystemSpecialMat(): boolean {
    return this.specialSKUs.some(isSystemLine);
  }
  isSkuNumBeyOrEquLimit(): boolean {
    return this.usertStore.isProProductMode && this.skus.length >= this.maxNumOfDetail;
  }
  getTipOfSkuNumLimit(): string {
    return i18n.t('lineLimitReached', { count: this.maxNumOfDetail });
  }

  getCopyData(asReturn = false): { skus: BillLine[] } {
    const goods = this.isQuickBillMode ? this.skusOfQuickBill : this.skus;
    return { skus: copyLines([...goods, ...this.specialSKUs], asReturn) };
  }
  /** A return keeps its discounts in every discount mode, since it credits what was paid. */
  getCopySaleData(targetRoute: string, isReturn = false): BillLine[] {
    const dropDiscounts =
      targetRoute === 'PurchaseBillForm' || !(isReturn || this.bizParamStore.isProductDiscount());
    return adaptCopies(this.getCopyData(isReturn).skus, { dropDiscounts, asReturn: isReturn });
  }

  readonly getSkuKey = getSkuKey;
  readonly getSKUKey = getSKUKey;
  readonly getSkuIndexKey = getSkuIndexKey;
  readonly isSpecialPriceSKU = isSpecialPriceSKU;
  readonly isSingleSkuMat = isSingleSkuMat;
  readonly filterSkusByPart = filterSkusByPart;
  readonly findNoneInvSkus = findNoneInvSkus;
  readonly buildPromptMsg = buildPromptMsg;
  readonly getNumRound = getNumRound;
  readonly updateSkuUnit = toChosenUnit;

  // Lines: changing

  /**
   * Replaces the goods lines, and adds the other charges among `lines`. The caller refills the pay items.
   * Only quick-bill mode may have to wait, for goods records; the promise never rejects.
   */
  async setSkus(lines: readonly BillLine[], skipQuickBill = false, updateUnits = false): Promise<void> {
    const given = updateUnits ? lines.map(toChosenUnit) : lines;
    if (this.isQuickBillMode && !skipQuickBill) await this.setSkusForQuickBillMode(given);
    else this.takeLines(given);
  }

  /** Lines of a copied or a partner bill. */
  setOnlySkus(lines: readonly BillLine[], isFromCopy = false): Promise<void> {
    return this.setSkus(lines, isFromCopy);
  }

  /** The rows of this mode depend on the goods records, so the lines go in once those are read. */
  async setSkusForQuickBillMode(lines: readonly BillLine[]): Promise<void> {
    const version = ++this.lineListVersion;
    const missing = this.goods.missing(styleIdsOf(lines.filter((line) => !isOtherCharge(line))));
    try {
      if (missing.length) await this.goods.load(missing);
    } catch {
      return;
    }
    if (version !== this.lineListVersion) return;
    runInAction(() => {
      this.takeLines(lines);
      if (this.isKind(BillType.Sale, BillType.Purchase, BillType.PurchaseBatch))
        this.handleTotalSumToPayway();
    });
  }

  @action private takeLines(lines: readonly BillLine[]) {
    this.lineListVersion += 1;
    this.updateServerRound(lines);
    kwlog(`sysSetting:${JSON.stringify(this.sysSetting)}`);
    this.lines.setGroups(this.withGoodsRecords(groupLines(lines, this.sysSetting, this.spus)));
    this.setSpecialSkus(lines);
    this.forgetMissingGoods();
    this.updateRowid();
    this.completeGroups();
    this.afterLinesSet();
  }

  /** Adds the other-charge lines of a list to the bill's. */
  setSpecialSkus(lines: readonly BillLine[]) {
    this.setCharges([...this.specialSKUs, ...lines.filter(isOtherCharge)]);
  }

  /** Replaces the other charges. The caller refills the pay items. */
  @action setSpecialGoods(charges: readonly ChargeItem[]) {
    this.setCharges(toChargeLines(charges, this.specialSKUs));
    this.updateRowid();
  }

  @action private setCharges(charges: BillLine[]) {
    if (charges.length || this.specialSKUs.length) this.lines.setCharges(charges);
    const value = chargesText(charges, this.sysSetting, (amount) => this.bizParamStore.moneyText(amount));
    this.items.update(this.profile.chargesKey, { value });
  }

  /** Replaces each line by what `change` returns for it. Use it to apply a response to the lines as they are now. */
  @action updateLines(change: (line: BillLine, group: StyleGroup) => BillLine) {
    this.lines.setGroups(mapLines(this.spus, change));
    this.scheduleDraft();
  }

  /** The same for the fields of the groups. */
  @action updateGroups(change: (group: StyleGroup) => StyleGroup) {
    this.lines.setGroups(mapKeeping(this.spus, change));
    this.scheduleDraft();
  }

  /** The lines with which the stored bill has changed what the customer is owed. A pending bill has changed nothing. */
  private get storedOwed(): readonly BillLine[] {
    const { items, content } = this.billSubmission.loadedParts ?? {};
    const isStored = this.isEdit && !sameId(this.formModel?.invalidflag, BillState.pending);
    const isOfCustomer = sameId(items?.[this.profile.partnerKey ?? ''], this.customerItemValue);
    return (isStored && isOfCustomer && content?.lines) || [];
  }

  /** The changes of owed goods that the next save will make, for their editor. */
  get oweEditSkus(): BillLine[] {
    return owedChanges(this.skus, this.storedOwed);
  }

  setOweEditSkus(owed: readonly BillLine[]) {
    this.commit(mergeOwedLines(this.spus, owed, this.sysSetting.skuPriceRound, this.storedOwed));
  }

  @action deleteSPUForID(styleId: Id, refill = true) {
    if (this.lines.deleteStyle(styleId)) this.afterGoodsChanged({ refill });
  }

  @action deleteSKU(styleId: Id, index: number, refill = true) {
    const isLast = findGroup(this.spus, styleId)?.details.length === 1;
    if (this.lines.deleteLine(styleId, index)) this.afterGoodsChanged({ refill, renumber: isLast });
  }

  @action deleteSKUForColorID(row: BillLine, refill = true) {
    if (this.lines.deleteColorRow(row)) this.afterGoodsChanged({ refill });
  }

  @action skuDidChnagedAtIndex(
    change: LineChange,
    index: number,
    styleId: Id,
    refill = true,
    confirmReceived = false,
  ) {
    if (this.lines.editLine(styleId, index, change, confirmReceived)) {
      this.afterGoodsChanged({ refill, renumber: false });
    }
  }

  /** Sets the quantity of a single-SKU style; 0 removes the style. */
  @action singleSkuDidChanged(goods: { id: Id }, num: Amount, refill = true) {
    const line = findGroup(this.spus, goods.id)?.details[0];
    if (!line) return;
    if (numberOf(num) === 0) return this.deleteSPUForID(goods.id, refill);
    this.changeLine(line, { num }, refill);
  }

  /** `line` is the line itself, not a copy. */
  @action changeLine(line: BillLine, change: LineChange, refill = true) {
    this.lines.changeLine(line, change);
    this.afterGoodsChanged({ refill, renumber: false });
  }

  /** The caller refills the pay items. */
  @action replaceSkuForSpu(
    styleId: Id,
    lines: readonly BillLine[] | undefined,
    source?: Pick<BillLine, 'billid'>,
  ) {
    if (this.lines.replaceStyleLines(styleId, lines ?? [], source)) this.afterGoodsChanged({ refill: false });
  }

  @action updateSPUPriceForID(styleId: Id, price: Amount, refill = true) {
    if (this.lines.setStylePrice(styleId, price)) this.afterGoodsChanged({ refill, renumber: false });
  }

  changeSPUArrowState(styleId: Id) {
    this.lines.changeGroup(styleId, (group) => ({ ...group, isExpand: !group.isExpand }));
  }

  @action setLocatForSPU(spu: Pick<BillLine, 'mat_propdres_styleid'>, location?: Partial<ScannedLocation>) {
    const fields = { wmsLocatId: location?.id, wmsLocatName: location?.name };
    this.lines.changeGroup(spu.mat_propdres_styleid, (group) => ({
      ...group,
      ...fields,
      details: group.details.map((line) => ({ ...line, ...fields })),
    }));
    this.scheduleDraft();
  }

  /** All lines of the bill with the given ones merged into their style, for `setSkus`. Changes nothing itself. */
  addDetailsForSpu(
    styleId: Id,
    lines: readonly BillLine[],
    options: AddDetailsOptions = {},
  ): BillLine[] | undefined {
    const group = findGroup(this.spus, styleId);
    if (!group) return undefined;
    const details = addEnteredLines(group.details, lines, {
      ...options,
      keepRestNum: this.isChgRestNum,
      joinCodes: this.keepsCodes,
      keepsGifts: this.keepsGifts,
      autoSpecialRemark: !this.bizParamStore.canEditSpecialPriceMatRem(),
    });
    return linesOf(replaceGroup(this.spus, group, { ...group, details }));
  }

  /** The same for a style that may be new on the bill. */
  addStyleLines(styleId: Id, lines: readonly BillLine[], options?: AddDetailsOptions): BillLine[] {
    const added = this.isChgRestNum ? lines.map(withFullRest) : lines;
    return this.addDetailsForSpu(styleId, lines, options) ?? [...this.skus, ...added];
  }

  /** Fills the hand fields of a line that is not in the bill yet, in place. */
  async assignNumberOfGroupForSku(line: BillLine): Promise<void> {
    const size = await this.colorsizeDao.getSizeItem(line.mat_propdres_sizeid).catch(() => undefined);
    if (!size) return;
    line.numberOfGroup = size.num || 0;
    if (size.num) line.groupnum ??= Math.trunc(decimalMath.divide(toChosenUnit(line).num, size.num));
  }

  async initSkuNumberOfGroup(): Promise<void> {
    const sizeIds = this.skus.map((line) => line.mat_propdres_sizeid).filter(Boolean);
    const sizes = sizeIds.length ? await this.colorsizeDao.getSizeItemsWithSids(sizeIds).catch(() => []) : [];
    const piecesBySize = new Map(sizes.map(({ sid, num }) => [sid, num || 0]));
    this.updateLines((line) => ({
      ...line,
      numberOfGroup: piecesBySize.get(String(line.mat_propdres_sizeid)) ?? line.numberOfGroup,
    }));
  }

  /** Numbers the rows of the size-header layout, and schedules the draft. */
  @action updateRowid() {
    this.scheduleDraft();
    if (!this.isSizeHeader) return;
    this.lines.numberRows();
    kwlog(`updateRowid: ${this.skus.map(({ rowid }) => rowid).join(',')}`);
  }

  @action private commit(groups: StyleGroup[]) {
    this.lines.setGroups(this.withGoodsRecords(groups));
    this.afterGoodsChanged({ refill: false });
    this.completeGroups();
  }

  private afterGoodsChanged({ refill, renumber = true }: { refill: boolean; renumber?: boolean }) {
    this.forgetMissingGoods();
    if (this.useServerRound) {
      this.updateServerRound(this.skus);
      if (!this.useServerRound) this.updateLines((line) => this.updateSkuPrice(line));
    }
    if (renumber) this.updateRowid();
    else this.scheduleDraft();
    if (refill) this.handleTotalSumToPayway();
  }

  private forgetMissingGoods() {
    this.setSelvo(pruneSelvo(this.selvoInfo, this.spus));
    this.billSubmission.goodsChanged();
  }

  /** What new groups get in the background: their goods records and, in a warehouse, their order. */
  private completeGroups() {
    this.loadMatsModels().catch(() => {});
    if (this.appStore.isWms) void this.sortByColor();
  }

  private async sortByColor() {
    const copies = new Map(this.spus.map(({ details }) => [details, { details }]));
    await this.scanDataSvc.sortSpusByColor([...copies.values()]);
    runInAction(() => {
      this.updateGroups((group) => {
        const sorted = copies.get(group.details)?.details ?? group.details;
        return sorted.every((line, index) => line === group.details[index])
          ? group
          : { ...group, details: sorted };
      });
      this.lines.numberRows();
    });
  }

  // Goods records

  get matModelsMap() {
    return this.goods.matModelsMap;
  }
  get matSkuPriceMap() {
    return this.goods.matSkuPriceMap;
  }

  /** Gives every group its goods record, with extra prices and sizes. `isAgain` reads those that it has, too. */
  async loadMatsModels(isAgain = false): Promise<void> {
    await this.goods.load(styleIdsOf(this.spus), isAgain);
    this.lines.setGroups(this.withGoodsRecords(this.spus));
  }

  async loadMatsFormDB(isAgain = false): Promise<void> {
    await this.loadMatsModels(isAgain);
    if (this.bizParamStore.enableSkuPrice()) await this.loadMatsSkuPriceFormDB();
  }

  async loadMatsForQuickBillMode(groups: StyleGroup[]): Promise<StyleGroup[]> {
    await this.goods.load(styleIdsOf(groups));
    return this.withGoodsRecords(groups);
  }

  loadMatsSkuPriceFormDB(): Promise<void> {
    return this.goods.loadSkuPrices(styleIdsOf(this.spus));
  }

  loadSkuPrice(styleId: Id, key: string) {
    return this.goods.readSkuPrice(styleId, key);
  }

  private withGoodsRecords(groups: StyleGroup[]): StyleGroup[] {
    return mapKeeping(groups, (group) => {
      const matModel = this.matModelsMap.get(String(group.mat_propdres_styleid));
      if (!matModel || matModel === group.matModel) return group;
      return {
        ...group,
        matModel,
        ...(this.isQuickBillMode && { isSingleSkuMat: isSingleSkuMat(matModel) }),
      };
    });
  }

  // Rounding and prices

  get sysSetting(): RoundingSettings {
    return this.rounding.sysSetting;
  }
  get useServerRound(): boolean {
    return this.rounding.useServerRound;
  }
  get priceRound(): number {
    return this.bizParamStore.priceRound;
  }
  get needTotalMoneyRound(): boolean {
    return this.sysSetting.totalMoneyRound === '1';
  }

  updateSysSetting(part: Partial<RoundingSettings>) {
    this.rounding.update(part);
  }
  updateServerRound(lines: readonly BillLine[]) {
    if (this.id) this.rounding.updateServerRound(lines);
  }
  getDicountPrice(value: Amount | undefined): number {
    return discountedPrice(value, this.sysSetting);
  }
  /** A copy with rounded prices. */
  updateSkuPrice(line: BillLine): BillLine {
    return roundLine(line, this.sysSetting);
  }

  get pricing(): Pricing {
    return this.prices.pricing;
  }
  get priceTypeSid(): string {
    return this.prices.priceTypeSid;
  }
  set priceTypeSid(sid: string) {
    this.prices.priceTypeSid = sid;
  }
  get priceTypeItemOptions() {
    return this.commonSvc.selectablePriceTypes;
  }
  get priceTypeName(): string {
    return this.prices.priceTypeName;
  }
  get isApplyPrice(): boolean {
    return this.prices.isCustomerPriceType;
  }

  readonly getPriceSidByPermission = getPriceSidByPermission;
  readonly getSpecialPriceTypeSid = getSpecialPriceTypeSid;

  updatePriceSid(sid: Id | undefined) {
    this.prices.choosePriceType(sid);
  }
  setupDefaultPrice() {
    this.prices.takeDefaultPriceType(this.formModel?.pricetype);
  }

  /** Sets `discount`, `realprice` and `total` in place: pass a copy of a line that is in the bill. */
  caculateOneGoodsPrice(line: BillLine, goods: MatModel | undefined) {
    Object.assign(line, withDiscountInForce(line, goods, this.pricing));
  }

  refreshGoodsPrice(options?: RefreshOptions): Promise<void> {
    return this.prices.takeCurrentPrices(options);
  }
  repriceMissingPricesAfterRestore(): Promise<RepriceCount> {
    return this.prices.fillMissingPrices();
  }

  /** Takes groups that `prices` has priced anew. */
  @action takePriced(groups: StyleGroup[], refill: boolean) {
    this.lines.setGroups(groups);
    this.afterGoodsChanged({ refill, renumber: false });
  }

  // Totals

  @computed private get sums() {
    return sumGroups(this.spus, this.sysSetting);
  }

  @computed get totalsum(): number {
    if (this.dropsDeductions) return 0;
    if (this.sums.unusableTotals) logUnusableTotals(this.skus);
    const returnsAreFree =
      this.pageState === 'sale' &&
      !this.isPosted &&
      this.appStore.isWms &&
      this.bizParamStore.isWarehouseAssistSalesBackPriceZero();
    return billTotal(this.sums, this.totalSpecialGoodsSum, this.sysSetting, { returnsAreFree });
  }
  @computed get totalSpecialGoodsSum(): number {
    return chargesSum(this.specialSKUs, this.sysSetting);
  }
  /** Quantities are in base units. */
  @computed get totalnum(): number {
    return roundQuantity(decimalMath.plus(this.sums.takenNum, this.sums.returnedNum));
  }
  @computed get totalPositiveNum(): number {
    return roundQuantity(this.sums.takenNum);
  }
  @computed get totalNegativeNum(): number {
    return roundQuantity(this.sums.returnedNum);
  }
  @computed get totalPositiveAmount(): number {
    return roundQuantity(this.sums.takenAmount);
  }
  @computed get totalNegativeAmount(): number {
    return roundQuantity(this.sums.returnedAmount);
  }
  get totalPlusGroupNum(): number {
    return this.sums.takenHands;
  }
  get totalMinusGroupNum(): number {
    return this.sums.returnedHands;
  }
  get totalGroupNum(): number {
    return decimalMath.plus(this.totalPlusGroupNum, this.totalMinusGroupNum);
  }
  get isBothTakeAndReturnGroupNum(): boolean {
    return this.totalPlusGroupNum > 0 && this.totalMinusGroupNum < 0;
  }
  get isOnlyGroupSalegoods(): boolean {
    return this.spus.length > 0 && this.sums.linesNotInHands === 0;
  }
  /** The sums of the bottom bar. They keep their identity when lines are priced again and nothing changes. */
  @computed.struct get shownSums(): SumGroups {
    return withoutHiddenSums(this.bottomSumItems);
  }

  /** The unit that all styles share, else pieces. */
  @computed get billUnit(): string {
    const [unit, other] = new Set(
      this.spus.map((group) => unitNameOf(group, (id) => this.bizParamStore.getUnit(id))),
    );
    return (other === undefined && unit?.trim()) || i18n.t('numUnit');
  }
  /** The sum of the other charges, for their button; empty without any. */
  get specialSkusDesc(): string {
    return this.specialSKUs.length ? String(this.totalSpecialGoodsSum) : '';
  }

  getSumItems(): SumGroups {
    return this.bottomSumItems;
  }
  getBottomSumItems(): SumGroups {
    return settlementSums(this, {
      takeLabel: this.isKind(BillType.Purchase) ? i18n.t('_table.purchase') : i18n.t('goodsTake'),
      isPurchase: isPurchaseKind(this.billType),
    });
  }
  readonly filterSubSumItems = withoutHiddenSums;

  // Payment

  get vertifyData(): VertifyData {
    return this.payment.vertifyData;
  }
  set vertifyData(data: VertifyData) {
    this.payment.vertifyData = data;
  }
  get historyPayTotal(): number {
    return this.payment.historyPayTotal;
  }
  get paywayTotal(): number {
    return this.payment.paywayTotal;
  }
  get paywayTotalDesc(): string {
    return this.payment.paywayTotalDesc;
  }
  get receivedSum(): number {
    return this.payment.receivedSum;
  }
  get amountDue(): number {
    return this.payment.amountDue;
  }
  get dueSum(): number {
    return this.payment.dueSum;
  }
  get offsetByOthers(): number {
    return this.payment.offsetByOthers;
  }
  /** Whether an emptied bill pays money back is asked before it is saved, unless the user has entered it. */
  get moneyNow(): number {
    return this.isEmptied && this.payment.note.isUntouched ? 0 : this.payment.moneyNow;
  }
  get openNow(): number | undefined {
    return this.payment.openNow;
  }
  /** Above 0 a deduction, below 0 a repayment. */
  get finpayVerifySum(): number {
    return this.payment.finpayVerifySum;
  }
  /** Above 0 money is left over, below 0 the bill is still owed. */
  get finpayBalance(): number {
    return this.payment.finpayBalance;
  }
  get disableAutoSum(): boolean {
    return this.payment.disableAutoSum;
  }
  get keepsPayments(): boolean {
    return Boolean(this.profile.keepsPayments);
  }

  get banks() {
    return this.accountBanksSvc.banks;
  }
  get cardBanks() {
    return this.accountBanksSvc.cardBanks;
  }
  get remitBanks() {
    return this.accountBanksSvc.remitBanks;
  }
  get wxBanks() {
    return this.accountBanksSvc.wxBanks;
  }
  get alipayBanks() {
    return this.accountBanksSvc.alipayBanks;
  }
  get mobilePayBanks() {
    return this.accountBanksSvc.mobilePayBanks;
  }

  /** Payments are bills of their own. */
  isNewPayWay(): boolean {
    return this.payment.isNewPayWay;
  }
  readonly paywayInputCheckHandler = isPayAmountText;

  @action handleTotalSumToPayway() {
    this.payment.followTotal();
  }
  /** Takes an amount that the user has typed into a pay item. Other changes go through `updateFormItemPropsForKey`. */
  enterPayment(key: string, fields: BillItemFields) {
    return this.payment.enter(key, fields);
  }
  @action onClickPayWayFormItem(item: BillFormItem, options: PayClickOptions = {}) {
    if (this.isSettled) this.showSettled();
    else this.payment.tap(item, options);
  }
  @action clearPayWaysMoney() {
    if (this.isSettled) this.showSettled();
    else this.payment.clear();
  }

  /** A saved bill on which nothing is open or expected. Only a typed amount changes its payment. */
  get isSettled(): boolean {
    return this.payment.isSettled;
  }
  private showSettled() {
    const label = i18n.t(earlierLabel(this.billType));
    toast.show(this.mayCorrectPayments ? i18n.t('nothingOpenCorrect', { label }) : i18n.t('nothingOpen'));
  }

  /** Names what a saved bill has received before. */
  get earlierPayments(): string {
    return this.showsMoney ? this.payment.earlierDesc : '';
  }
  /** What a saved bill has received can be corrected, also after a correction to nothing. */
  get mayCorrectPayments(): boolean {
    return this.showsMoney && this.payment.mayCorrect;
  }
  /**
   * Replaces all that a saved bill has received before, by key of the pay item. `dropsEntered`: the money in the pay fields was
   * the correction. Otherwise they keep it.
   */
  correctPayments(amounts: ReadonlyMap<string, number>, { dropsEntered = false } = {}) {
    this.payment.correct(amounts, dropsEntered);
  }
  @action saveVertifyData(data: VertifyData | undefined, options: { disbaleAutoSum?: boolean } = {}) {
    this.payment.verify(data, options);
  }
  @action selectFormItemAccountAtIndex(item: BillFormItem, index: number) {
    this.payment.chooseAccount(item, index);
  }

  // Scanning

  get scanEnable(): boolean {
    return this.scanner.gate.scanEnable;
  }
  setScanEnable(isOpen: boolean) {
    this.scanner.gate.setScanEnable(isOpen);
  }
  /** Whether a code may be handled now. Throws for an empty one. */
  handleBarCodePre(code: string, inputType: ScanInput = 'camera'): boolean {
    return this.scanner.gate.admit(code, inputType);
  }
  handleBarCodeByTip(code: string, _inputType: ScanInput = 'camera'): Promise<void> {
    return this.scanner.handleWithFeedback(code);
  }
  handleBarCode(
    code: string,
    _inputType: ScanInput = 'camera',
  ): Promise<BillLine | typeof LOCATION_CODE_HANDLED> {
    return this.scanner.handle(code);
  }
  /** The lines of a code, for a form that does not add them to its own. */
  loadBuildSKU(code: string, _inputType: ScanInput = 'camera'): Promise<BuiltLines> {
    return this.scanner.buildLines(code, !this.goodsWanted);
  }
  buildSKUByCode(code: string, isReturn = false): Promise<BuiltLines> {
    return this.scanner.buildLines(code, isReturn);
  }
  configSKU(
    matModel: MatModel,
    color: SkuRecords['color'],
    size: SkuRecords['size'],
    isReturn = false,
  ): Promise<BillLine> {
    return this.scanner.buildLine({ matModel, color, size }, { isReturn });
  }
  billHasSameUniCodeSku(code: string): boolean {
    return this.scanner.hasUniCode(code);
  }
  handleBarCodeSku(
    skus: readonly BillLine[] | undefined,
    sku: BillLine,
    matModel: MatModel,
    pricedFor = this.customerItemValue,
  ): Promise<void> {
    const lines = skus?.length ? skus : [sku];
    return this.scanner.addForCustomer(lines, matModel, pricedFor).catch(scanFeedback.refused);
  }
  /** Adds one line and announces it. */
  saveSKU(line: BillLine, matModel: MatModel) {
    this.scanner.addLines([line], matModel);
  }
  showBarCodeSuccess(line: BillLine): Promise<void> {
    return this.scanner.announce(line);
  }
  checkReturnNumBySku(line: BillLine): Promise<string | undefined> {
    return this.scanner.returnWarning(line);
  }
  /** Counts a scanned piece onto a line of a bill made from an order. `canOut` allows more than was ordered. */
  handleAddGoods({ sku, canOut }: { sku: BillLine; canOut?: boolean }) {
    this.scanner.count(sku, canOut);
  }

  /** The groups with lines of one style added. Changes nothing itself. */
  batchSaveSKU(lines: readonly BillLine[], matModel: MatModel, groups: readonly StyleGroup[] = this.spus) {
    return addScannedLines(groups, lines, matModel, {
      isQuickBillMode: this.isQuickBillMode,
      keepRestNum: this.isChgRestNum,
      byGroup: this.useByGroup,
      joinCodes: this.keepsCodes,
      keepsGifts: this.keepsGifts,
      amountDigits: this.sysSetting.skuPriceRound,
    });
  }

  /** Marks the return lines that are past the return limit. Never rejects. */
  async checkBackExpire(): Promise<void> {
    const customerId = this.customerItemValue;
    if (!this.salesBackExpire || !isIdSet(customerId)) return;
    const { billType } = this;
    const returned = this.skus
      .filter(({ num }) => isReturnedQuantity(num, billType))
      .map((line) => ({ ...line }));
    await this.matSvc.handleSkusForBackExpire(returned, customerId, this.salesBackExpire, { billType });
    if (customerId !== this.customerItemValue) return;
    const marks = new Map(returned.map((line) => [getSkuKey(line), line]));
    this.updateLines((line) => {
      const { isBeyondBackLimit, beyondBackLimitDays } = marks.get(getSkuKey(line)) ?? line;
      return { ...line, isBeyondBackLimit, beyondBackLimitDays };
    });
  }

  loadSecondSaleGoodsData() {
    if (this.isKind(BillType.Sale) && this.isReturnRestocked) {
      this.loadAllSkusLocation().catch(logFailure('loadAllSkusLocation'));
    }
    const isMarked = this.isKind(BillType.Sale, BillType.SaleByOrder) && this.bizParamStore.checkSecondFlag();
    if (isMarked && !this.usertStore.isPDA) this.loadSecondSaleData().catch(logFailure('loadSecondSaleData'));
  }

  // Storage-location codes

  async tryHandleLocationCode(code: string): Promise<boolean> {
    return this.locationScanEnabled && tryHandleLocationCode(this, code);
  }

  /** "1": one location for the bill; "2" and "3": one per style. */
  getLocationScanOnMode(): string {
    return '';
  }
  isLocationScanReadonly(): boolean {
    return false;
  }
  /** Default: the user's shop. */
  getLocationScanInvId(): Id | undefined {
    return this.usertStore.user?.invid;
  }
  applyLocatToFormHead({ id, name }: ScannedLocation) {
    this.items.update('wmsLocatId', { value: name, paramValue: id });
  }

  @action setLocationSelectorOpen(isOpen: boolean) {
    this.locationSelectorOpen = isOpen;
  }
  resetLocationScanState() {
    this.setLocationSelectorOpen(false);
    this.locationSelectorScanHandler = undefined;
  }

  // Draft

  /** A form is offered the drafts of its bill kind, account set and shop. */
  get realtimeCacheKey(): string {
    return [this.billType, this.usertStore.unitId, this.usertStore.user?.invid].join('-');
  }
  get cacheFormKey(): string {
    const billId = this.keepsInput && this.id ? [this.id] : [];
    return ['CacheForm', this.realtimeCacheKey, ...billId].join('-');
  }

  /** A form with further fields overrides this and `takeContent`. */
  buildDraft(): DraftRecord {
    return {
      spu: this.spus,
      specialSKU: this.specialSKUs,
      formData: [...this.fromItemsMap],
      selvoInfo: this.selvoInfo,
      ...(this.hasPriceType && { priceTypeSid: this.priceTypeSid }),
      customer: this.customer,
      vertifyData: this.vertifyData,
      payment: this.payment.note,
      ...this.billSubmission.toDraft(),
    };
  }

  /** Takes a stored draft back. It stays on the device until the bill is saved. */
  @action restoreDraft(draft: DraftRecord) {
    this.takeContent(draft);
    this.billSubmission.restore(draft);
    this.draft.takeBack();
    this.cacheFormData();
  }

  /** Takes back what the user has left on the bill that the form has loaded. */
  @action resume(draft: DraftRecord) {
    if (this.isFromPending) {
      // A held bill comes back as a new one, whose save changes the held one.
      this.resetModelAfterSaved();
      return this.restoreDraft(draft);
    }
    // What was sent without a response stays as it is, so that the next save is recognised.
    const input = isUnanswered(draft.sent) ? draft : ownInput(draft, this.buildDraft(), this.mergedForm);
    this.billSubmission.resume(draft);
    if (!this.isEdit) return this.restoreDraft(input);
    this.takeContent(input);
    this.draft.takeBack();
  }

  /** Replaces what the user can enter. */
  @action protected takeContent(draft: DraftRecord) {
    this.lineListVersion += 1;
    this.items.restore(draft.formData || []);
    this.setCharges(draft.specialSKU || []);
    this.commit(draft.spu || []);
    this.selvoInfo = draft.selvoInfo;
    this.customer = draft.customer;
    this.payment.restore(draft);
    this.priceTypeSid = draft.priceTypeSid || this.priceTypeSid;
  }

  holdsUnsavedInput(draft: DraftRecord): boolean {
    return this.id ? !this.getAutoBackEnable().canBack : this.input.isWorthKeeping(draft);
  }

  get keepsDraft(): boolean {
    return this.input.keepsDraft;
  }

  /** The user leaves the form. */
  leave() {
    if (this.input.isKeptBelow) this.draft.dropOnStop = true;
    else if (this.keepsDraft) this.cacheFormData();
  }

  fitsBill(draft: DraftRecord): boolean {
    return this.input.fits(draft, this.billSubmission.loadedParts);
  }

  /** Names whom a draft is for, its pieces and its amount. Of a loaded bill these say nothing about the user's input. */
  describeDraft(draft: DraftRecord): string {
    const partner = itemText(new Map(draft.formData || []).get(this.receiverKey ?? ''));
    if (this.keepsInput && this.id) return partner;
    const { num, sum } = totalsOf(draft, new BillRounding(this.rounding.originSysSetting));
    const amount = this.showsMoney && (draft.spu?.length || sum) && this.bizParamStore.moneyText(sum);
    return [partner, num && inPieces(String(num)), amount].filter(Boolean).join(punctuate`，`);
  }

  cacheFormData() {
    this.draft.cacheFormData();
  }
  loadCacheFormData() {
    return this.draft.loadCacheFormData();
  }
  forceCleanCache() {
    this.draft.forceCleanCache();
  }
  postponeDraft() {
    this.draft.postponeFound();
  }
  /** Makes a loaded bill keep a draft once it is changed. */
  initLocalCache() {
    this.draft.disarm();
  }
  startTimer() {
    this.draft.startTimer();
  }
  stopTimer() {
    this.draft.stopTimer();
  }
  pauseTimer() {
    pauseDraftTimer(this.draft);
  }
  resumeTimer() {
    resumeDraftTimer(this.draft);
  }

  getFormHash(): string {
    return formHashOf(this.fromItemsMap.values(), [...this.skus, ...this.specialSKUs], this.vertifyData);
  }
  get formHash(): string {
    return this.input.formHash;
  }
  set formHash(hash: string) {
    this.input.formHash = hash;
  }

  get mayBeStored(): boolean {
    return this.billSubmission.isUnanswered;
  }

  getAutoBackEnable(): LeaveState {
    return this.input.leaveState;
  }

  private scheduleDraft() {
    if (!this.id && (this.spus.length || this.draft.needLocalCache)) this.draft.schedule();
  }
}
