import { container, injectable } from '@client/base/container/storeContainer';
import type { BusEvents } from '@client/base/events/eventMaps';
import { i18n } from '@client/base/i18n/i18n';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { isIdSet } from '@client/base/util/isIdSet';
import { isSameValue } from '@client/base/util/ownChanges';
import { sameId } from '@client/base/util/sameId';
import type { BillSaveResult } from '@client/contract/bills';
import { LabelTypeEnum } from '@client/contract/colorTags';
import { PrintType } from '@client/contract/printTypes';
import type { SaleBillRecord } from '@client/contract/saleBills';
import type { Id } from '@client/contract/session';
import { AppMode } from '@client/contract/values';
import { action, computed, makeObservable, observable } from 'mobx';
import { salesProfile } from '@/billing/billProfiles';
import type { BottomButton, MenuEntry } from '@/billing/CoreBillFormStore';
import type { DraftRecord } from '@/billing/draft/draftRecord';
import { addFromPictureSearch, type QuickOrderGoods } from '@/billing/goods/addFromPictureSearch';
import { itemText, sameValue } from '@/billing/items/billFormItem';
import {
  type Amount,
  type BillLine,
  isOwedLine,
  isPriceEmptyOrZero,
  isSpecialPriceSKU,
} from '@/billing/lines/billLine';
import { findGroup } from '@/billing/lines/groups';
import { inBaseUnit } from '@/billing/lines/units';
import { bottomSums, type SumGroups } from '@/billing/money/bottomSums';
import { PayKey } from '@/billing/money/payWays';
import { billWideDiscount } from '@/billing/money/pricing';
import { CustomerBillStore } from '@/billing/sales/CustomerBillStore';
import { withTags } from '@/billing/sales/salesItems';
import type { SaveExtra } from '@/billing/save/BillSaver';
import type { BillSuccessConfig } from '@/billing/save/BillSuccessConfig';
import { billBody } from '@/billing/save/billBody';
import { successConfig } from '@/billing/save/successConfig';
import { menuButtons } from '@/billing/screen/billMenu';
import { AppStore } from '@/core/app/AppStore';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import { DocSvc } from '@/core/documents/DocSvc';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { ScanDataSvc } from '@/core/scan/ScanDataSvc';
import { BillCenterItemType } from '@/pages/bill-center/BillCenterItemType';
import { isWaybillOf } from '@/pages/logistics/isWaybillOf';
import { isAutoRemark, withReturnSummary } from './autoRemark';
import { fillReturnLocations, withoutLocation } from './returnLocations';
import { saleBillItems } from './saleBillItems';
import { saleBillMenu } from './saleBillMenu';

/** Money that a logistics company collects on delivery. */
export interface AgencyPayData {
  finpay_agency: Amount;
  logis_dwid?: Id;
  show_logis_dwid?: string;
  logis_billno?: string;
}

interface SaleDraft extends DraftRecord {
  agencyPayData?: AgencyPayData;
}

/** `srcType` of a customer return that goes back into stock. */
const RESTOCKED_RETURN = '61';

/** The item with the number of the bill's waybill. */
const WAYBILL_KEY = 'logistics';

/** The function notes that a user may put on a line. */
const CHANGE_NOTES = ['32', '64'];

function agencyPayOf(bill: SaleBillRecord | undefined) {
  if (!bill || !numberOf(bill.finpay_agency)) return undefined;
  const { finpay_agency = '', logis_dwid, show_logis_dwid } = bill;
  return { finpay_agency, logis_dwid, show_logis_dwid };
}

@injectable()
export class SaleBillFormStore extends CustomerBillStore<SaleBillRecord> {
  /** Who collects the money. The waybill's number is on the bill's own item, whichever page it is entered on. */
  @observable.ref private agency?: Omit<AgencyPayData, 'logis_billno'>;
  /** The loaded bill has a logistics order. */
  @observable hasSetlogistics = false;

