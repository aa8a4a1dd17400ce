/*
 * Holds the state and the requests of a form that turns an order into a new sales bill.
 * requestBill fetches the order's data for adding, and toLine fixes the ordered quantity of a line
 * in originNum, against which isOverOrder later measures what is delivered. Quantities come from
 * manual entries through quantityOfEntry, from scanned codes through handleAddGoodsByCode, or from
 * RFID reads through checkMatsByRFIDScan. At the end sendBill posts the lines, and
 * getSuccessConfig presents the result as a sale. The isWms flag of the app store decides about
 * locations, offsetting and empty lines.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import type { BillSaveResult } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import { PrintType } from '@client/contract/printTypes';
import type { SaleByOrderRecord } from '@client/contract/saleBills';
import { LocationModel } from '@client/contract/warehouse';
import { toError } from '@client/platform/crash-report/toError';
import { action, makeObservable, observable, override } from 'mobx';
import { BillType } from '@/billing/BillType';
import { salesProfile } from '@/billing/billProfiles';
import type { BottomButton, MenuEntry } from '@/billing/CoreBillFormStore';
import { countReads, ORDERED, type ReadLine } from '@/billing/counting/countedLines';
import {
  chargesItem,
  customerItem,
  dateItem,
  discountItem,
  filesItem,
  remarkItem,
  staffItem,
} from '@/billing/items/itemMakers';
import { saleByOrderKind } from '@/billing/kinds/saleByOrder';
import type { Amount, BillLine } from '@/billing/lines/billLine';
import { inBaseUnit } from '@/billing/lines/units';
import { moneyItem, type SumGroups, sumItem, verifiedSum } from '@/billing/money/bottomSums';
import { lineAmount } from '@/billing/money/lineAmount';
import { billWideDiscount } from '@/billing/money/pricing';
import { cutDown } from '@/billing/money/rounding';
import { CustomerBillStore } from '@/billing/sales/CustomerBillStore';
import { addressItem, salesPayItems } from '@/billing/sales/salesItems';
import type { SaveExtra } from '@/billing/save/BillSaver';
import type { BillSuccessConfig } from '@/billing/save/BillSuccessConfig';
import { billBody } from '@/billing/save/billBody';
import { successConfig } from '@/billing/save/successConfig';
import { scanFeedback } from '@/billing/scan/scanFeedback';
import type { LeaveState } from '@/billing/screen/useLeaveGuard';
import { AppStore } from '@/core/app/AppStore';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { ScanDataSvc } from '@/core/scan/ScanDataSvc';

/**
 * Kept as strings because toLine looks the mode up with includes, which compares strictly and
 * would miss a number against a text.
 */
const LOCATIONS_PER_LINE = [LocationModel.color, LocationModel.sku].map(String);

/**
 * The sign is dropped so that a line ordered as -5 has a limit of 5, just like a line ordered as
 * 5.
 */
const orderedNum = (line: BillLine) => Math.abs(numberOf(line.originNum));

/** A new sales bill that delivers an order. `id` and the model's `pk` are the order's. */
@injectable()
export class SaleBillByOrderFormStore extends CustomerBillStore<SaleByOrderRecord> {
  /** An RFID read has been applied to the lines. */
  @observable hasScan = false;

  constructor(dao: ColorSizeDao, params: BizParamsStore, app: AppStore, scan: ScanDataSvc) {
    super(dao, params, app, scan);
    // Has to run in this class as well, after super, or the MobX decorators declared here would
    // have no effect.
    makeObservable(this);
    // The profile is spread first, so the keys named after it win over the defaults that it
    // brings.
    this.configure({
      ...salesProfile,
      // Intended: this sales bill is priced and paid like the order that it delivers.
      billType: BillType.SaleOrder,
      pageState: 'saleByOrder',
      title: i18n.t('_billing.saleByOrderBill'),
      chargesKey: 'flag',
      keepsInput: true,
      emitChanged: saleByOrderKind.event.emit,
    });
  }

  get isEdit(): boolean {
    return false;
  }

  /** Nothing is filled in. What the user has entered follows the total as on other new bills. */
  get keepsPayments(): boolean {
    return this.payment.note.isUntouched;
  }

  /** A new bill is rounded by the account's settings, although its lines come from the server. */
  updateServerRound() {}

  /** The form shares its bill kind with the order form, but not that form's draft or layout. */
  get realtimeCacheKey(): string {
    return `byOrder-${super.realtimeCacheKey}`;
  }
  /**
   * The empty body makes a change of the size layout do nothing here. MobX needs `override`
   * instead of `action` because the base class has annotated the method already.
   */
  @override setSizeHeader() {}

