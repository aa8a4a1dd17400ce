import { injectable } from '@client/base/container/storeContainer';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { EventTypes } from '@client/base/events/EventTypes';
import { i18n } from '@client/base/i18n/i18n';
import { punctuate } from '@client/base/i18n/punctuate';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { numberUtil } from '@client/base/math/numberUtil';
import { sumField } from '@client/base/math/sumField';
import { KWError, NetErrorType } from '@client/base/request/KWError';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { Submission } from '@client/base/request/Submission';
import { getNumRound } from '@client/base/util/appUtils';
import { isIdSet } from '@client/base/util/isIdSet';
import { sameId } from '@client/base/util/sameId';
import type { PreviewBill, PreviewStyle, ScanSaveAnswer } from '@client/contract/scanInStorage';
import type { PriceType } from '@client/contract/session';
import { AIPurchaseApi } from '@client/vek-ai-purchase/AIPurchaseApi';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import { BillType } from '@/billing/BillType';
import { CommonSvc } from '@/billing/goods/CommonSvc';
import { BillItems } from '@/billing/items/BillItems';
import type { BillFormItem, BillItemFields } from '@/billing/items/billFormItem';
import { chargesItem, dateItem, payWayItems, remarkItem } from '@/billing/items/itemMakers';
import type { BillLine } from '@/billing/lines/billLine';
import { type ChargeItem, chargesText, toChargeLines } from '@/billing/lines/chargeLines';
import { AccountBanksSvc } from '@/billing/money/AccountBanksSvc';
import { PayEntry } from '@/billing/money/PayEntry';
import { type PayClickOptions, payTotal } from '@/billing/money/payFill';
import { accountFieldOf } from '@/billing/money/payWays';
import { purchaseRounding } from '@/billing/money/rounding';
import { DBSyncSvc } from '@/core/database/DBSyncSvc';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { ProviderPriceRuleSvc } from '@/core/price-rules/ProviderPriceRuleSvc';
import { followersOf, linkagePrices } from '@/core/price-rules/priceRules';
import { billOfCode } from './billOfCode';
import { type DataSyncItem, dataSyncItems, syncSpuFields } from './dataSync';
import { preparePreview } from './preparePreview';
import type { ScanBill, ScanSpu } from './ScanSpu';
import { priceFieldOf, priceNameFieldOf, withEnteredPrices } from './salePriceFields';
import { scanInStorageApi } from './scanInStorageApi';
import {
  changeSku,
  checkedLines,
  commonPrice,
  effectiveLines,
  hasStylePrice,
  type LinePlace,
  meanPrice,
  priceText,
  recalculateSPUTotal,
  type SplitLine,
  savedSpu,
  setLinePrice,
  splitLine,
  toggleLine,
  toggleSpu,
} from './spuLines';

/** The price that the rules of sale prices call the purchase price. */
const PURCHASE_PRICE = '0';

/** A partner's bill or a photographed ticket, on its way to an own purchase bill or order. */
@injectable()
export class ScanInStorageStore {
  @observable billType = '1';
  @observable.ref fromData?: ScanBill;
  @observable.ref asynData: readonly DataSyncItem[];
  @observable.ref specialSKUs: readonly ChargeItem[] = [];
  /** The price types with the provider's rules; null while none apply. */
  @observable.ref providerRuleItems: PriceType[] | null = null;
  originalNum = '0';
  /** The code that the bill was opened by. Empty for a photographed ticket. */
  code = '';
  readonly isQuickBillMode: boolean;
  readonly formItems = new BillItems();
  private readonly payment = new PayEntry(this.formItems);
  private readonly ruleLoads = new LatestRequest();
  private submission = new Submission();
  /** The other charges as they were loaded. */
  private receivedCharges: readonly PreviewStyle[] = [];
  /** The bill as it was loaded. */
  private loadedContent = '';

  constructor(
    readonly bizParamsStore: BizParamsStore,
    readonly accountBanksSvc: AccountBanksSvc,
    private readonly commonSvc: CommonSvc,
    private readonly providerPriceRuleSvc: ProviderPriceRuleSvc,
    private readonly aiPurchaseApi: AIPurchaseApi,
    private readonly dbSvc: DBSyncSvc,
  ) {
    accountBanksSvc.setBillType(BillType.Purchase);
    this.isQuickBillMode =
      bizParamsStore.hasSystemParamPermissionOnlySuper('sc_quick_billing_mode').val === '0';
    this.asynData = dataSyncItems(bizParamsStore.isOn('style_useProviderBarcode'));
    makeObservable(this);
  }

