import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { numberUtil } from '@client/base/math/numberUtil';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { loadStored } from '@client/base/storage/loadStored';
import { localStorage } from '@client/base/storage/localStorage';
import { isFlag } from '@client/base/storage/shapes';
import { sameId } from '@client/base/util/sameId';
import { BillState, PayState } from '@client/contract/bills';
import type { Id } from '@client/contract/session';
import { toError } from '@client/platform/crash-report/toError';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import { BillType } from '@/billing/BillType';
import { type BillPartner, fieldText } from '@/billing/billRecord';
import { tradeSideOf } from '@/billing/goods/billKinds';
import { kindOf } from '@/billing/kinds/allKinds';
import type { BillKind } from '@/billing/kinds/defineKind';
import type { ActionKey, KindDetail } from '@/billing/kinds/KindDetail';
import { mayUseAction } from '@/billing/kinds/mayUseAction';
import {
  type BillLine,
  getSKUKey,
  idsOf,
  isOtherCharge,
  isReturnRow,
  isTakeRow,
} from '@/billing/lines/billLine';
import { adaptCopies, copyLines } from '@/billing/lines/copyLines';
import { type ColorRow, unitNameOf } from '@/billing/lines/listRows';
import { fetchSecondSales } from '@/billing/lines/secondSale';
import { toShownUnits } from '@/billing/lines/units';
import { PAY_WAYS, PayKey } from '@/billing/money/payWays';
import type { RoundingSettings } from '@/billing/money/rounding';
import { roundingOfKind } from '@/billing/money/roundingOfKind';
import { roundQuantity } from '@/billing/money/totals';
import { isOweEditLine, isSet, partnerOf, type SavedBill, type SavedLine } from '@/billing/SavedBill';
import { type ChangeScope, emitChange, voidBill } from '@/billing/save/voidBill';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { AppStore } from '@/core/app/AppStore';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { otherDetail, otherKind } from './billKinds';
import { HIDDEN, priceText, type StyleEntry, styleEntries, sumOf, withRoundedPrices } from './styleEntries';

/** The text keys of the states in which a payment by code does not count as received. */
const UNRECEIVED_STATES: Partial<Record<PayState, TextKey>> = {
  [PayState.awaited]: 'unPay',
  [PayState.refunded]: '_detail.refunded',
};

/** What the detail page and the side panel share: one saved bill, its lines by style, and the changes to it. */
export abstract class BillDetailStore {
  billId = '';
  billType = BillType.Sale;

  /** The bill as the server sent it. Nothing changes it. */
  @observable.ref data?: SavedBill;
  /** Why the last load failed. */
  @observable.ref loadError?: Error;
  /** The customer or provider. */
  @observable.ref customerInfo?: BillPartner;
  /** Stays set once a load has found a waybill number. */
  @observable hasLogistics = false;
  /** The user's switch that shows the quantities not yet delivered. */
  @observable showOwe = true;

  readonly api = container.resolve(SaleFlowApi);
  readonly appStore = container.resolve(AppStore);
  readonly bizParamStore = container.resolve(BizParamsStore);
  readonly permissionSvc = container.resolve(PermissionSvc);

  /** The lines as they are shown, without their repeat-sale marks. */
  @observable.ref private shownLines: readonly SavedLine[] = [];
  /** The SKUs that the customer has bought before. */
  @observable.ref private repeatedSkus?: ReadonlySet<string>;
  private readonly loads = new LatestRequest();
  private isAnnouncing = false;

  constructor() {
    makeObservable(this);
  }

  get kind(): BillKind {
    return kindOf(this.billType) ?? otherKind;
  }
  get detail(): KindDetail {
    return this.kind.detail ?? otherDetail;
  }
  /** Key of the label of what the bill's lines still wait for. */
  get openLabel(): TextKey {
    return this.tradeSide === 'purchase' ? 'toReceive' : '_statistics.unDeliver';
  }
  get tradeSide() {
    return tradeSideOf(this.billType);
  }
  get userStore() {
    return this.bizParamStore.userStore;
  }
  get sysSetting(): RoundingSettings {
    return roundingOfKind(this.billType, this.bizParamStore);
  }