  constructor(dao: ColorSizeDao, params: BizParamsStore, app: AppStore, scan: ScanDataSvc) {
    super(dao, params, app, scan);
    makeObservable(this);
    this.isChgRestNum = params.getUseSaleSeparate();
    this.configure({
      ...salesProfile,
      title: i18n.t('_billing.saleBill'),
    });
  }

  get agencyPayData(): AgencyPayData | undefined {
    return this.agency && { ...this.agency, logis_billno: this.waybillNo };
  }

  get waybillNo(): string {
    return itemText(this.items.get(WAYBILL_KEY));
  }

  // Loading

  setup() {
    const bill = this.formModel;
    this.isReturnRestocked =
      bill?.srcType === RESTOCKED_RETURN && this.appStore.currentMode === AppMode.WMS_PRO;
    this.hasSetlogistics = Boolean(bill?.logis_billno) && !numberOf(bill?.finpay_agency);
    this.agency = agencyPayOf(bill);
    super.setup();
  }

  protected buildItems(bill?: SaleBillRecord) {
    return saleBillItems(bill, this.accountBanksSvc, this);
  }

  protected async requestBill(pk: string) {
    const bill = await this.api.fetchSalesBillForm({ doc_sign: 1, jsonparam: { pk } });
    return withTags(bill, LabelTypeEnum.saleInOweMode);
  }

  protected requestBillSilently(pk: string) {
    return this.api.fetchSalesBillFormSilently({ doc_sign: 1, jsonparam: { pk } });
  }

  protected toLine(serverLine: BillLine): BillLine {
    return { ...super.toLine(serverLine), wmsLocatAutoLoaded: true };
  }

  protected afterLinesSet() {
    super.afterLinesSet();
    if (this.isReturnRestocked) void this.loadAllSkusLocation();
  }

  buildDraft(): SaleDraft {
    return { ...super.buildDraft(), agencyPayData: this.agencyPayData };
  }

  protected takeContent(draft: SaleDraft) {
    super.takeContent(draft);
    this.takeAgency(draft.agencyPayData);
  }

  @action private takeAgency(data: AgencyPayData | undefined) {
    if (!data) {
      this.agency = undefined;
      return;
    }
    const { logis_billno = '', ...agency } = data;
    this.agency = agency;
    this.updateFormItemPropsForKey(WAYBILL_KEY, sameValue(logis_billno));
  }

  /** The logistics company is on no form item. */
  getFormHash(): string {
    const company = this.isAgencyPay ? numberOf(this.agency?.logis_dwid) : 0;
    return `${company}_${super.getFormHash()}`;
  }

  /** Another logistics company stays the user's, although the payment is that of the stored bill. */
  async saveOver(version: string, settledByOthers: string): Promise<void> {
    const { agency, formModel } = this;
    await super.saveOver(version, settledByOthers);
    if (agency && !isSameValue(agency, agencyPayOf(formModel))) this.agency = agency;
  }

  // Menu and bottom bar

  get navRightItems(): MenuEntry[] {
    return saleBillMenu(this);
  }

  /** The sums of the lines that deliver owed goods; nothing without such lines. */
  @computed.struct get totalEditOwe(): { num: number; sum: number } | undefined {
    const owed = this.skus.filter(isOwedLine).map(inBaseUnit);
    if (!owed.length) return undefined;
    return {
      num: decimalMath.plus(0, ...owed.map(({ num }) => numberOf(num))),
      sum: decimalMath.plus(
        0,
        ...owed.map(({ num, price }) => decimalMath.times(numberOf(num), numberOf(price))),
      ),
    };
  }

  get bottomSumItems(): SumGroups {
    return bottomSums(this, {
      showMoney: this.bizParamStore.isShowMoney(),
      byGroup: this.useByGroup,
      returnsBelow: this.totalEditOwe?.num,
    });
  }

  get bottomBtnItems(): BottomButton[] {
    return [...menuButtons(this), ...super.bottomBtnItems];
  }

  // Lines

  caculateGoodsPrice(
    refillPay = false,
    forceBillDiscount = false,
    onlyUnpriced = false,
    keepDiscounts = false,
  ) {
    const discount = keepDiscounts ? 0 : billWideDiscount(this.pricing, forceBillDiscount);
    this.prices.reprice(
      (line, group) =>
        onlyUnpriced && !isPriceEmptyOrZero(group.price)
          ? undefined
          : { discount: discount || line.discount },
      { refillPay },
    );
  }