  /** Payments, charges and remarks belong to one received bill. */
  private resetForm() {
    this.specialSKUs = [];
    this.formItems.replace([
      // Other purchase forms hide charges without this right, too.
      ...(this.showsPrices ? [chargesItem()] : []),
      ...payWayItems(undefined, this.accountBanksSvc),
      dateItem(undefined),
      remarkItem(undefined),
    ]);
    this.payment.start();
  }

  get showsPrices(): boolean {
    return this.bizParamsStore.isShowMoney() && this.bizParamsStore.isSensitivePurprice();
  }

  /** The decimals of entered prices and of means. */
  private get priceDigits(): number {
    return Math.max(2, this.bizParamsStore.getPriceRound());
  }

  get allPriceTypeItems(): PriceType[] {
    return this.commonSvc.selectablePriceTypes;
  }

  /** Also has the types that the user may not see. */
  @computed get effectivePriceTypeItems(): PriceType[] {
    return this.providerRuleItems ?? this.commonSvc.priceTypes;
  }

  @computed private get shownPriceTypeItems(): PriceType[] {
    const shown = this.allPriceTypeItems.map(({ sid }) => sid);
    return this.effectivePriceTypeItems.filter(({ sid }) => shown.includes(sid));
  }

  /** Whether sale prices that the user sees follow the purchase price. */
  get hasPurpriceRule(): boolean {
    return followersOf(PURCHASE_PRICE, this.shownPriceTypeItems).length > 0;
  }

  @computed get specialSum(): number {
    return decimalMath.plus(
      0,
      ...this.specialSKUs.map(({ value, negative }) => numberOf(value) * (String(negative) === '1' ? -1 : 1)),
    );
  }

  @computed get totalsum(): string {
    const goods = sumField(this.fromData?.details ?? [], 'total');
    return decimalMath.round(decimalMath.plus(goods, this.specialSum), 2).toFixed(2);
  }

  @computed get totalnum(): string {
    return decimalMath.toText(
      decimalMath.round(sumField(this.fromData?.details ?? [], 'num'), getNumRound()),
    );
  }

  /** An exchange has quantities, too, although they add up to 0. */
  get hasQuantities(): boolean {
    return (
      this.fromData?.details.some((spu) => effectiveLines(spu).some(({ num }) => numberOf(num))) ?? false
    );
  }

  get paywayTotal(): number {
    return payTotal(this.formItems.payItems);
  }

  get unpaySum(): number {
    return decimalMath.minus(this.totalsum, this.paywayTotal);
  }

  // Loading

  /** Loads the bill behind a code. A failure leaves the former bill. */
  async loadFormDataFormCode(code: string): Promise<void> {
    const bill = billOfCode(code);
    if (!bill) throw new Error(i18n.t('notABillCode'));
    const { epid, billid, sn, type: src = '' } = bill;
    const { dwid = '' } = await scanInStorageApi.fetchQRCodeParam({ targetepid: epid, src });
    const { data } = await scanInStorageApi.fetchQRCodePurchagePreViewData({
      targetepid: epid,
      billid,
      sn,
      dwid,
      src,
      doc_sign: 1,
    });
    if (!data) throw new Error(i18n.t('notABillCode'));
    this.code = code;
    await this.handlePreviewData(data);
  }

  async loadFormDataFormAIBizId(id: string): Promise<void> {
    const { data } = await this.aiPurchaseApi.purOcrTicketPreview({ id });
    if (data) await this.handlePreviewData(data);
  }

  async handlePreviewData(bill: PreviewBill): Promise<void> {
    const { asynData, isQuickBillMode } = this;
    const { details = [] } = bill;
    const goods = details.filter((line) => !isCharge(line));
    const prepared = preparePreview({ ...bill, details: goods }, { isQuickBillMode, asynData });
    await this.loadProviderRules(bill.dwid);
    runInAction(() => {
      this.originalNum = bill.totalnum;
      this.billType = bill.src || this.billType;
      this.resetForm();
      this.receivedCharges = details.filter(isCharge);
      this.setSpecialGoods(this.receivedCharges.map(chargeOf));
      this.fromData = prepared;
      this.submission = new Submission();
    });
    this.changeAll(this.withFollowingPrices);
    this.loadedContent = this.content;
  }

  /** What a save sends, without the reasons of an earlier refusal. */
  private get content(): string {
    return JSON.stringify(this.getFormDataParam(), (name, value) => (name === 'errTip' ? undefined : value));
  }

  /** The user has changed the bill since it was loaded. */
  get hasChanges(): boolean {
    return this.fromData !== undefined && this.content !== this.loadedContent;
  }

  get mayBeStored(): boolean {
    return this.submission.mayBeStored;
  }