  // Loading

  @action setBill(billId: Id, billType = BillType.Sale) {
    this.loads.start();
    this.billId = String(billId);
    this.billType = billType;
    this.data = undefined;
    this.loadError = undefined;
    this.hasLogistics = false;
    this.repeatedSkus = undefined;
  }

  /** Loads what is shown with a bill. The result replaces the bill's own lines and partner. */
  protected async prepare(bill: SavedBill): Promise<{ lines: readonly SavedLine[]; partner?: BillPartner }> {
    return { lines: bill.details ?? [], partner: partnerOf(bill) };
  }

  /** Rejects with the first failure, and then keeps the bill that was loaded before. */
  async load(): Promise<void> {
    const isNewest = this.loads.start();
    runInAction(() => {
      this.loadError = undefined;
    });
    try {
      const bill = await this.detail.load({ jsonparam: { pk: this.billId }, doc_sign: 1 });
      const { lines, partner } = await this.prepare(bill);
      if (!isNewest()) return;
      runInAction(() => {
        this.data = bill;
        this.shownLines = lines;
        this.customerInfo = partner;
        this.hasLogistics ||= Boolean(bill.logis_billno || bill.logisBillno);
      });
    } catch (error) {
      if (!isNewest()) return;
      runInAction(() => {
        this.loadError = toError(error);
      });
      throw error;
    }
    void this.loadSecondSaleData();
  }

  /** Loads the repeat-sale marks, if the business uses them. A failure changes nothing. */
  async loadSecondSaleData(): Promise<void> {
    if (!this.bizParamStore.checkSecondFlag()) return;
    const { data: bill, billId: pk } = this;
    const partner = bill && partnerOf(bill);
    const lines = bill?.details?.filter((line) => !isOtherCharge(line)) ?? [];
    if (!partner || !lines.length || !this.detail.marksRepeats) return;
    try {
      const repeated = await fetchSecondSales(partner.id, lines, { pk, billno: bill.orderno ?? bill.billno });
      runInAction(() => {
        if (bill === this.data) this.repeatedSkus = repeated;
      });
    } catch (error) {
      kwlog(`loadSecondSaleData: ${error}`);
    }
  }

  /** Restores the user's display settings. */
  async loadSettings(): Promise<void> {
    const showOwe = await loadStored(this.oweSwitchKey, isFlag);
    runInAction(() => {
      this.showOwe = showOwe ?? this.showOwe;
    });
  }

  @action saveOweSwitch(isOn: boolean) {
    this.showOwe = isOn;
    void localStorage.save({ key: this.oweSwitchKey, data: isOn });
  }

  private get oweSwitchKey(): string {
    return `billDetailShowOwe-${this.userStore.getUserIdentifier()}`;
  }

  // Lines

  /** Goods and other charges, as they are shown and copied. */
  @computed get lines(): readonly SavedLine[] {
    const { shownLines, repeatedSkus } = this;
    if (!repeatedSkus) return shownLines;
    return shownLines.map((line) => ({ ...line, repFlag: repeatedSkus.has(getSKUKey(line)) ? '1' : '0' }));
  }

  @computed get spuMap(): ReadonlyMap<string, StyleEntry> {
    return styleEntries(this.lines);
  }

  /** The styles to show. */
  get listData(): (StyleEntry | StyleEntry<ColorRow>)[] {
    return [...this.spuMap.values()];
  }

  @computed get otherChargeData(): SavedLine[] {
    return this.lines.filter(isOtherCharge);
  }

  /** The bill was made in the owed-goods editor, and cannot be copied. */
  @computed get oweEditBill(): boolean {
    return this.lines.some(isOweEditLine);
  }

