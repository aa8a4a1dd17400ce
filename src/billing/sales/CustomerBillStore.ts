import { container } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { logFailure } from '@client/base/log/logFailure';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { isRefusal } from '@client/base/request/KWError';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { isIdSet } from '@client/base/util/isIdSet';
import { sameId } from '@client/base/util/sameId';
import { type BillSaveResult, CHANGED_MEANWHILE, ServerBillType } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import type { Id } from '@client/contract/session';
import { action, makeObservable, observable, runInAction } from 'mobx';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { DBSvc } from '@/core/database/DBSvc';
import type { SkuPriceRow } from '@/core/database/dao/GoodsSkuPriceDao';
import { nextFrame } from '@/hooks/nextFrame';
import type { BillPartner, PartnerBill } from '../billRecord';
import { CoreBillFormStore } from '../CoreBillFormStore';
import type { DraftRecord } from '../draft/draftRecord';
import { hasPartnerHistory } from '../goods/billKinds';
import { ownPriceType } from '../goods/priceTypes';
import {
  type BillFormItem,
  BillFormItemType,
  BillFormSectionType,
  type BillItemFields,
  getFormItem,
  itemText,
  sameValue,
} from '../items/billFormItem';
import { balanceFields } from '../items/itemMakers';
import {
  type BillLine,
  getSKUKey,
  getSkuKey,
  isGivenAway,
  isOwedLine,
  isSpecialPriceSKU,
  type MatModel,
  waitsForLastPrice,
} from '../lines/billLine';
import { isPointsDiscount, toChargeItem } from '../lines/chargeLines';
import { withoutOwedLines } from '../lines/owedLines';
import { markSecondSales } from '../lines/secondSale';
import type { RefreshOptions } from '../money/BillPrices';
import {
  type BatchOptions,
  findMissingLastPriceSpus,
  loadFixedDiscountPriceBatch,
  refreshLastPrice,
} from '../money/lastPrices';
import { BalancePayItemKey } from '../money/payWays';
import {
  billWideDiscount,
  discountInForce,
  getPriceSidByPermission,
  listPrice,
  priceTypeInForce,
} from '../money/pricing';
import { round } from '../money/rounding';
import type { SaveExtra } from '../save/BillSaver';
import type { BillSuccessConfig } from '../save/BillSuccessConfig';
import { backfillDetIdsAfterEditSaved } from '../save/detailIds';
import { isPendingBill } from '../screen/billMenu';
import { BillAddress } from './BillAddress';
import { ReturnDeductions } from './ReturnDeductions';
import { type ShareData, shareDataOf } from './shareData';

/** The price that the line's goods have by its price type. */
function listPriceOf(line: BillLine, goods: MatModel | undefined, skuPrice?: SkuPriceRow): number {
  const type = String(line.stdpricetype || getPriceSidByPermission(undefined));
  return numberOf(goods && listPrice(goods, type, skuPrice));
}

/** The price of a line that was given away, although its price type has a price. */
const keptGift = (line: BillLine, goods: MatModel | undefined): Pick<BillLine, 'price'> | undefined =>
  isGivenAway({ ...line, originalPrice: listPriceOf(line, goods) }) ? { price: line.price } : undefined;

const netPrices = (lines: readonly BillLine[]) =>
  new Map(lines.map((line) => [getSkuKey(line), numberOf(line.realprice)]));

/**
 * The base of the forms that sell to a customer: choosing the customer, their prices, address and stored value.
 * A form adds its items, requests, menu and success page.
 */
export abstract class CustomerBillStore<Bill extends PartnerBill = PartnerBill> extends CoreBillFormStore<
  Bill,
  BillSaveResult