  getAutoBackEnable(): LeaveState {
    // Before the model is loaded there is nothing to lose, so leaving is free. Afterwards the
    // current hash must equal the remembered one, and a single differing value makes the guard
    // ask.
    const canBack = !this.formModel || this.getFormHash() === this.formHash;
    return { canBack, title: i18n.t('leaveUnsavedBill'), isCreate: false };
  }

  // Loading

  protected buildItems(bill?: SaleByOrderRecord) {
    // The customer is fixed by the order and cannot be picked. The key 'flag' of the charges must
    // stay equal to chargesKey in the constructor and to the picker of that name in
    // useSaleByOrderForm.
    return [
      customerItem(bill, { disabled: true, arrowHidden: true }),
      staffItem(bill),
      discountItem(bill),
      chargesItem({ key: 'flag', hidden: !this.bizParamStore.isShowMoney() }),
      ...salesPayItems(bill, this.accountBanksSvc),
      dateItem(bill),
      addressItem(bill),
      remarkItem(bill),
      filesItem(bill),
    ];
  }

  /**
   * Takes the id of the order, not of a sales bill: the action 'add' asks for the data of a bill
   * yet to be made. requestStored below reads by the pk of a bill through a different call.
   */
  protected requestBill(billid: string) {
    return this.api.fetchSalesBillByOrderForm({ jsonparam: { billid, action: 'add' } });
  }

  requestStored(pk: string) {
    return this.api.fetchSalesBillForm({ jsonparam: { pk } });
  }

  protected requestBillSilently(billid: string) {
    return this.requestBill(billid);
  }

  protected toLine(serverLine: BillLine): BillLine {
    // originNum falls back to num only where the server leaves it undefined. A line that arrives
    // with num 12 alone gets originNum 12, and keeps it as the ordered quantity after the user
    // lowers num to 3.
    const { locationNames, num, originNum = num } = serverLine;
    const isLocated =
      this.appStore.isWms && LOCATIONS_PER_LINE.includes(this.bizParamStore.locationMode() ?? '');
    // The two keys come after the base conversion so that they replace its values. locationNames
    // arrives as JSON text and is parsed just for WMS with a location mode per line; otherwise the
    // line gets an empty list, and an empty text never reaches JSON.parse.
    return {
      ...super.toLine(serverLine),
      originNum,
      locationNames: isLocated && locationNames ? JSON.parse(String(locationNames)) : [],
    };
  }

  // Menu and bottom bar

  get navRightItems(): MenuEntry[] {
    // Offsetting needs the right to verify and is not offered in WMS. The key 'vertify' is how the
    // screen finds the action, so both spellings have to change together.
    const mayVerify = this.hasRight(permissionMap.sale.verify) && !this.appStore.isWms;
    return mayVerify ? [{ key: 'vertify', title: i18n.t('_billing.offset'), pageMode: '0' }] : [];
  }

  get bottomSumItems(): SumGroups {
    const { t } = i18n;
    const inPacks = this.useByGroup && this.isOnlyGroupSalegoods;
    // The total of money stays in the list with a hide flag, while the received sum is left out
    // altogether as long as it is 0. Packs are counted next to the pieces just when the goods are
    // sold in packs alone.
    return [
      [sumItem(t('totalNum'), this.totalnum), ...(inPacks ? [sumItem(t('packs'), this.totalGroupNum)] : [])],
      [
        { ...moneyItem(t('totalSum'), this.totalsum), isMain: true, hide: !this.bizParamStore.isShowMoney() },
        ...(this.paywayTotal ? [moneyItem(t('realReceive'), this.paywayTotal)] : []),
      ],
      verifiedSum(this),
    ];
  }

  get bottomBtnItems(): BottomButton[] {
    return [...this.navRightItems, ...super.bottomBtnItems];
  }

  // Lines

  caculateGoodsPrice(forceBillDiscount = false) {
    this.prices.takeDiscount(billWideDiscount(this.pricing, forceBillDiscount));
  }

  /** The pieces that a warehouse entry of 1 stands for: a pack where goods are sold in packs. */
  piecesPerEntry(line: BillLine): number {
    // A pack size of 0 or none falls through to 1, so quantityOfEntry never multiplies by 0.
    return (this.useByGroup && numberOf(line.numberOfGroup)) || 1;
  }

  /**
   * Turns what was typed into the fields of a line. With packs of 12 an entry of 3 gives groupnum
   * 3 and num 36; without packs it gives num 3 and no groupnum key at all.
   */
  quantityOfEntry(line: BillLine, entry: Amount): Pick<BillLine, 'num' | 'groupnum'> {
    if (!this.useByGroup) return { num: numberOf(entry) };
    return { groupnum: numberOf(entry), num: decimalMath.times(entry, this.piecesPerEntry(line)) };
  }