  /** The goods taken and returned. The returned figures are negative. */
  @computed get sides() {
    const goods = this.lines.filter((line) => !isOtherCharge(line));
    const sums = (lines: SavedLine[]) => ({
      num: roundQuantity(sumOf(lines, ({ num }) => num)),
      groups: sumOf(lines, ({ groupnum }) => groupnum),
      amount: sumOf(lines, ({ total }) => total),
    });
    return { taken: sums(goods.filter(isTakeRow)), returned: sums(goods.filter(isReturnRow)) };
  }

  /** What the rounding to whole units has added to the total. */
  get roundedBy(): number {
    const { taken, returned } = this.sides;
    const { totalsum } = this.data ?? {};
    const charges = sumOf(this.otherChargeData, ({ total }) => total);
    const difference = numberUtil.toFixed(
      decimalMath.minus(totalsum, taken.amount, returned.amount, charges),
      2,
    );
    // A larger one has another reason, such as goods that were ended.
    return Math.abs(difference) < 1 ? difference : 0;
  }

  get isBothTakeAndReturnGroupNum(): boolean {
    return this.sides.taken.groups > 0 && this.sides.returned.groups < 0;
  }

  /** The unit that all styles share, else pieces. */
  @computed get billUnit(): string {
    const names = [...this.spuMap.values()].map(({ overData, data }) =>
      unitNameOf({ ...overData, details: data }, (id) => this.bizParamStore.getUnit(id)),
    );
    const [unit, other] = new Set(names);
    return (other === undefined && unit?.trim()) || i18n.t('numUnit');
  }

  get showRestNum(): boolean {
    return this.showOwe && Boolean(this.detail.finish) && !this.isDisabled;
  }

  protected get copiesKeepMarks(): boolean {
    return false;
  }

  /**
   * The lines for a new bill that is made from this one. A return credits what was paid. Their prices have the decimals
   * that the company uses now, while those of this bill stay as they were saved.
   */
  getCopyData(targetRoute?: string, asReturn = false, keepDiscounts = false): BillLine[] {
    const dropDiscounts =
      !keepDiscounts &&
      (!(asReturn || this.bizParamStore.isProductDiscount()) ||
        this.billType === BillType.PurchaseOrder ||
        targetRoute === 'PurchaseBillForm');
    const lines = this.lines.map((line) =>
      isOtherCharge(line) ? line : withRoundedPrices(line, this.bizParamStore.priceRound, this.sysSetting),
    );
    // What was delivered matters only to a return. A part of a pack would keep a copy from being counted in packs.
    const copied = asReturn ? lines : lines.map(({ restNum: _, ...line }) => line);
    return adaptCopies(copyLines(toShownUnits(copied), asReturn), {
      dropDiscounts,
      asReturn,
      keepsMarks: this.copiesKeepMarks,
    });
  }

  // Money

  /** The bill has amounts, and the user may see money at all. */
  get hasMoney(): boolean {
    return this.billType !== BillType.check && this.bizParamStore.isShowMoney();
  }

  get showsAmounts(): boolean {
    return this.hasMoney && (this.kind.moneyRight?.(this.bizParamStore) ?? true);
  }

  /** A delivery hides its prices from everybody, but not its amounts. */
  get hidePrice(): boolean {
    return !this.showsAmounts || this.billType === BillType.SaleDeliver;
  }

  getSPUPriceDesc(styleId: Id): string {
    const entry = this.spuMap.get(String(styleId));
    if (!entry) return '';
    return this.hidePrice ? HIDDEN : priceText(entry);
  }