> {
  /** The code with which the customer allows a payment from stored value. */
  @observable verifycode = '';

  readonly api = container.resolve(SaleFlowApi);
  readonly address: BillAddress = new BillAddress(this);

  private readonly customerRequests = new LatestRequest();
  private readonly balanceRequests = new LatestRequest();
  /** Settles when the chosen customer's price type and discount are known. */
  private customerRead: Promise<void> = Promise.resolve();
  /** The bill discount as it was taken from a customer. */
  private filledDiscount?: string;
  /** The clerk as taken from a customer, and who was on the bill before. */
  private filledSeller?: { id: unknown; before: BillItemFields };
  /** What the stored version of an edited bill has added to its customer's balance. */
  private booked?: { customerId: string; amount: number; open: number };
  private returnDeductions?: ReturnDeductions;

  constructor(...collaborators: ConstructorParameters<typeof CoreBillFormStore>) {
    super(...collaborators);
    makeObservable(this);
  }

  /** Reads the bill again without counting a use. */
  protected abstract requestBillSilently(pk: string): Promise<Bill>;

  get canEditCust(): boolean {
    return this.hasRight(permissionMap.basicMessage.customer.edit);
  }
  get hasCustomer(): boolean {
    return isIdSet(this.customerItemValue);
  }
  /** The balance is shown under the customer's item. */
  protected get canSeeBalance(): boolean {
    return this.bizParamStore.hasCustomerBalance();
  }
  /** The customer's points are shown after the balance, where the company uses them. */
  protected get showsPoints(): boolean {
    return false;
  }
  get serverBillType(): ServerBillType {
    return this.pageState === 'saleOrder' ? ServerBillType.saleOrder : ServerBillType.sale;
  }
  /** The number and date of the loaded bill, and the shop or warehouse that delivers it. */
  get savedBill(): { billNo?: string; prodate?: string; invid?: string; invName?: string } {
    const { billno, prodate, invid, show_invid } = this.getModel();
    return { billNo: billno, prodate, invid, invName: show_invid };
  }
  get shareData(): ShareData | undefined {
    return this.formModel && shareDataOf(this.formModel, itemText(this.partnerItem));
  }

  // Life cycle

  setup() {
    super.setup();
    this.forgetCustomerRequests();
    this.verifycode = '';
    this.returnDeductions = undefined;
    this.filledDiscount = undefined;
    this.filledSeller = undefined;
    const isBooked = this.isEdit && !isPendingBill(this.getModel());
    this.booked = isBooked ? this.ownBooking : undefined;
    this.address.reset();
    this.refreshBalancePayItem();
  }

  protected toLine(serverLine: BillLine): BillLine {
    return { ...serverLine, loadLastPriceFlag: true };
  }

  protected afterLoad(bill: Bill) {
    this.recogniseDiscount();
    if (isIdSet(bill.pricetype)) this.updatePriceSid(bill.pricetype);
    this.refreshBalancePayItem();
    void this.loadCustomerInfo();
  }

  protected afterLinesSet() {
    this.getCustomerOrgPrice().catch(logFailure('getCustomerOrgPrice'));
    void this.checkBackExpire();
    if (this.bizParamStore.checkSecondFlag())
      this.loadSecondSaleData().catch(logFailure('loadSecondSaleData'));
  }

  protected takeContent(draft: DraftRecord) {
    const { value, paramValue } = this.staffItem ?? {};
    super.takeContent(draft);
    const id = this.staffItem?.paramValue;
    const isFilled = isIdSet(draft.customer?.sellerid) && sameId(draft.customer.sellerid, id);
    this.filledSeller = isFilled ? { id, before: { value, paramValue } } : undefined;
    this.recogniseDiscount();
    this.forgetCustomerRequests();
    this.address.reset();
    this.refreshBalancePayItem();
    // A draft may be older than the customer's record.
    void this.reloadCustomer();
  }

  protected afterSaved(_result: BillSaveResult) {
    void this.address.syncAfterSave();
    if (!this.isEdit) return;
    const pk = String(this.getModel().pk);
    void backfillDetIdsAfterEditSaved(this, pk, () => this.requestBillSilently(pk));
    this.noteBooking();
    void this.loadCustomerInfo();
  }

  private forgetCustomerRequests() {
    this.customerRequests.start();
    this.balanceRequests.start();
  }

  // The customer

  /**
   * Puts a customer on the bill, or removes the customer. The lines keep their prices until
   * `caculatePriceDiscountForCustomerChanged` is called. Never rejects.
   */
  @action async chooseCustomer(chosen: BillPartner | undefined): Promise<void> {
    const customer = isIdSet(chosen?.id) ? chosen : undefined;
    const isFirst = !this.hasCustomer;
    if (!isFirst) this.prices.noteFormerPartner();
    if (this.hasCustomer && !sameId(customer?.id, this.customerItemValue)) this.dropOwedGoods();
    const fields = {
      value: customer?.name ?? '',
      paramValue: customer?.id ?? '',
      ...balanceFields(undefined),
    };
    this.updateFormItemPropsForKey(this.partnerItem?.key, fields);
    // A list's balance may be stale, or another shop's.
    this.saveCustomerItem(customer && { ...customer, balance: undefined, score: undefined });
    this.dropCustomerPayments();
    this.customerRead = this.readCustomer(customer).catch(logFailure('readCustomer'));
    await Promise.all([
      this.customerRead,
      this.loadChosenCustomerInfo(),
      this.address.updateCustomerAddress(customer, isFirst),
    ]);
  }

  /**
   * When the customer's record has changed, a new bill takes its price type along with the discount, unless it has another
   * one. A stored bill keeps its own.
   */
  saveCustomerItem(customer: BillPartner | undefined) {
    const { customer: before, priceTypeSid } = this;
    super.saveCustomerItem(customer);
    if (this.isEdit || !customer || before?.pricetype === undefined || !sameId(before.id, customer.id))
      return;
    const [former, current] = [before, customer].map(({ pricetype }) => ownPriceType(pricetype));
    if (former !== current && priceTypeSid === getPriceSidByPermission(former)) this.updatePriceSid(current);
  }

  /** What is owed from earlier bills, and the credit for it, belong to their customer. */
  private dropOwedGoods() {
    if (!this.skus.some(isOwedLine)) return;
    this.spus = withoutOwedLines(this.spus);
    this.handleTotalSumToPayway();
    toast.show(i18n.t('owedGoodsTakenOff'), 2);
  }

  /** On a cheap phone the picker closes late if requests are sent in the same frame. */
  private async loadChosenCustomerInfo() {
    const isNewest = this.balanceRequests.start();
    await nextFrame();
    if (isNewest()) await this.loadCustomerInfo();
  }

  /** The code, the verified bills, the balance and the discount from points belong to the previous customer. */
  private dropCustomerPayments() {
    const charges = this.specialSKUs.filter((line) => !isPointsDiscount(line));
    const usedPoints = charges.length < this.specialSKUs.length;
    const verifiedBills = Boolean(this.vertifyData.finpay_verifybillids);
    this.verifycode = '';
    if (usedPoints) this.setSpecialGoods(charges.map(toChargeItem));
    if (verifiedBills) this.saveVertifyData(undefined);
    this.payment.payWithoutBalance();
    if (usedPoints || verifiedBills || this.isNewReturn) this.handleTotalSumToPayway();
    this.refreshBalancePayItem();
  }

  /**
   * Takes the customer's price type, discount and clerk from the local database, because the page that has named the
   * customer may have been open for long. What an update of the database brings is taken as well.
   */
  private async readCustomer(customer: BillPartner | undefined) {
    const isNewest = this.customerRequests.start();
    await this.takeTerms(customer, isNewest);
    const update = customer && container.resolve(DBSvc).pricesUpdate;
    if (!update) return;
    const { terms } = this;
    await update;
    await this.takeTerms(customer, isNewest, terms);
  }

  /** What a customer brings to the bill. */
  private get terms() {
    const { priceTypeSid, maindiscountValue, staffItem } = this;
    return { priceType: priceTypeSid, discount: maindiscountValue, clerk: staffItem?.paramValue };
  }

  /** What differs from `former` was entered in the meantime, and stays. */
  private async takeTerms(customer: BillPartner | undefined, isNewest: () => boolean, former = this.terms) {
    const record = customer && (await this.customerDao.getCustomerWithID(customer.id).catch(() => undefined));
    if (!isNewest()) return;
    const { priceType, discount: billDiscount, clerk } = this.terms;
    const { pricetype, discount, sellerid } = record ?? customer ?? {};
    runInAction(() => {
      if (this.customer) this.saveCustomerItem({ ...this.customer, pricetype, discount, sellerid });
      if (priceType === former.priceType) this.updatePriceSid(ownPriceType(pricetype));
      if (!this.spus.length && billDiscount === former.discount) this.fillBillDiscount();
    });
    if (customer && clerk === former.clerk) await this.takeSeller(sellerid);
  }

  /** A clerk that came from the previous customer leaves with them; one that was chosen or saved stays. */
  private async takeSeller(sellerId: Id | undefined) {
    const { staffItem, filledSeller } = this;
    if (!this.bizParamStore.isScSellerMode() || !staffItem || staffItem.disabled) return;
    const { value, paramValue } = staffItem;
    const isFilled = filledSeller !== undefined && filledSeller.id === paramValue;
    const before = isFilled ? filledSeller.before : { value, paramValue };
    const seller = isIdSet(sellerId) ? await this.staffDao.getStaffWithID(sellerId) : undefined;
    if (!seller || Number(seller.delflag)) {
      this.updateFormItemPropsForKey(staffItem.key, before);
      this.filledSeller = undefined;
      return;
    }
    this.updateFormItemPropsForKey(staffItem.key, { value: seller.name, paramValue: seller.id });
    this.filledSeller = { id: this.staffItem?.paramValue, before };
  }

  protected keepPartner(lastBill: DraftRecord) {
    super.keepPartner(lastBill);
    this.updatePriceSid(ownPriceType(this.customer?.pricetype));
    this.fillBillDiscount();
    this.takeSeller(this.customer?.sellerid).catch(logFailure('takeSeller'));
  }

  /** Reads the local record again after it was edited elsewhere. The lines keep their prices. Never rejects. */
  async readCustomerRecord(): Promise<void> {
    const id = this.customerItemValue;
    const record =
      this.hasCustomer &&
      (await this.customerDao.getCustomerWithID(id).catch(logFailure('readCustomerRecord')));
    if (!record || id !== this.customerItemValue) return;
    const { name, pricetype, discount } = record;
    this.saveCustomerItem({ ...this.customer, id, name, pricetype, discount });
    this.updateFormItemPropsForKey(this.partnerItem?.key, { value: name });
  }

  /** Also loads the balance and the points again. Never rejects. */
  async reloadCustomer(): Promise<void> {
    const id = this.customerItemValue;
    await this.readCustomerRecord();
    if (id === this.customerItemValue) await this.loadCustomerInfo();
  }

  /** Loads the customer's balance and points. A failure leaves them unknown. */
  async loadCustomerInfo(): Promise<void> {
    const isNewest = this.balanceRequests.start();
    if (!this.hasCustomer) return;
    const info = await this.api
      .fetchCustomerBalanceAndScore({ dwid: this.customerItemValue, shopid: this.usertStore.user?.invid })
      .catch(logFailure('loadCustomerInfo'));
    if (!info || !isNewest()) return;
    runInAction(() => {
      const { balance, score } = info;
      if (this.customer) this.saveCustomerItem({ ...this.customer, balance, score });
      const shown = balanceFields(this.canSeeBalance ? balance : undefined);
      const hasPoints = this.showsPoints && this.bizParamStore.isOn('usescore');
      const points = hasPoints && i18n.t('labelValue', { label: i18n.t('score'), value: score || 0 });
      const subTitle = [shown.subTitle, points].filter(Boolean).join(' ');
      this.updateFormItemPropsForKey(this.partnerItem?.key, { ...shown, subTitle });
      this.payment.followBalance();
      this.refreshBalancePayItem();
    });
  }

  /** The response has a `pendingid` when the customer has a pending bill. Only asked while the form has no lines. */
  async loadCustomrerPending(): Promise<{ pendingid?: string } | undefined> {
    if (!this.bizParamStore.showPendingTip() || this.spus.length || !this.hasCustomer) return undefined;
    return this.api.getCustomerBalance({
      dwid: this.customerItemValue,
      invid: this.usertStore.user?.invid,
      billtype: this.serverBillType === ServerBillType.saleOrder ? 2 : 0,
    });
  }

  /** A code that the service has refused is asked for again. Other refusals leave it as it is. */
  async save(extra?: SaveExtra): Promise<BillSuccessConfig> {
    try {
      return await super.save(extra);
    } catch (error) {
      const { enableSkip, msgId } = (isRefusal(error) && error.extErrorInfo) || {};
      if (isRefusal(error) && Number(enableSkip) !== 1 && msgId !== CHANGED_MEANWHILE) this.setVerifycode('');
      throw error;
    }
  }

  /** Puts a staff member on the bill; without an id, the user. */
  async getStaffItem(staffId: Id | undefined): Promise<void> {
    const staff = isIdSet(staffId) ? await this.staffDao.getStaffWithID(staffId) : this.usertStore.user;
    if (staff?.id)
      this.updateFormItemPropsForKey(this.staffItem?.key, { value: staff.name, paramValue: staff.id });
  }

  saveAddrByItem(item: BillFormItem): Promise<void> {
    return this.address.saveAddrByItem(item);
  }

  /** Without a customer the marks are cleared. */
  async loadSecondSaleData(): Promise<void> {
    await markSecondSales(this, { pk: this.formModel?.pk, billno: this.savedBill.billNo });
  }

  // Prices

  /**
   * `refresh` gives the lines the new customer's prices and discount; their marks follow either way. What was given away
   * stays free, and discounts that were agreed before the first customer was chosen stay, too. Resolves with whether a price
   * has changed, unless another customer was chosen meanwhile.
   */
  async caculatePriceDiscountForCustomerChanged(refresh: boolean): Promise<boolean> {
    const { customerRead } = this;
    await customerRead;
    this.afterLinesSet();
    if (!refresh) return false;
    const before = netPrices(this.skus);
    const isAgreed = this.prices.startPartnerPrices();
    this.fillBillDiscount();
    await this.refreshCustomerPrices({
      fieldsOf: (line, goods) => {
        const gift = keptGift(line, goods);
        if (gift || isAgreed(line, goods)) return { ...gift, loadLastPriceFlag: true };
        return { discount: discountInForce(goods, this.pricing) || (goods ? 1 : line.discount) };
      },
    });
    const isChanged = ([key, price]: [string, number]) => before.has(key) && before.get(key) !== price;
    return customerRead === this.customerRead && [...netPrices(this.skus)].some(isChanged);
  }

  /** Lendings take list prices only. */
  private get takesCustomerPrices(): boolean {
    return this.hasCustomer && hasPartnerHistory(this.billType);
  }

  /**
   * List prices, by default with the discount of the bill or the customer, then the customer's last or fixed prices. A
   * failed request shows in `needRefreshLastPrice`.
   */
  async refreshCustomerPrices(options: RefreshOptions = {}): Promise<void> {
    const { bizParamStore: params } = this;
    const isAsked = this.takesCustomerPrices && (params.isFixDiscount() || params.getUseLastSalePrice());
    const { fieldsOf = this.withBillDiscount, ...others } = options;
    await this.refreshGoodsPrice({
      refillPay: true,
      ...others,
      fieldsOf: (line, goods) => ({
        loadLastPriceFlag: isAsked && !isSpecialPriceSKU(line) ? false : undefined,
        ...fieldsOf(line, goods),
      }),
    });
    if (isAsked) await this.refreshLastPrice();
  }

  private readonly withBillDiscount = ({ discount }: BillLine) => ({
    discount: billWideDiscount(this.pricing) || discount,
  });

  protected async priceAddedGoods(): Promise<void> {
    if (!this.skus.some(waitsForLastPrice)) return;
    await this.refreshGoodsPrice({
      isChosen: waitsForLastPrice,
      fieldsOf: ({ discount }, goods) => ({ discount: discountInForce(goods, this.pricing) || discount }),
    }).catch(logFailure('priceAddedGoods'));
    const { bizParamStore: params } = this;
    if (this.takesCustomerPrices && (params.isFixDiscount() || params.getUseLastSalePrice()))
      await this.refreshLastPrice();
    else
      this.updateLines((line) =>
        waitsForLastPrice(line) ? { ...line, loadLastPriceFlag: undefined } : line,
      );
  }

  protected loadFixedPrices(groups = this.spus, options?: BatchOptions): Promise<void> {
    const styleIds = groups.map((group) => group.mat_propdres_styleid);
    return loadFixedDiscountPriceBatch(this, styleIds, options);
  }

  /** A bill that is opened again does not say where its discount came from. If it is the customer's, it leaves with them. */
  private recogniseDiscount() {
    const isOwn = numberOf(this.customer?.discount) === numberOf(this.maindiscountValue);
    this.filledDiscount = isOwn ? this.maindiscountValue : undefined;
  }

  /** A discount that came from the previous customer leaves with them; one that the user typed stays. */
  private fillBillDiscount() {
    if (!this.bizParamStore.isBillDiscount() || !this.usertStore.isProProductMode) return;
    const own = numberOf(this.customer?.discount);
    if (!own && this.filledDiscount !== this.maindiscountValue) return;
    this.filledDiscount = String(own || 1);
    this.updateFormItemPropsForKey('maindiscount', sameValue(this.filledDiscount));
  }

  /** Gives the lines the customer's discount. They keep their prices. Fixed prices include it already. */
  @action takeCustomerDiscount() {
    this.fillBillDiscount();
    if (!this.bizParamStore.isFixDiscount()) this.prices.applyDiscount({ refillPay: true });
  }

  /** Gives each style the price of the bill's price type as `originalPrice`. */
  async getCustomerOrgPrice(): Promise<void> {
    await this.loadMatsFormDB();
    const type = priceTypeInForce(this.pricing);
    this.updateGroups((group) =>
      group.matModel ? { ...group, originalPrice: listPrice(group.matModel, type) } : group,
    );
  }

  /** The chosen price type wins over last prices, but fixed prices depend on it. */
  async handelPriceTypeChg(index: number): Promise<void> {
    const sid = this.priceTypeItemOptions[index]?.sid;
    kwlog(`handelPriceTypeChg:${index} sid=${sid}`);
    if (!sid || sameId(sid, priceTypeInForce(this.pricing))) return;
    this.updatePriceSid(sid);
    const isFixed = this.takesCustomerPrices && this.bizParamStore.isFixDiscount();
    // A discount off another price, such as that of the last sale, leaves with it.
    const isListed = (line: BillLine, goods: MatModel | undefined) =>
      round(listPriceOf(line, goods, this.matSkuPriceMap.get(getSKUKey(line))), this.priceRound) ===
      numberOf(line.price);
    const fieldsOf: RefreshOptions['fieldsOf'] = (line, goods) => {
      const gift = keptGift(line, goods);
      if (gift) return { ...gift, loadLastPriceFlag: true };
      // Until the fixed prices arrive, which include the customer's discount.
      if (isFixed) return { ...this.withBillDiscount(line), loadLastPriceFlag: false };
      return isListed(line, goods) ? {} : this.withBillDiscount(line);
    };
    await Promise.all([this.refreshGoodsPrice({ refillPay: true, fieldsOf }), this.getCustomerOrgPrice()]);
    if (isFixed) await this.loadFixedPrices(this.spus, { onlyMissing: true });
  }

  needRefreshLastPrice(): boolean {
    return findMissingLastPriceSpus(this.spus).length > 0;
  }

  refreshLastPrice(): Promise<void> {
    return refreshLastPrice(this);
  }

  // Stored value

  protected get usesStoredValue(): boolean {
    return (
      this.serverBillType === ServerBillType.sale &&
      this.bizParamStore.isOn('sales_enable_stored_value') &&
      this.hasCustomer
    );
  }

  /** What the customer's balance can pay of this bill. Undefined while it is unknown. */
  get storedValueLeft(): number | undefined {
    if (!this.usesStoredValue) return 0;
    const balance = this.customer?.balance;
    if (balance === undefined) return undefined;
    return Math.max(0, decimalMath.minus(balance, this.ownBooked?.amount, this.finpayVerifySum));
  }

  /** What the customer's balance has paid of a saved bill. Nothing while it is unknown, so that the pay ways can take it. */
  get storedValuePaid(): number {
    return this.storedValueLeft === undefined ? 0 : this.coveredByBalance(this.ownBooked?.open ?? 0);
  }

  /** What the pay ways leave open, as far as the customer's balance covers it. All of it while the balance is unknown. */
  get unpaySum(): number {
    return this.coveredByBalance(-this.finpayBalance);
  }

  /** The same, but what is open is a debt while the balance is unknown. */
  get paidByBalance(): number {
    return this.storedValueLeft === undefined ? 0 : this.unpaySum;
  }

  private coveredByBalance(open: number): number {
    return Math.max(0, Math.min(open, this.storedValueLeft ?? open));
  }

  private get ownBooked() {
    return this.booked?.customerId === this.customerItemValue ? this.booked : undefined;
  }

  private get ownBooking() {
    const { customerItemValue: customerId, finpayBalance, finpayVerifySum } = this;
    return { customerId, amount: decimalMath.minus(finpayBalance, finpayVerifySum), open: -finpayBalance };
  }

  /** Adds what the save has booked to the known balance, so that both agree until the balance is loaded again. */
  private noteBooking() {
    const { customer, ownBooked, ownBooking } = this;
    if (customer?.balance !== undefined) {
      const change = decimalMath.minus(ownBooking.amount, ownBooked?.amount);
      this.saveCustomerItem({ ...customer, balance: decimalMath.plus(customer.balance, change) });
    }
    this.booked = ownBooking;
  }

  get asksForVerifycode(): boolean {
    return this.hasCustomer && this.bizParamStore.isOn('sales_pay_stored_value_need_verify');
  }

  checkNeedVerifycode(): boolean {
    return this.asksForVerifycode && !this.verifycode && this.unpaySum > 0;
  }

  @action setVerifycode(code: string) {
    this.verifycode = code;
  }

  getBalancePayItem(): BillFormItem {
    return getFormItem({
      key: BalancePayItemKey,
      type: BillFormItemType.choose,
      groupName: BillFormSectionType.payway,
      title: i18n.t('storedValue'),
      placeholder: i18n.t('setAgencyMoney'),
      disabled: true,
      arrowHidden: true,
      hidden: true,
    });
  }

  /** Absent without a customer or without stored value. */
  get balancePayItem(): BillFormItem | undefined {
    return this.items.get(BalancePayItemKey);
  }

  @action refreshBalancePayItem() {
    if (!this.usesStoredValue) return void this.fromItemsMap.delete(BalancePayItemKey);
    if (!this.balancePayItem) this.fromItemsMap.set(BalancePayItemKey, this.getBalancePayItem());
    this.updateFormItemPropsForKey(BalancePayItemKey, sameValue(this.unpaySum || '0'));
  }

  /** Call it once a copied return has its lines. */
  shareDeductions() {
    this.returnDeductions = new ReturnDeductions(this);
  }

  handleTotalSumToPayway() {
    this.returnDeductions?.follow();
    super.handleTotalSumToPayway();
    this.refreshBalancePayItem();
  }

  saveVertifyData(...change: Parameters<CoreBillFormStore['saveVertifyData']>) {
    super.saveVertifyData(...change);
    this.refreshBalancePayItem();
  }
}