  /** Without a customer the marks stay as they are. */
  async loadSecondSaleData(): Promise<void> {
    if (this.hasCustomer && !this.usertStore.isPDA) await super.loadSecondSaleData();
  }

  loadAllSkusLocation(): Promise<void> {
    return fillReturnLocations(this);
  }

  /** For a change of the shop: the locations were another warehouse's. */
  clearSkusLocation() {
    if (this.isReturnRestocked) this.updateLines(withoutLocation);
  }

  async setShopInfo(id: Id, name: string): Promise<void> {
    await super.setShopInfo(id, name);
    this.clearSkusLocation();
  }

  batchAddGoodsFromSearchGoodsByPic(goods: readonly QuickOrderGoods[], merge = false): Promise<void> {
    // Intended: unlike on a purchase, a merge only raises the lines that the bill has.
    return addFromPictureSearch(this, goods, { merge, skipsNewSkus: true });
  }

  /** Shows a style's new pictures on its lines. */
  async refreshSpuImages(styleId: Id, fileIds: string | undefined): Promise<void> {
    if (!fileIds || !findGroup(this.spus, styleId)) return;
    const [first] = await container.resolve(DocSvc).batchGetThumbImageUrls(fileIds);
    const fields = { mat_propdres_style_fileid: fileIds, mat_propdres_style_fileidSigned: first?.url };
    this.updateGroups((group) =>
      sameId(group.mat_propdres_styleid, styleId)
        ? { ...group, ...fields, details: group.details.map((line) => ({ ...line, ...fields })) }
        : group,
    );
  }

  /** The notes that the line can take. Its own note is offered for removal, with an empty key. */
  getChangeOptionItems({ capability }: BillLine): { key: string; title: string }[] {
    return (this.usertStore.basicDictModel.dict_function_note ?? [])
      .filter(({ sid }) => CHANGE_NOTES.includes(String(sid)))
      .map(({ sid, name }) =>
        sameId(sid, capability)
          ? { key: '', title: `${i18n.t('cancel')} ${name}` }
          : { key: String(sid), title: name },
      );
  }

  // Agency collection and logistics

  /** The logistics company collects this amount, in place of all that nobody has typed. */
  @action setAgencyPayData(data: AgencyPayData) {
    this.takeAgency(data);
    this.payment.collect({ value: this.agencyText, paramValue: data.finpay_agency });
    this.refreshBalancePayItem();
  }

  /** What the pay item says: who collects how much, with which waybill. */
  private get agencyText(): Amount {
    const { finpay_agency: amount = '', show_logis_dwid: company } = this.agency ?? {};
    const facts = [
      company && `${i18n.t('codLogisticsCompany')}:${company}\n`,
      this.waybillNo && `${i18n.t('saleWaybillNo')}:${this.waybillNo}\n`,
    ].join('');
    return facts ? `${facts}${i18n.t('money')}:${amount}` : amount;
  }

  /** What to propose: the amount of the pay item, which may have followed the total, or what is open. 0 for none. */
  get amountToCollect(): number {
    return numberOf(this.items.get(PayKey.agency)?.paramValue) || this.payment.openToCollect;
  }

  private get isAgencyPay(): boolean {
    return numberOf(this.items.get(PayKey.agency)?.paramValue) !== 0;
  }