  /**
   * Compares sizes without signs. For 5 ordered, 6 is over and 5 is not, and for -5 ordered, -6 is
   * over. Where the account allows delivering more than ordered, the answer is false for whatever
   * quantity.
   */
  isOverOrder(line: BillLine, num: Amount): boolean {
    return !this.bizParamStore.isAllowOverDeliver() && Math.abs(numberOf(num)) > orderedNum(line);
  }

  /** Sets every line to the pieces read of it. Returns the reads that the order lacks or that exceed it. */
  @action checkMatsByRFIDScan<Read extends ReadLine>(
    reads: readonly Read[],
  ): (Read & { checkError: string })[] {
    this.hasScan = true;
    // Lines are brought to the base unit before counting, since a read stands for pieces. Reads
    // that fit no line, or a line that is full, come back as misfits and do not raise a quantity.
    const { lines, misfits } = countReads(this.skus.map(inBaseUnit), reads, ORDERED, true);
    const counted = lines.map((line) => {
      const { num } = line;
      const perPack = numberOf(line.numberOfGroup);
      // The spread below would carry over the amount of the old quantity, so it is worked out anew
      // from the counted one.
      const total = lineAmount(line, this.sysSetting.skuPriceRound);
      const groupnum = perPack && cutDown(decimalMath.divide(num, perPack));
      // For 24 pieces at 12 a pack groupnum becomes 2. Without a pack size perPack is 0, which
      // skips the division, and spreading 0 adds no key, so the line keeps the groupnum it had.
      return { ...line, recvnum: num, total, ...(perPack && { groupnum }) };
    });
    void this.setSkus(counted, true);
    // Comes after the lines are set, because the payment has to follow the total of the new
    // quantities.
    this.handleTotalSumToPayway();
    // A surplusOn means that the goods are on the bill but their line is already full; without it
    // the bill has no such line.
    const errorSkus = misfits.map(({ read, surplusOn }) => ({
      ...read,
      checkError: surplusOn ? i18n.t('overQuantityAllowed') : i18n.t('notOnBill'),
    }));
    kwlog(`skus = ${JSON.stringify(counted)}`);
    kwlog(`errorSkus = ${JSON.stringify(errorSkus)}`);
    return errorSkus;
  }

  /** Counts a scanned code onto its line, and tells the user the outcome. Never rejects. */
  async handleAddGoodsByCode(code: string): Promise<void> {
    // Covers both the lookup and the adding, so a refusal by either gives the same feedback, and
    // the log holds the actual message.
    try {
      const { sku } = await this.loadBuildSKU(code, 'pda');
      this.handleAddGoods({ sku, canOut: this.bizParamStore.isAllowOverDeliver() });
    } catch (error) {
      kwlog(`scan error-----------${toError(error).message}`);
      scanFeedback.notOnBill();
    }
    // Placed after the try block so that scanning is enabled again on success and on failure
    // alike; otherwise one unknown code would leave the scanner off.
    this.setScanEnable(true);
  }

  // Saving

  protected sendBill(extra: SaveExtra) {
    // In WMS, lines of 5, 0 and 2 are sent as two lines. Elsewhere the line of 0 is sent too.
    const lines = this.skuDetails.filter(({ num }) => !this.appStore.isWms || numberOf(num) !== 0);
    const orderShop = this.bizParamStore.isOn('sales_remote_deliver_mode') && this.formModel?.shopid;
    // Later keys win: what billBody returns may replace shopid, and extra, which the saver passes
    // in, may replace everything before it. The shop is the order's if remote delivery is on and
    // the model names one, else the user's own.
    return this.api.saveSalesBillByOrderForm({
      jsonparam: {
        shopid: orderShop || this.usertStore.user?.invid,
        ...billBody(this, { loadedAs: 'billid', lines }),
        finpay_verifycode: this.verifycode,
        pricetype: this.priceTypeSid,
        ...extra,
      },
    });
  }

  protected afterSaved() {
    void this.address.syncAfterSave({ syncAddressBook: false });
  }

  getSuccessConfig(result: BillSaveResult): BillSuccessConfig {
    const { t } = i18n;
    // billType has to follow the spread, because the store itself is configured as a sales order
    // while the success page must treat the bill as a sale.
    return {
      ...successConfig(this, result, {
        title: t('billSaved'),
        amountTitles: [t('receivableSum'), t('_statistics.realReceiveSum')],
        partner: { title: t('customer') },
        takeLabel: t('sale'),
        printType: PrintType.Sale,
        billAgain: this.formModel?.pk ? undefined : 'SaleByOrderScreen',
      }),
      billType: BillType.Sale,
      listScreen: 'SaleBillByOrderList',
      addr: this.address.newCustAddr,
      customerName: this.customer?.name ?? '',
    };
  }
}
