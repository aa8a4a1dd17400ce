/*
 * Holds a purchase bill while it is entered or edited, from loading through changes of lines and
 * shop to saving. The base class does the general work; this one adds storage locations, marks for
 * goods bought before and the supplier's scanned bill. `shelf` is the shared state behind much of
 * it: opening, new lines and a new shop are each reported to it, and saving asks it for the
 * location of each line.
 */
import { container, injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { logFailure } from '@client/base/log/logFailure';
import { isIdSet } from '@client/base/util/isIdSet';
import type { BillSaveResult } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import { PrintType } from '@client/contract/printTypes';
import type { PurchaseBillRecord } from '@client/contract/purchaseBills';
import type { Id } from '@client/contract/session';
import { scanSound } from '@client/vek-component/scan/scanSound';
import { stringUtil } from '@client/vek-component/util/stringUtil';
import { purchaseProfile } from '@/billing/billProfiles';
import type { BottomButton, MenuEntry } from '@/billing/CoreBillFormStore';
import type { DraftRecord } from '@/billing/draft/draftRecord';
import { addFromPictureSearch, type QuickOrderGoods } from '@/billing/goods/addFromPictureSearch';
import { withCodes } from '@/billing/lines/lineCodes';
import { markSecondSales } from '@/billing/lines/secondSale';
import { ProviderBillStore } from '@/billing/purchase/ProviderBillStore';
import { purchaseAmountTitles } from '@/billing/purchase/purchaseAmountTitles';
import { StyleLocations } from '@/billing/purchase/StyleLocations';
import type { SaveExtra } from '@/billing/save/BillSaver';
import type { BillSuccessConfig } from '@/billing/save/BillSuccessConfig';
import { billBody } from '@/billing/save/billBody';
import { successConfig } from '@/billing/save/successConfig';
import type { ScannedLocation } from '@/billing/scan/locationScan';
import { scanFeedback } from '@/billing/scan/scanFeedback';
import { menuButtons } from '@/billing/screen/billMenu';
import { withSelvoFlag } from '@/billing/selvoUtils';
import { OnShellTypeEnum } from '@/billing/shelf/OnShellType';
import { ShelfMode } from '@/billing/shelf/ShelfMode';
import { PurchaseFlowApi } from '@/core/api/PurchaseFlowApi';
import { AppStore } from '@/core/app/AppStore';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import { master_navigate } from '@/core/navigation/masterDetailNav';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { ScanDataSvc } from '@/core/scan/ScanDataSvc';
import { BillCenterItemType } from '@/pages/bill-center/BillCenterItemType';
import { billOfCode } from '../scan-in-storage/billOfCode';
import { purchaseBillItems } from './purchaseBillItems';
import { purchaseBillMenu } from './purchaseBillMenu';

@injectable()
export class PurchaseBillFormStore extends ProviderBillStore<PurchaseBillRecord> {
  locationScanEnabled = true;
  readonly api = container.resolve(PurchaseFlowApi);
  /** How the received goods are put on storage locations. */
  readonly shelf = new ShelfMode(this, {
    name: 'purchase',
    // A function, so the parameter is read when the shelf needs it and not when the store is
    // created.
    usesLastLocation: () => this.bizParamStore.isPurShowLastLocation(),
  });
  private readonly styleLocations = new StyleLocations(this);

  /**
   * The fields above get their values only after `super` returns, so nothing that the base
   * constructor calls may rely on `shelf` or `api`.
   */
  constructor(dao: ColorSizeDao, params: BizParamsStore, app: AppStore, scan: ScanDataSvc) {
    super(dao, params, app, scan);
    this.configure({ ...purchaseProfile, title: i18n.t('_billing.purchaseBill') });
  }

  // Life cycle

  setup() {
    super.setup();
    // Comes after the base setup and passes the loaded bill only for an edit; a new bill opens the
    // shelf with undefined.
    this.shelf.open(this.isEdit ? this.formModel : undefined);
  }

  protected takeContent(draft: DraftRecord) {
    super.takeContent(draft);
    // Runs once the base class has taken over the draft, so the shelf works on the form as the
    // draft left it.
    this.shelf.loadShopRules();
  }

  protected buildItems(bill?: PurchaseBillRecord) {
    return purchaseBillItems(bill, this.accountBanksSvc);
  }

  protected requestBill(pk: string) {
    return this.api.fetchPurchaseBillForm({ doc_sign: 1, jsonparam: { pk } });
  }

  // Menu and buttons

  get navRightItems(): MenuEntry[] {
    return purchaseBillMenu(this);
  }

  get bottomBtnItems(): BottomButton[] {
    return [...menuButtons(this), ...super.bottomBtnItems];
  }

  // Lines

  protected afterLinesSet() {
    this.linesChanged();
  }

  /** Runs for scanned lines. */
  loadSecondSaleGoodsData() {
    this.linesChanged();
  }

  /**
   * The shelf is told at once, while the marks and location names are fetched in the background.
   * Nobody waits for them: callers may see the lines without either for a moment, and a failure is
   * logged and leaves the lines as they are.
   */
  private linesChanged() {
    this.shelf.linesChanged();
    if (this.bizParamStore.checkSecondFlag())
      void this.loadSecondSaleData().catch(logFailure('loadSecondSaleData'));
    void this.styleLocations.loadSPULocationInfo().catch(logFailure('loadSPULocationInfo'));
  }

  /** Marks the lines that were bought from the provider before. */
  loadSecondSaleData(): Promise<void> {
    const { pk, billno } = this.getModel();
    return markSecondSales(this, { pk, billno });
  }

  /**
   * With `merge`, goods are added to a line of the same SKU: 2 packs of 12 and 3 pieces become 27.
   * SKUs without a line get a new one.
   */
  batchAddGoodsFromSearchGoodsByPic(goods: readonly QuickOrderGoods[], merge = false): Promise<void> {
    return addFromPictureSearch(this, goods, { merge });
  }

  /** A new form without goods takes the code on a supplier's bill as the scanner of the home page does. */
  openPageOf(code: string): boolean {
    const url = stringUtil.decodeURL(code);
    // False tells the caller that the code was not taken here. An edit, a form with goods and a
    // code that names no bill all end this way.
    if (this.isEdit || this.spus.length || !billOfCode(url)) return false;
    if (this.hasRight(permissionMap.purchase.scanInStorage)) {
      scanSound.playSound(scanSound.ADD_MAT_SUCCESS_FILE);
      master_navigate('ScanInStorage', { url });
    } else scanFeedback.warning(i18n.t('noPermissionToStockInByScan'));
    // Also true without the right to stock in: the user has been warned, and the code counts as
    // dealt with.
    return true;
  }

  // The receiving shop and its storage locations

  /** The goods go to another shop. Rejects when its rules for locations can't be read. */
  async setShopInfo(id: Id, name: string): Promise<void> {
    // The base class changes the shop first, so that the shelf finds the new one when it reads the
    // rules.
    await super.setShopInfo(id, name);
    await this.shelf.shopChanged();
  }

  get isAllowReturnGoods(): boolean {
    // A return is allowed only while no goods are put on locations; with one location for the
    // whole bill, for instance, it is refused.
    return this.shelf.wmsLocatOnMode === OnShellTypeEnum.None;
  }

  getLocationScanInvId(): Id | undefined {
    // The receiving shop chosen in the form comes first; an empty value falls back to the base
    // class too.
    return this.items.get('deliverInvid')?.paramValue || super.getLocationScanInvId();
  }

  getLocationScanOnMode(): string {
    return String(this.shelf.wmsLocatOnMode);
  }

  isLocationScanReadonly(): boolean {
    return this.shelf.isReadOnly;
  }

  applyLocatToFormHead(location: ScannedLocation) {
    super.applyLocatToFormHead(location);
    this.shelf.saveLastLocatByOrder(location);
  }

  // Saving

  protected sendBill(extra: SaveExtra) {
    // Later spreads win, so `extra` can replace anything above it. An edit keeps the shop the bill
    // was stored with, and the user's own shop is used only if that id isn't set.
    const body = {
      shopid: [this.storedBill?.shopid, this.usertStore.user?.invid].find(isIdSet),
      roundoffNew: '1',
      ...billBody(this, {
        accountsAtZero: false,
        // The shelf adds the location to a line before the codes are added, so `withCodes`
        // receives the located line.
        mapLine: (line) => withCodes(this.shelf.locatedLine(line)),
      }),
      ...extra,
    };
    return this.api.savePurchaseBillForm({ jsonparam: withSelvoFlag(body, this.selvoInfo, this.skus) });
  }

  getSuccessConfig(result: BillSaveResult): BillSuccessConfig {
    const { t } = i18n;
    // The last two entries make the way to the list lead to the bill centre, opened at its
    // purchases.
    return {
      ...successConfig(this, result, {
        title: t('someOneSuccess', { name: t('_table.purchase') }),
        amountTitles: purchaseAmountTitles(),
        partner: { title: t('provider'), subValue: this.balanceText },
        takeLabel: t('_table.purchase'),
        printType: PrintType.Purchase,
        billAgain: 'PurchaseBillForm',
      }),
      listScreen: 'BillCenter',
      payload: { listScreen: { type: BillCenterItemType.purchage } },
    };
  }
}