  /** Takes the outcome of a logistics order, which the server has stored already. */
  @action setBizOrderId(result: BusEvents['LogisticsBillingSuccessed']) {
    if (!isWaybillOf(result, [this.id])) return;
    const { isCancel, logisticsBillCode, providerId } = result;
    const wasUnchanged = this.getFormHash() === this.formHash;
    const namesWaybill = this.items.get(PayKey.agency)?.value === this.agencyText;
    this.hasSetlogistics = !isCancel;
    if (isCancel) {
      // The item stays, so that the parcel can be booked again.
      this.updateFormItemPropsForKey(WAYBILL_KEY, sameValue(''));
      this.updateFormModelProps({ logis_dwid: undefined });
    } else {
      if (logisticsBillCode)
        this.updateFormItemPropsForKey(WAYBILL_KEY, { ...sameValue(logisticsBillCode), hidden: false });
      if (isIdSet(providerId)) this.updateFormModelProps({ logis_dwid: String(providerId) });
    }
    if (namesWaybill) this.updateFormItemPropsForKey(PayKey.agency, { value: this.agencyText });
    if (wasUnchanged) this.formHash = this.getFormHash();
  }

  /**
   * Toggles the mark that the bill's stock is allocated. `isMarked` is what the user saw, which may be older than the loaded
   * bill. The response may carry an `error`.
   */
  async setInvdisflag(isMarked = this.getModel().invdisflag === '1') {
    if (this.getModel().mainextend_shipFlag === '1') throw new Error(i18n.t('allocationFixedAfterShipping'));
    return (isMarked ? this.api.cancelInvdisflag : this.api.setInvdisflag)({ pk: this.id });
  }

  // Saving

  /** In a warehouse the prices are settled when the bill is submitted. */
  get notFetchPriceWhenScan(): boolean {
    return this.appStore.isWms;
  }

  async updatePriceBeforeSubmit(): Promise<void> {
    if (this.isPosted || !this.notFetchPriceWhenScan) return;
    if (this.hasCustomer) await this.priceNewLines();
    if (this.bizParamStore.isWarehouseAssistSalesBackPriceZero()) {
      const free = { price: 0, realprice: 0, originalPrice: 0, total: 0 };
      this.updateLines((line) => (numberOf(line.num) < 0 ? { ...line, ...free } : line));
    }
    this.autoSetRemark();
  }

  /** The lines of a held bill had their prices settled when it was held. */
  private async priceNewLines() {
    const isNew = (line: BillLine) => !isIdSet(line.pk) && !isSpecialPriceSKU(line);
    this.updateLines((line) => (isNew(line) ? { ...line, loadLastPriceFlag: false } : line));
    const styles = this.spus.filter(({ details }) => details.some(isNew));
    await this.loadFixedPrices(styles, { onlyMissing: true });
  }

  get needAutoRemark(): boolean {
    return this.usertStore.isProProductMode && isAutoRemark(itemText(this.items.get('remark')));
  }

  autoSetRemark() {
    if (!this.needAutoRemark) return;
    const remark = itemText(this.items.get('remark'));
    kwlog(`remark-------${remark}`);
    this.updateFormItemPropsForKey('remark', sameValue(withReturnSummary(remark, this)));
  }

  protected sendBill(extra: SaveExtra) {
    const { logistics, ...body } = billBody(this);
    const agency = this.isAgencyPay ? this.agency : undefined;
    return this.api.saveSalesBillForm({
      jsonparam: {
        ...body,
        shopid: [this.storedBill?.shopid, this.usertStore.user?.invid].find(isIdSet),
        pricetype: this.priceTypeSid,
        finpay_verifycode: this.verifycode,
        srcType: this.storedBill?.srcType,
        logis_dwid: agency ? agency.logis_dwid : this.storedBill?.logis_dwid,
        logis_billno: agency ? this.waybillNo : logistics,
        ...extra,
      },
    });
  }

  getSuccessConfig(result: BillSaveResult): BillSuccessConfig {
    const { t } = i18n;
    return {
      ...successConfig(this, result, {
        title: t('billSaved'),
        amountTitles: [t('receivableSum'), t('_statistics.realReceiveSum')],
        partner: { title: t('customer'), key: 'customer' },
        takeLabel: t('sale'),
        printType: PrintType.Sale,
        billAgain: 'SaleBillForm',
      }),
      listScreen: 'BillCenter',
      payload: { listScreen: { type: BillCenterItemType.sale } },
      addr: this.address.newCustAddr,
      customerName: this.customer?.name ?? '',
      deliverId: this.staffItem?.paramValue,
      isAgencyPay: this.isAgencyPay,
    };
  }
}