  private async loadProviderRules(dwid = this.fromData?.dwid): Promise<void> {
    const isLatest = this.ruleLoads.start();
    const all = this.commonSvc.priceTypes;
    const items = await this.providerPriceRuleSvc
      .getEffectivePriceTypeItems(dwid ?? '', all)
      .catch(() => all);
    if (!isLatest()) return;
    runInAction(() => {
      this.providerRuleItems = items === all ? null : items;
    });
  }

  // Styles

  @action private changeAll(change: (spu: ScanSpu) => ScanSpu) {
    if (!this.fromData) return;
    this.fromData = { ...this.fromData, details: this.fromData.details.map(change) };
    this.payment.follow(this.due);
  }

  private change(key: string, change: (spu: ScanSpu) => ScanSpu) {
    this.changeAll((spu) => (spu.key === key ? change(spu) : spu));
  }

  /** The prices that follow from the purchase price. Lines with different prices leave them as they are. */
  private caculateSalePriceWithPurprice(spu: ScanSpu): ScanSpu {
    const price = commonPrice(spu);
    if (price === undefined) return spu;
    // Own goods keep the prices that the user may not see.
    const items = Number(spu.styleId) ? this.shownPriceTypeItems : this.effectivePriceTypeItems;
    const updates = linkagePrices(PURCHASE_PRICE, price, items, this.bizParamsStore.getPriceNumber());
    const fields = updates.flatMap(({ propKey, props }) => {
      const sid = propKey.replace('stdprice', '');
      if (spu.typedSalePrices?.includes(priceFieldOf(sid))) return [];
      const name = items.find((item) => String(item.sid) === sid)?.name ?? '';
      return [
        [priceFieldOf(sid), props.value],
        [priceNameFieldOf(sid), name],
      ];
    });
    return { ...spu, ...Object.fromEntries(fields) };
  }

  /** The prices that follow from the lines. */
  private withFollowingPrices = (spu: ScanSpu): ScanSpu =>
    spu.normalColorSize ? this.withUniformPrice(spu) : this.caculateSalePriceWithPurprice(spu);

  private withPrice = (spu: ScanSpu, price: string | undefined): ScanSpu =>
    this.caculateSalePriceWithPurprice(recalculateSPUTotal({ ...spu, price }));

  /** The price of a uniform line: the typed one, or the mean of the lines. */
  private withUniformPrice(spu: ScanSpu): ScanSpu {
    if (spu.priceEditFlag && hasStylePrice(spu)) return this.withPrice(spu, spu.price);
    const checked = checkedLines(spu);
    const lines = checked.length ? checked : spu.colorSizeDetails;
    return this.withPrice(spu, meanPrice(lines, this.priceDigits));
  }

  updateSPUPrcie(key: string, price: string, isTyped = false) {
    this.change(key, (spu) => this.withPrice({ ...spu, priceEditFlag: spu.priceEditFlag || isTyped }, price));
  }

  /** The price of one line, or of all lines. */
  updateSKUPrcieForSPU(key: string, price: string, place?: LinePlace) {
    const rounded = priceText(decimalMath.round(numberOf(price), this.priceDigits));
    this.change(key, (spu) => this.caculateSalePriceWithPurprice(setLinePrice(spu, rounded, place)));
  }

  /** Takes over prices from the page of sale prices. */
  updateSpuSalePrice(key: string, prices: Partial<ScanSpu>) {
    const given = this.allPriceTypeItems.filter(({ sid }) => prices[priceFieldOf(sid)]);
    const fields = given.flatMap(({ sid }) =>
      [priceFieldOf(sid), priceNameFieldOf(sid)].map((field) => [field, prices[field]]),
    );
    this.change(key, (spu) => withEnteredPrices(spu, Object.fromEntries(fields)));
  }

  /** Takes over what the goods form returns. */
  takeGoodsData(key: string, fields: Partial<ScanSpu>) {
    this.change(key, (spu) => {
      const follows = !numberOf(spu.styleId) && numberOf(fields.purprice) === (commonPrice(spu) ?? 0);
      // A new style's purchase price is that of the bill, unless another one was entered.
      return withEnteredPrices(spu, follows ? { ...fields, purprice: undefined } : fields);
    });
  }

  /** The first sale price of a style, and whether there are more. */
  salePriceDescOf(spu: ScanSpu): string {
    const [first, second] = this.allPriceTypeItems.filter(({ sid }) => spu[priceFieldOf(sid)]);
    return first ? punctuate`${first.name}：${spu[priceFieldOf(first.sid)]}${second ? '...' : ''}` : '';
  }