  /** The pay ways with an amount. `state` says why an amount is not part of the sum received. */
  get payments(): { title: string; amount: string; state?: string }[] {
    const stateKey = UNRECEIVED_STATES[this.data?.finpay_paystat ?? PayState.none];
    const own = PAY_WAYS.map(({ key, title }) => ({
      title: title(),
      amount: fieldText(this.data, key),
      state: key === PayKey.aggregate && stateKey ? i18n.t(stateKey) : undefined,
    })).filter(({ amount }) => numberOf(amount));
    const received = own.filter(({ state }) => !state).map(({ amount }) => amount);
    const later = decimalMath.minus(this.data?.finpay_paysum, ...received);
    return this.data?.finpay_paysum !== undefined && later
      ? [...own, { title: i18n.t('_collect.later'), amount: String(later) }]
      : own;
  }

  /** What the bills of an order have charged. An order owes nothing for it. */
  get billedSum(): number {
    const { totalsum, unbilledsum = totalsum } = this.data ?? {};
    return decimalMath.minus(totalsum, unbilledsum);
  }

  /**
   * What was settled after the bill was saved, but not with money: let off, or offset by other bills. Negative for an
   * order whose deposit other bills have used.
   */
  get settledOtherwise(): number {
    const {
      totalsum,
      unbilledsum = totalsum,
      finpay_balance,
      finpay_paysum,
      finpay_verifysum,
    } = this.data ?? {};
    return decimalMath.minus(decimalMath.plus(unbilledsum, finpay_balance), finpay_paysum, finpay_verifysum);
  }

  get verifybillInfo() {
    const ids = idsOf(this.data?.finpay_verifybillids);
    const numbers = idsOf(this.data?.finpay_verifybillnos);
    const billinfos = numbers.length ? ids.map((id, index) => ({ id, billNo: numbers[index] })) : [];
    return { verifysum: this.data?.finpay_verifysum, billinfos };
  }

  // Changes

  /** Neither disabled nor pending. */
  get isValid(): boolean {
    return sameId(this.data?.invalidflag ?? BillState.valid, BillState.valid);
  }

  get isDisabled(): boolean {
    return sameId(this.data?.invalidflag, BillState.disabled);
  }

  /** False also for an action that the bill's kind does not have. */
  hasPermission(key: ActionKey): boolean {
    return mayUseAction(this.detail, key);
  }

  /** Whether a change event of another page calls for a new load. Without `pk` it may be about any bill. */
  isAffectedBy(change: { pk?: Id } | undefined): boolean {
    return !this.isAnnouncing && (!change?.pk || sameId(change.pk, this.billId));
  }

  /** Emits the kind's change event, which this page does not follow itself. */
  announceChange(scope?: ChangeScope) {
    this.isAnnouncing = true;
    try {
      emitChange(this.kind, this.billId, scope);
    } finally {
      this.isAnnouncing = false;
    }
  }

  /** Terminates all that the bill still owes. Does nothing for a kind that cannot be finished. */
  async finishBill(): Promise<void> {
    if (!this.detail.finish) return;
    await this.detail.finish.send({ pk: this.billId });
    this.announceChange();
  }

  disableBill(): Promise<void> {
    return voidBill(this.kind, this.billId, (scope) => this.announceChange(scope));
  }

  /** Sets or clears the stock-allotted flag. */
  async setInvdisflag(): Promise<void> {
    if (isSet(this.data?.mainextend_shipFlag)) throw new Error(i18n.t('allocationFixedAfterShipping'));
    await this.sendFlag(isSet(this.data?.invdisflag) ? this.api.cancelInvdisflag : this.api.setInvdisflag);
  }

  /** Sets or clears the shipped flag. */
  setShipFlag(): Promise<void> {
    return this.sendFlag(
      isSet(this.data?.mainextend_shipFlag) ? this.api.cancelShipFlag : this.api.setShipFlag,
    );
  }

  private async sendFlag(send: SaleFlowApi['setInvdisflag']): Promise<void> {
    const { error } = await send({ pk: this.billId });
    if (error) throw new Error(error);
    this.announceChange();
  }

  async refundAggregatePay(): Promise<void> {
    await this.api.refundAggregatePay({ pk: this.billId });
    this.announceChange({ toSalesLists: true });
  }
}