  /** Switches between one line and the received ones. Returns the mean that replaces different prices. */
  changeSPUNormalColorSize(spu: ScanSpu): string | undefined {
    if (spu.normalColorSize) {
      // The lines have their own prices again, unless the user has typed one for all of them.
      this.change(spu.key, (old) =>
        this.withPrice({ ...old, normalColorSize: false }, old.priceEditFlag ? old.price : undefined),
      );
      return undefined;
    }
    this.change(spu.key, (old) =>
      this.withUniformPrice({ ...old, normalColorSize: true, priceEditFlag: hasStylePrice(old) }),
    );
    const isMean = commonPrice(spu) === undefined && checkedLines(spu).length > 0;
    return isMean ? this.fromData?.details.find(({ key }) => key === spu.key)?.price : undefined;
  }

  checkedColorSizeForSPUAtIndex(key: string, place: LinePlace) {
    this.change(key, (spu) => this.withFollowingPrices(toggleLine(spu, place)));
  }

  checkSPU(key: string) {
    this.change(key, (spu) => this.withFollowingPrices(toggleSpu(spu)));
  }

  updateSkuColor(key: string, place: LinePlace, colorId: string, color: string) {
    this.change(key, (spu) => changeSku(spu, place, { colorId, color }));
  }

  updateSkuSize(key: string, place: LinePlace, sizeId: string, size: string) {
    this.change(key, (spu) => changeSku(spu, place, { sizeId, size }));
  }

  updateSpuCustomerSizeColor(key: string, index: number, lines: readonly SplitLine[]) {
    this.change(key, (spu) => splitLine(spu, index, lines));
  }

  updateSpu(key: string, fields: Partial<ScanSpu>) {
    this.change(key, (spu) => recalculateSPUTotal({ ...spu, ...fields }));
  }

  @action updateAsynData(index: number, checked: boolean) {
    const changed = this.asynData.map((item, at) => (at === index ? { ...item, checked } : item));
    this.asynData = changed;
    this.changeAll((spu) => syncSpuFields(spu, changed.slice(index, index + 1)));
  }

  // Form

  async onBillProviderChanged(provider: { dwid: string; dwname: string }): Promise<void> {
    this.updateFormDataProps(provider);
    if (!this.providerPriceRuleSvc.isEnabled) return;
    await this.loadProviderRules();
    this.changeAll((spu) => this.caculateSalePriceWithPurprice(spu));
  }

  @action updateFormDataProps(fields: Partial<ScanBill>) {
    if (this.fromData) this.fromData = { ...this.fromData, ...fields };
  }

  @action setSpecialGoods(charges: readonly ChargeItem[]) {
    this.specialSKUs = charges;
    const value = chargesText(this.chargeLines, purchaseRounding(this.bizParamsStore), (amount) =>
      this.bizParamsStore.moneyText(amount),
    );
    this.updateFormItemPropsForKey('specialSKUs', { value });
    this.payment.follow(this.due);
  }

  /** The charges as the page that edits them takes them. */
  get chargeLines(): BillLine[] {
    return toChargeLines(this.specialSKUs, []);
  }

  updateFormItemPropsForKey = (key: string, fields: BillItemFields) => this.formItems.update(key, fields);

  @action selectFormItemAccountAtIndex(item: BillFormItem, index: number) {
    const account = this.accountBanksSvc.accountsFor(item.key)[index];
    if (account) this.formItems.update(item.key, { account });
  }

  private get due() {
    return { due: Number(this.totalsum), isCredited: false };
  }

  enterPayment(key: string, fields: BillItemFields) {
    return this.payment.enter(key, this.due, () => this.formItems.update(key, fields));
  }

  onClickPayWayFormItem(item: BillFormItem, options: PayClickOptions = {}) {
    this.payment.tap(item, this.due, options);
  }

  // Saving

  /** The bill as it is saved, with the checked lines only. */
  getFormDataParam() {
    const { fromData } = this;
    if (!fromData) return undefined;
    const uniform = { color: i18n.t('oneColor'), size: i18n.t('oneSize') };
    const items = this.formItems.accessaryItems.filter(({ paramValue }) => paramValue);
    return {
      ...fromData,
      ...Object.fromEntries(items.map(({ key, paramValue }) => [key, paramValue])),
      finPay: this.finPay,
      totalsum: this.totalsum,
      totalnum: this.totalnum,
      needsMark: sumField(
        this.asynData.filter(({ checked }) => checked),
        'value',
      ),
      newVersion: 1,
      details: [
        ...fromData.details.flatMap((spu) => savedSpu(spu, uniform, this.priceDigits) ?? []),
        ...savedCharges(this.specialSKUs, this.receivedCharges),
      ],
    };
  }

  private get finPay(): Record<string, string | number> {
    const shortName = (key: string) => key.replace(/^finpay_/, '');
    return Object.fromEntries(
      this.formItems.payItems.flatMap(({ key, paramValue, subTitleValue }) => {
        const accountField = accountFieldOf(key);
        const hasAccount = accountField && subTitleValue && numberOf(paramValue);
        return [
          [shortName(key), paramValue],
          ...(hasAccount ? [[shortName(accountField), subTitleValue]] : []),
        ];
      }),
    );
  }

  /** `skipMsgIds` names a warning of the service that the user has confirmed. */
  save = (skipMsgIds?: string) => this.send(scanInStorageApi.save, 'purchase', skipMsgIds);
  saveScanOrder = (skipMsgIds?: string) => this.send(scanInStorageApi.saveScanOrder, 'order', skipMsgIds);

  /** `mark` keeps a purchase from being taken for an order whose save had no response, and the reverse. */
  private async send(
    request: typeof scanInStorageApi.save,
    mark: 'order' | 'purchase',
    skipMsgIds?: string,
  ): Promise<void> {
    const jsonparam = this.getFormDataParam();
    if (!jsonparam) throw new Error(i18n.t('chooseGoodsToStockIn'));
    const bill = { jsonparam, billType: this.billType, ...(skipMsgIds && { skipMsgIds }) };
    const isNew = await this.submission.send(
      bill,
      async (fields) => {
        this.handleSaveComplete(await request(fields));
        return true;
      },
      { marks: [mark] },
    );
    // An earlier attempt was stored, whose response was lost.
    if (!isNew) this.handleSaveComplete(undefined);
  }

  /** Reads the response of a save. An empty one is a success. */
  handleSaveComplete(answer: ScanSaveAnswer | undefined): void {
    if (answer?.error) throw refusal(answer.error);
    if (answer?.val === 'error') {
      const { mapError } = answer;
      this.changeAll((spu) => ({ ...spu, errTip: mapError?.[spu.providerStyleCode] ?? '' }));
      const reasons = mapError && Object.values(mapError).filter((reason) => reason !== 'KWDynamicModel');
      throw refusal(reasons ? reasons.join(',\n') : `${i18n.t('scanSaveFailed')}:mapError`);
    }
    this.dbSvc.syncDataWithTypes(['dres_style', 'dres_style_detail']).catch(() => {});
    DeviceEventEmitter.emit(EventTypes.PUCHASEINSUCCESS);
  }
}

/** The service has answered, so the bill is not taken for one that may be stored. */
const refusal = (message: string) => new KWError({ type: NetErrorType.BusinessError, message });

const isCharge = ({ specialFlag }: PreviewStyle) => String(specialFlag) === '1';

function chargeOf({ styleId, styleName, num, price, total }: PreviewStyle): ChargeItem {
  const [count, sum] = [numberOf(num) || 1, numberOf(total)];
  // The total may lack the sign of the quantity.
  const ofTotal = count < 0 ? -Math.abs(sum) : sum;
  const amount = numberOf(price) ? decimalMath.times(numberOf(price), count) : ofTotal;
  return {
    id: styleId,
    name: styleName,
    value: decimalMath.toText(Math.abs(amount)),
    negative: amount < 0 ? '1' : '0',
  };
}

/** Charges that no own kind was found for may all have the id 0. */
const isSameCharge = (line: PreviewStyle, { id, name }: ChargeItem) =>
  isIdSet(id) ? sameId(line.styleId, id) : !isIdSet(line.styleId) && line.styleName === name;

/** The charges as lines of the bill. One that was received keeps the fields that this client doesn't know. */
function savedCharges(charges: readonly ChargeItem[], received: readonly PreviewStyle[]) {
  const rest = [...received];
  return charges.map((charge) => {
    const at = rest.findIndex((line) => isSameCharge(line, charge));
    return { ...(at >= 0 && rest.splice(at, 1)[0]), ...chargeLine(charge) };
  });
}

function chargeLine({ id, name, value, negative }: ChargeItem) {
  const num = String(negative) === '1' ? -1 : 1;
  const total = numberUtil.toFixed(numberOf(value) * num, 2).toFixed(2);
  const figures = { num, price: value, total };
  return {
    ...figures,
    realprice: value,
    discount: '1',
    specialFlag: 1,
    styleId: id,
    styleName: name,
    mat_propdres_styleid: id,
    checked: true,
    colorSizeDetails: [{ ...figures, checked: true, color: '', size: '' }],
  };
}
