import { injectable } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { loadStored } from '@client/base/storage/loadStored';
import { localStorage } from '@client/base/storage/localStorage';
import { isFlag } from '@client/base/storage/shapes';
import { getNumRound } from '@client/base/util/appUtils';
import { isIdSet } from '@client/base/util/isIdSet';
import { sameId } from '@client/base/util/sameId';
import { permissionMap } from '@client/contract/permissions';
import type { Id, PriceType } from '@client/contract/session';
import type { DocUrl } from '@client/vek-component/upload/imageUrls';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import { BillType } from '@/billing/BillType';
import { formatNavigateParamLog } from '@/billing/draft/formatNavigateParamLog';
import { isSalesKind, isTransferKind, tradeSideOf, usesPurchasePrice } from '@/billing/goods/billKinds';
import { CommonSvc } from '@/billing/goods/CommonSvc';
import { MatSvc } from '@/billing/goods/MatSvc';
import type {
  BillContext,
  EnteredGoods,
  OriginModel,
  SelectMatDetailParams,
} from '@/billing/goods/pickingParams';
import { type PriceField, withReadableExtPrices } from '@/billing/goods/priceTypes';
import { isReturnedQuantity, skuQuantityOf } from '@/billing/goods/returnCheck';
import { SelectMatsApi } from '@/billing/goods/SelectMatsApi';
import {
  type ColorDocs,
  colorDocsOf,
  LOCAL_PICTURE_ID,
  type SignedPictures,
  signedPictures,
} from '@/billing/goods/stylePictures';
import { type GoodsUnit, toGoodsUnit, twoUnitText } from '@/billing/goods/twoUnitText';
import { kindOf } from '@/billing/kinds/allKinds';
import {
  type Amount,
  type BillLine,
  idsOf,
  type LineUnit,
  type MatModel,
  unitOf,
} from '@/billing/lines/billLine';
import { packsText } from '@/billing/lines/packsText';
import { inOneUnit } from '@/billing/lines/units';
import { withBillChanges } from '@/billing/lines/withBillChanges';
import { unitFactor } from '@/billing/money/lineAmount';
import { usesProcessPrice } from '@/billing/money/pricing';
import { round } from '@/billing/money/rounding';
import { getSizeHeaderCacheKey, getTakeSelectCountCacheKey } from '@/billing/tools/toolSettingKeys';
import { BizParamApi } from '@/core/api/BizParamApi';
import { AppStore } from '@/core/app/AppStore';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import { CustomerDao } from '@/core/database/dao/CustomerDao';
import { GoodsDao } from '@/core/database/dao/GoodsDao';
import { GoodsDetailDao } from '@/core/database/dao/GoodsDetailDao';
import { GoodsSkuPriceDao, type SkuPriceRow } from '@/core/database/dao/GoodsSkuPriceDao';
import type { Customer } from '@/core/database/entities/Customer';
import { awaitNewRecords, fetchNewRecords, requireGoodsOfShop } from '@/core/database/newRecords';
import { DocSvc } from '@/core/documents/DocSvc';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';
import { resolveSelectMatInvId } from '../list/goodsQuery';
import { totalNumOf } from '../list/pickedLines';
import { SelectMatsStore } from '../list/SelectMatsStore';
import { billContextOf } from './billContextOf';
import {
  buildSections,
  type ColorSection,
  colorSizeKeyOf,
  isOneHand,
  isReturnItem,
  isSameRow,
  isSelected,
  mapItems,
  ofColor,
  type SectionFilter,
  type Sections,
  type SizeItem,
  selectColors,
} from './colorSections';
import { colorSizeKey, extractValidComboPairs, resolveIsComboStyle } from './comboStyle';
import { type FeedbackCheck, isEnteredByPieces } from './feedbackCount';
import type { Price, SkuLastPrices } from './itemPrices';
import {
  addReturnItems,
  type ComputedQuantity,
  changeQuantity,
  enteredQuantity,
  followLines,
  getNewReturnItem,
  hasReturnItem,
  keepRows,
  type Quantities,
  quantityAfter,
  restoreLine,
  withQuantities,
  writeQuantity,
} from './itemQuantities';
import { planColorSizeRows } from './planColorSizeRows';
import * as visibility from './priceVisibility';
import { StyleBillLines } from './StyleBillLines';
import { StyleNotFoundError } from './StyleNotFoundError';
import { StylePrices } from './StylePrices';
import { allRowsOf, sizeItemsOf, type Totals, totalsOf } from './sectionViews';
import { applyStock, applyUnit, type KeyedStockRow } from './unitsAndStock';

export type DetailModel = MatModel & SignedPictures & { invnum?: number };

type Entries = SelectMatDetailStore['entries'];

/** The position of a style's base unit among its units. */
const BASE_UNIT = 0;
const RETURN_CHECK_DELAY_MS = 600;
const RESTORE_QUIET_MS = 1000;

/** Colours and sizes that were fetched for. The server may lack them, too, and styles with them must not fetch each time. */
const requestedEntries = new Set<string>();

const missingIds = (ids: readonly string[], found: readonly { sid: string }[]) =>
  ids.filter((id) => !found.some(({ sid }) => sid === id));

/**
 * One style, priced for a bill and counted by colour and size. The page calls `setRouteParams`, `loadLocalCache`,
 * `loadData` and `startEntry`, in this order, and `dispose` when it unmounts.
 */
@injectable()
export class SelectMatDetailStore {
  @observable.ref routeParam: SelectMatDetailParams = { styleid: '' };
  @observable.ref matModel?: DetailModel;
  /** The style's row from the server, after `refreshGoodsData`. */
  @observable.ref originModel?: OriginModel;
  /** The bill's partner. */
  @observable.ref dwxx?: Customer;
  /** The style's provider, when the bill has no partner. */
  @observable.ref org?: Customer;

  @observable.ref colorsizeSections: Sections = [];
  @observable currentColorSectionSID?: string;
  /** False: one colour at a time. True: all colours in one list. */
  @observable switchShowMode = false;
  @observable mutipleSelectEnable = false;
  @observable useByGroup = false;

  @observable isProcessMode = false;
  readonly prices = new StylePrices(this);

  @observable.ref unitArray: GoodsUnit[] = [];
  @observable.ref currentUnit?: LineUnit;
  /** The bill has chosen a unit for this style already. */
  @observable hasSelectUnit = false;
  /** Absent until the stock is loaded. */
  @observable.ref private skuInvMap?: ReadonlyMap<string, KeyedStockRow>;
  @observable totalInvNum: Amount = '0';
  @observable.ref colorDocs: ColorDocs = {};
  @observable spuDocIndex = 0;

  @observable takeSelectCount = false;
  @observable isSizeHeader = false;
  /** Group entry was on while the bill had lines entered by pieces. Stays set. */
  @observable newStyleGroupCheckCache = false;
  /** On while the bill's quantities are restored and shortly after: the return check waits. */
  initColorSizeNumFlag = false;

  @observable activeItemIndex = 0;
  /** Off while the picked lines are being handed over. */
  @observable addSwitch = true;
  /** The checks and questions of a confirm are running. */
  @observable isConfirming = false;
  /** Only "ready" allows entries and a confirm: before that, the bill's quantities are not on the page. */
  @observable loadState: 'loading' | 'ready' | 'failed' = 'loading';
  readonly billLines = new StyleBillLines(this);
  goBack = false;
  retryTimes = 0;
  isDisposed = false;

  /** The `colorSizeKey`s that have an item; absent until the style is loaded. */
  @observable.ref offeredSkus?: ReadonlySet<string>;
  /** The `colorSizeKey`s that the customer has bought before. */
  @observable.ref private boughtSkus: ReadonlySet<string> = new Set();
  private readonly groupChoice: Promise<void>;
  private storedSettings?: Promise<void>;
  private readonly returnChecks = new LatestRequest();
  private returnCheckTimer?: ReturnType<typeof setTimeout>;
  /** The last entries have not been checked yet. */
  private awaitsReturnCheck = false;
  private restoreTimer?: ReturnType<typeof setTimeout>;

  constructor(
    readonly api: SelectMatsApi,
    readonly bizParamsStore: BizParamsStore,
    readonly userStore: UserStore,
    readonly permissionSvc: PermissionSvc,
    readonly appStore: AppStore,
    readonly selectMatsStore: SelectMatsStore,
    readonly commonSvc: CommonSvc,
    readonly matSvc: MatSvc,
    readonly bizParmApi: BizParamApi,
    private readonly docSvc: DocSvc,
    private readonly dao: GoodsDao,
    private readonly detailDao: GoodsDetailDao,
    private readonly dwxxDao: CustomerDao,
    readonly goodsSkuPriceDao: GoodsSkuPriceDao,
    private readonly colorSizeDao: ColorSizeDao,
  ) {
    makeObservable(this);
    this.groupChoice = this.loadUseByGroup();
  }

  dispose() {
    this.isDisposed = true;
    this.cancelReturnCheck();
    clearTimeout(this.restoreTimer);
  }

  // The route and the bill

  @action setRouteParams(params: SelectMatDetailParams) {
    this.isDisposed = false;
    this.routeParam = params;
    this.billLines.restart();
    this.noteGroupConflict();
  }

  get selectedSPUId(): Id {
    return this.routeParam.styleid;
  }
  /** The route's kind. Prices and checks use that of `bill`. */
  get billType(): BillType | undefined {
    return this.routeParam.billType;
  }
  get isOnlyReturnGoods(): boolean {
    return Boolean(this.routeParam.isOnlyReturnGoods);
  }
  get noBeNegative(): boolean {
    return Boolean(this.routeParam.noBeNegative);
  }
  get localFirstImage(): string | undefined {
    return this.routeParam.localFirstImage;
  }

  /** The bill that the goods are picked for, from the route and the goods list. */
  @computed get bill(): BillContext {
    return billContextOf(this.routeParam, this.selectMatsStore.navigateParam);
  }

  getDwidAndBillType() {
    const { dwid, billType, maindiscount, priceTypeSid } = this.bill;
    return { dwid, billType, maindiscount, priceType: priceTypeSid };
  }

  hasDwxx(): boolean {
    return isIdSet(this.bill.dwid);
  }

  // Stored settings

  getUseByGroupKey(): string {
    return `${this.userStore.getUserIdentifier()}-selectMatUseByGroup`;
  }
  getMutipleSelectEnableKey(): string {
    return `${this.userStore.getUserIdentifier()}-selectMatMutipleSelect`;
  }

  async loadUseByGroup(): Promise<void> {
    const key = this.getUseByGroupKey();
    const isSaleGroup = this.bizParamsStore.isSaleGroup();
    if (isSaleGroup && this.bizParamsStore.isSaleByGroupLastChoose()) {
      this.setUseByGroup((await loadStored(key, isFlag)) ?? true);
    } else {
      this.applyUseByGroup(isSaleGroup);
      localStorage.remove({ key });
    }
  }

  setUseByGroup(on: boolean) {
    this.applyUseByGroup(on);
    localStorage.save({ key: this.getUseByGroupKey(), data: on });
  }

  @action private applyUseByGroup(on: boolean) {
    this.useByGroup = on;
    if (on) this.setCurrentUnit(BASE_UNIT);
    this.noteGroupConflict();
  }

  private noteGroupConflict() {
    if (this.useByGroup && this.billLines.current.some(isEnteredByPieces))
      this.newStyleGroupCheckCache = true;
  }

  /** The user turned the group switch: the page starts again from the bill's quantities and prices. */
  async switchUseByGroup(on: boolean): Promise<void> {
    this.setLoadState('loading');
    this.setUseByGroup(on);
    try {
      await this.loadDetails();
    } catch (error) {
      kwlog(`switchUseByGroup: ${error}`);
      return this.setLoadState('failed');
    }
    runInAction(() => {
      this.loadDetailParam();
      this.prices.priceRows();
      this.startEntry();
    });
  }

  loadLocalCache(): Promise<void> {
    this.storedSettings = this.readLocalCache();
    return this.storedSettings;
  }

  private async readLocalCache() {
    const userId = this.userStore.user?.id;
    const [takeSelectCount = false, isSizeHeader = false] = await Promise.all([
      loadStored(getTakeSelectCountCacheKey(userId, this.billType), isFlag),
      loadStored(getSizeHeaderCacheKey(userId, this.billType), isFlag),
    ]);
    runInAction(() => {
      this.takeSelectCount = takeSelectCount;
      this.isSizeHeader = isSizeHeader && this.permissionSvc.hasPermission(permissionMap.sale.billTools.id);
    });
  }

  // Loading

  /** Rejects with a `StyleNotFoundError` when the style is not on the device. */
  async loadData(): Promise<void> {
    // Requested before the style is read. If that is missing, a failure of the request doesn't matter.
    const units = this.fetchUnits();
    units.catch(() => {});
    await requireGoodsOfShop();
    const [style] = await Promise.all([this.dao.getGoodsWithID(this.selectedSPUId), this.groupChoice]);
    if (!style?.id) throw new StyleNotFoundError();
    this.showStyle(withReadableExtPrices(style));
    // Not awaited: a slow document server must not delay the entry.
    if (style.fileid) this.refreshImagesFromFileid(style.fileid);
    await Promise.all([
      units,
      this.prices.areBySku && this.prices.loadSkuPrices(),
      this.loadPartner(),
      this.loadDetails(),
      // Whether the page replaces the bill's lines decides about the first prices.
      this.storedSettings,
    ]);
    // One action, so that the response of the price lookup is applied after `priceRows`.
    runInAction(() => {
      this.loadDetailParam();
      this.loadIsSecondData();
      this.prices.priceRows();
    });
    await this.loadMutiUnit(units);
  }

  @action setLoadState(state: SelectMatDetailStore['loadState']) {
    this.loadState = state;
  }

  /** Puts the lines being modified, or the bill's quantities, on the loaded page and opens it for entries. */
  @action startEntry() {
    this.resetSkuNumEtc();
    this.initColorSizeItemsNum();
    this.billLines.noteAdded(this.checkedColorSizeItems);
    this.loadState = 'ready';
  }

  /** Puts quantities that were entered before on the page, which keeps its own prices. */
  @action restoreEntered({ lines, opened }: EnteredGoods) {
    const current = inOneUnit(withBillChanges(lines, opened, this.billLines.replaced));
    if (current[0]) this.countInUnitOf(current[0]);
    this.clearAll();
    this.colorsizeSections = current.reduce(restoreLine, this.colorsizeSections);
  }

  /** The page as the user sees it, for `keepEntries`. */
  get entries() {
    return {
      sections: this.colorsizeSections,
      ofBill: this.billLines.replaced,
      unit: this.currentUnit,
      prices: this.prices.shown,
    };
  }

  /** The style was loaded again, after a change on its form: what the user has entered stays. */
  @action keepEntries({ sections, ofBill, unit, prices }: Entries) {
    this.countInUnitOf(unit ?? {});
    const kept = keepRows(this.colorsizeSections, sections, this.prices.keep(prices));
    // The bill may have changed during the load.
    this.colorsizeSections = followLines(kept, ofBill, this.billLines.replaced);
  }

  /** The first modified line gives the style its price and discount; each line then keeps its own values. */
  @action resetSkuNumEtc() {
    const { isMatToModify, srcSpu } = this.routeParam;
    const lines = this.billLines.inPageUnit((isMatToModify && srcSpu?.details) || []);
    const [first] = lines;
    if (!first) return;
    this.prices.takeLinePrice(first);
    this.colorsizeSections = this.billLines.showModified(this.colorsizeSections, lines);
  }

  @action private showStyle(style: MatModel) {
    const { localFirstImage: url } = this;
    const pictures = !style.fileid && url ? signedPictures([{ id: LOCAL_PICTURE_ID, url }]) : {};
    this.matModel = { ...this.processMatModelData(style), ...pictures };
    this.colorDocs = colorDocsOf(style.extendJson);
    this.isProcessMode = usesPurchasePrice(this.bill.billType) && usesProcessPrice(style);
  }

  /** The caller's record may be newer than the local one: its colours and sizes win. */
  processMatModelData(style: MatModel): MatModel {
    const origin = this.originModel ?? this.routeParam.originModel;
    const colorids = origin?.colorids || style.colorids;
    const sizeids = origin?.sizeids || style.sizeids;
    if (colorids === style.colorids && sizeids === style.sizeids) return style;
    this.syncGoodsDetailData();
    return { ...style, colorids, sizeids };
  }

  /** Never rejects. */
  syncGoodsDetailData(): Promise<unknown> {
    return fetchNewRecords('goods');
  }

  /** The second attempt after a load that found no style or no sizes: synchronises the goods and loads again. */
  async refreshGoodsData(): Promise<void> {
    const [row] = await Promise.all([this.fetchGoodsRow(), this.syncGoodsDetailData()]);
    runInAction(() => {
      this.originModel = row ?? this.originModel;
    });
    await this.loadData();
  }

  private async fetchGoodsRow() {
    if (!this.matModel) return undefined;
    const { user, bindInvId } = this.userStore;
    const jsonparam = {
      invid: resolveSelectMatInvId(this.bill.invid, user?.invid, bindInvId),
      styleid: this.matModel.id,
      stdpricetype: this.bill.priceTypeSid,
    };
    const result = await this.api
      .fetchGoodChooseList({ doc_sign: 1, curpageno: 1, pagesize: 1, jsonparam })
      .catch(() => undefined);
    return result?.dataList?.[0];
  }

  loadSkuPriceData(): Promise<void> {
    return this.prices.loadSkuPrices();
  }

  private async loadPartner() {
    const hasPartner = this.hasDwxx();
    const id = hasPartner ? this.bill.dwid : this.matModel?.dwid;
    const partner = isIdSet(id) ? await this.dwxxDao.getCustomerWithID(String(id)) : undefined;
    runInAction(() => {
      this[hasPartner ? 'dwxx' : 'org'] = partner;
    });
  }

  /** Builds the sections without prices and quantities. The unit and the stock stay. */
  async loadDetails(): Promise<void> {
    const style = this.matModel;
    if (!style) return;
    const [[colors, sizes], validPairs] = await Promise.all([
      this.readColorsAndSizes(style),
      this.loadComboPairs(style),
    ]);
    const sections = buildSections(style, planColorSizeRows(colors, sizes, validPairs));
    runInAction(() => {
      this.colorsizeSections = this.currentUnit
        ? applyUnit(sections, this.currentUnit, this.round)
        : sections;
      this.showStock();
      this.offeredSkus = new Set(sections.flatMap(sizeItemsOf).map(colorSizeKeyOf));
      this.currentColorSectionSID = (sections.find(ofColor(this.routeParam.colorId)) ?? sections[0])?.sid;
      this.clearColorSelected();
      this.refreshSpoDocIndex();
    });
  }

  /** Another device may have just added a colour or a size. */
  private async readColorsAndSizes({ colorids, sizeids }: MatModel) {
    const read = () =>
      Promise.all([
        this.colorSizeDao.getColorItemsWithSids(idsOf(colorids)),
        this.colorSizeDao.getSizeItemsWithSids(idsOf(sizeids), true),
      ]);
    const found = await read();
    const missing = [
      ...missingIds(idsOf(colorids), found[0]).map((id) => `color ${id}`),
      ...missingIds(idsOf(sizeids), found[1]).map((id) => `size ${id}`),
    ].filter((entry) => !requestedEntries.has(entry));
    if (!missing.length || !(await awaitNewRecords('goods'))) return found;
    for (const entry of missing) requestedEntries.add(entry);
    return read();
  }

  /** The server is asked only while the SKUs of a combination style are not on the device. */
  private async loadComboPairs({ id, comboFlag }: MatModel): Promise<ReadonlySet<string> | undefined> {
    if (!(await resolveIsComboStyle(comboFlag, this.dao, id))) return undefined;
    const local = await this.detailDao.getComboValidColorSizeKeys({ id, comboFlag: 1 });
    return local?.size ? local : extractValidComboPairs(await this.api.fetchComboGroups({ styleId: id }));
  }

  // Prices

  get round(): number {
    return this.bizParamsStore.getPriceRound();
  }
  @computed get isSpecial(): boolean {
    return sameId(this.matModel?.special, 1);
  }
  /** The account prices by SKU, which process pricing switches off. */
  get isSKuPrice(): boolean {
    return this.bizParamsStore.enableSkuPrice() && !this.isProcessMode;
  }

  // What follows is part of `prices`, which describes it.

  get price(): Price {
    return this.prices.price;
  }
  get discount(): number {
    return this.prices.discount;
  }
  get priceTypeKey(): PriceField | undefined {
    return this.prices.priceTypeKey;
  }
  get lastPrice(): number | undefined {
    return this.prices.lastPrice;
  }
  get loadLastPriceFlag(): boolean | undefined {
    return this.prices.loadLastPriceFlag;
  }
  get skuPriceMap(): ReadonlyMap<string, SkuPriceRow> {
    return this.prices.skuPriceMap;
  }
  caculateSkuPriceDiscount() {
    this.prices.priceByStyle();
  }
  caculateEverySkuPrice(lastPrices?: SkuLastPrices) {
    this.prices.priceBySku(lastPrices);
  }
  caculateEverySkuDiscount() {
    this.prices.applyDiscount();
  }
  setPrice(price: Amount | undefined) {
    this.prices.setPrice(price);
  }
  setDiscount(discount: Amount) {
    this.prices.setDiscount(discount);
  }
  getPriceTypeKey(type: Pick<PriceType, 'sid'>): PriceField {
    return this.prices.getPriceTypeKey(type);
  }
  setPriceForKey(key: PriceField) {
    this.prices.setPriceForKey(key);
  }
  setPriceAtPriceTypeIndex(index: number) {
    this.prices.choosePriceType(index);
  }
  loadFixedDiscountPrice(type: Id | undefined): Promise<void> {
    return this.prices.loadFixedDiscountPrice(type);
  }
  loadLastPrice(): Promise<void> {
    return this.prices.loadLastPrice();
  }
  loadLastSkuPrice(): Promise<void> {
    return this.prices.loadLastSkuPrice();
  }

  /** Sets the default discount and price type, then those of the bill. Later steps override earlier ones. */
  @action loadDetailParam() {
    loadStored(this.getMutipleSelectEnableKey(), isFlag).then(
      action((stored) => {
        this.mutipleSelectEnable = stored ?? this.mutipleSelectEnable;
      }),
    );
    this.prices.takeDefaults();
    this.setupWithNavigateParam();
  }

  setupWithNavigateParam() {
    const { billType } = this.bill;
    if (billType === undefined) return;
    kwlog(formatNavigateParamLog({ ...this.selectMatsStore.navigateParam, ...this.bill }));
    this.prices.takeBillSettings(billType);
  }

  /** A price typed on the header row (`forAll`) or on a size row of the one-colour view. */
  updateItemPrice(price: Amount | undefined, forAll: boolean, item?: SizeItem) {
    if (!forAll && !this.mutipleSelectEnable) {
      if (item) this.updatePriceForNew(price, item);
      return;
    }
    const isTarget = (other: SizeItem) =>
      forAll || sameId(other.mat_propdres_sizeid, item?.mat_propdres_sizeid);
    const where = forAll && this.switchShowMode ? undefined : this.editedColors();
    this.prices.enterRowPrice(price, isTarget, where);
  }

  /** A price typed on a row of the all-colours list. */
  updatePriceForNew(price: Amount | undefined, item: SizeItem) {
    this.prices.enterRowPrice(price, ({ key }) => key === item.key, ofColor(item.mat_propdres_colorid));
  }

  // What the page shows of prices

  /** The real price of a row that costs other than the style, where the rows have no price column. */
  ownPriceOf({ realprice }: SizeItem): number | undefined {
    const isShown = !this.isPriceHidden() && !this.canShowPrice(false);
    return isShown && numberOf(realprice) !== this.prices.realPrice ? numberOf(realprice) : undefined;
  }

  private get priceView(): visibility.PriceView {
    const { isSKuPrice, isProcessMode, isSpecial } = this;
    return {
      params: this.bizParamsStore,
      billType: this.bill.billType,
      onlyShowInv: this.routeParam.onlyShowInv,
      isWms: this.appStore.isWms,
      isSKuPrice,
      isProcessMode,
      isSpecial,
    };
  }

  priceTypeHidden(): boolean {
    return visibility.priceTypeHidden(this.priceView);
  }
  isPriceHidden(): boolean {
    return visibility.isPriceHidden(this.priceView);
  }
  canChoosePrice(): boolean {
    return visibility.canChoosePrice(this.priceView);
  }
  /** `forSums` asks for the page's amounts; otherwise for the price column of the rows. */
  canShowPrice(forSums: boolean): boolean {
    return visibility.canShowPrice(this.priceView, forSums);
  }
  get discountHidden(): boolean {
    return visibility.discountHidden(this.priceView);
  }
  get hasEditPricePermission(): boolean {
    return usesPurchasePrice(this.bill.billType) || this.bizParamsStore.canEditSalePrice();
  }
  get discoThanOneOpen(): boolean {
    return this.bizParamsStore.isOn('sales_allow_discount_morethan1');
  }

  @computed get priceTypeName(): string {
    const { billType } = this.bill;
    if (usesPurchasePrice(billType)) return i18n.t(this.isProcessMode ? 'ProcessPrice' : 'purchasePrice');
    const types = [...this.userStore.availablePriceTypeItems, ...this.userStore.availablePriceTypeExtraItems];
    const type = isTransferKind(billType)
      ? types.find(({ sid }) => sameId(sid, this.bizParamsStore.value('movesumprice')))
      : (types.find((each) => this.prices.getPriceTypeKey(each) === this.prices.priceTypeKey) ?? types[0]);
    return type?.name ?? '';
  }

  // Units

  showMutipleUnit(): boolean {
    return this.bizParamsStore.isUnitManger() && !this.bizParamsStore.isQuickBilling();
  }

  /** Nothing while goods are counted in pieces only. */
  private async fetchUnits(): Promise<GoodsUnit[] | undefined> {
    if (!this.showMutipleUnit()) return undefined;
    const { data } = await this.api.fetchMultipleUnit({ styleId: this.selectedSPUId });
    return (data?.rows ?? []).map(toGoodsUnit);
  }

  async loadMutiUnit(request = this.fetchUnits()): Promise<void> {
    this.showUnits((await request) ?? []);
  }

  @action private showUnits(units: GoodsUnit[]) {
    this.unitArray = units;
    const { unitItemMap, srcSpu } = this.routeParam;
    // Quantities that are restored or merged must count the same unit as the lines that exist.
    const line = srcSpu?.details[0] ?? this.billLines.onBill[0];
    const ofBill = unitItemMap?.get(String(this.selectedSPUId)) ?? (line && (line.conversionUnit ?? ''));
    this.hasSelectUnit = ofBill !== undefined;
    // A pack of several sizes holds single pieces.
    if (this.useByGroup) this.setCurrentUnit(BASE_UNIT);
    // Without a unit on the bill none is chosen here, so that saved lines keep the one that they are stored with.
    else if (line && sameId(line.conversionUnit, ofBill)) this.countInUnitOf(line);
    else if (this.hasSelectUnit) this.setCurrentUnit(units.findIndex(({ unitId }) => sameId(unitId, ofBill)));
    else if (units.length > 1) this.setCurrentUnit(1);
  }

  setCurrentUnit(index: number) {
    this.countIn(this.unitArray[index]);
  }

  /** The style may have lost the line's unit since, or that unit may hold another number of pieces now. */
  private countInUnitOf(line: LineUnit) {
    const isOfLine = (unit: GoodsUnit) =>
      sameId(unit.unitId, line.conversionUnit) && unitFactor(unit) === unitFactor(line);
    const unit = this.unitArray.find(isOfLine) ?? (line.conversionUnit ? unitOf(line) : undefined);
    this.countIn(unit);
  }

  @action private countIn(unit: LineUnit | undefined) {
    this.currentUnit = unit;
    this.colorsizeSections = applyUnit(this.colorsizeSections, unit ?? {}, this.round);
  }

  /** The name of the style's base unit. */
  @computed get showUnit(): string {
    const unit = this.matModel?.unit;
    return (this.bizParamsStore.getUnit(unit) ?? unit)?.trim() || i18n.t('numUnit');
  }

  getMutipleInvnum(pieces: Amount): Amount {
    return twoUnitText(pieces, this.unitArray, this.showUnit);
  }

  // Stock and earlier purchases

  get invHidden(): boolean {
    return !this.permissionSvc.hasPermission(permissionMap.goodsManage.checkInv.id);
  }

  get showQuestion(): boolean {
    return tradeSideOf(this.billType) !== undefined || this.billType === BillType.transferOut;
  }

  async loadSkusInvNum(): Promise<KeyedStockRow[]> {
    const params = { isCurShop: 1, styleid: this.selectedSPUId, invid: this.bill.invid } as const;
    const { dataList = [] } = await this.api.fetchGoodsInvNum(params);
    const rows = dataList.map((row) => ({ ...row, key: colorSizeKey(row.colorid, row.sizeid) }));
    runInAction(() => {
      this.skuInvMap = new Map(rows.map((row) => [row.key, row]));
      this.showStock();
    });
    return rows;
  }

  /** Runs when the rows are there and when their stock is, in either order. */
  @action private showStock() {
    if (!this.skuInvMap) return;
    this.colorsizeSections = applyStock(this.colorsizeSections, this.skuInvMap);
    const invnum = decimalMath.plus(0, ...this.colorsizeSections.map(({ colorInvNum }) => colorInvNum));
    this.matModel &&= { ...this.matModel, invnum };
    this.totalInvNum = invnum || '0';
  }

  /** Loads which SKUs the customer has bought before. Never rejects. */
  async loadIsSecondData(): Promise<void> {
    const { dwid, billType, pk } = this.bill;
    if (!isIdSet(dwid) || !isSalesKind(billType) || !(this.isSpuColor || this.isSpuColorSize)) return;
    const details = this.colorsizeSections.flatMap(sizeItemsOf).map(skuQuantityOf);
    try {
      const { dataList = [] } = await this.api.fetchSecondSaleData({ jsonparam: { dwid, pk, details } });
      const bought = dataList.filter(({ val }) => sameId(val, 1));
      runInAction(() => {
        this.boughtSkus = new Set(bought.map(({ colorid, sizeid }) => colorSizeKey(colorid, sizeid)));
      });
    } catch (error) {
      kwlog(`loadIsSecondData: ${error}`);
    }
  }

  /** Colours that the customer has bought before are marked. */
  get isSpuColor(): boolean {
    return this.bizParamsStore.checkSecondFlag() && this.bizParamsStore.isSpuColor();
  }
  /** SKUs that the customer has bought before are marked. */
  get isSpuColorSize(): boolean {
    return this.bizParamsStore.checkSecondFlag() && this.bizParamsStore.isSpuColorSize();
  }
  getGoodsStyle(item: SizeItem): boolean {
    return this.boughtSkus.has(colorSizeKeyOf(item));
  }
  getGoodsColorStyle(section: ColorSection): boolean {
    return section.detailItems.some((item) => this.getGoodsStyle(item));
  }

  // Pictures

  /** Never rejects. */
  async refreshImagesFromFileid(fileid: string): Promise<void> {
    const urls = await this.docSvc.batchGetThumbImageUrls(fileid).catch(() => []);
    if (!urls.length) return;
    runInAction(() => {
      this.matModel &&= { ...this.matModel, fileid, ...signedPictures(urls) };
      this.refreshSpoDocIndex();
    });
  }

  @computed get fileIds(): string[] {
    return this.matModel?.fileid ? idsOf(this.matModel.fileid) : [LOCAL_PICTURE_ID];
  }

  @computed get docUrl(): DocUrl[] | undefined {
    return this.matModel?.fileidSignedArr?.filter(({ id }) => this.fileIds.includes(String(id)));
  }

  @action refreshSpoDocIndex() {
    const docId = this.colorDocs[this.currentColorSectionSID ?? '']?.docId;
    this.spuDocIndex = Math.max(0, this.fileIds.indexOf(String(docId)));
  }

  // Colours

  @computed get currentColorSection(): ColorSection | undefined {
    return this.colorsizeSections.find(ofColor(this.currentColorSectionSID));
  }

  /** The rows of the one-colour view. */
  @computed get sizeItems(): readonly SizeItem[] {
    return this.currentColorSection ? sizeItemsOf(this.currentColorSection) : [];
  }

  /** The rows of the all-colours list. An unchanged row keeps its identity. */
  @computed get allSizeItems(): readonly SizeItem[] {
    return allRowsOf(this.colorsizeSections);
  }

  /** The colours that an entry in the one-colour view goes to. */
  private editedColors(colorId: Id | undefined = this.currentColorSectionSID): SectionFilter {
    return this.mutipleSelectEnable ? isSelected : ofColor(colorId);
  }

  @action chgSwitchShowMode() {
    this.switchShowMode = !this.switchShowMode;
  }

  /** Toggles a colour. At least one colour stays selected. */
  @action selctedColorSectionItemAtIndex(index: number) {
    const tapped = this.colorsizeSections[index];
    if (!tapped) return;
    const sections = selectColors(this.colorsizeSections, (section) =>
      section === tapped ? !section.isSelected : this.mutipleSelectEnable && section.isSelected,
    );
    const current = tapped.isSelected ? sections.find(isSelected) : tapped;
    if (!current) return;
    this.colorsizeSections = sections;
    this.currentColorSectionSID = current.sid;
    this.refreshSpoDocIndex();
  }

  @action setMutipleSelectEnable(on: boolean) {
    if (on === this.mutipleSelectEnable) return;
    this.mutipleSelectEnable = on;
    localStorage.save({ key: this.getMutipleSelectEnableKey(), data: on });
    if (!on) this.clearColorSelected();
  }

  /** Leaves only the current colour selected. */
  @action clearColorSelected() {
    this.colorsizeSections = selectColors(this.colorsizeSections, ofColor(this.currentColorSectionSID));
  }

  // Quantities. `replace` sets a quantity to `value`; otherwise `value` is added to it.

  @action private changeQuantities(
    isTarget: (item: SizeItem) => boolean,
    value: number,
    replace: boolean,
    where?: SectionFilter,
  ) {
    this.colorsizeSections = mapItems(
      this.colorsizeSections,
      (item) => (isTarget(item) ? changeQuantity(item, value, replace, this) : item),
      where,
    );
    this.debounceCheckReturnNum();
  }

  private currentItem({ key, mat_propdres_colorid }: SizeItem): SizeItem | undefined {
    const section = this.colorsizeSections.find(ofColor(mat_propdres_colorid));
    return section?.detailItems.find((item) => item.key === key);
  }

  /** Tells the user when a change would make a sale on a bill of returns only. */
  private refusesSale(value: number, replace: boolean, item?: SizeItem): boolean {
    if (!this.isOnlyReturnGoods) return false;
    const current = item && this.currentItem(item);
    const isSale = (current ? quantityAfter(current, value, replace, this.useByGroup) : value) > 0;
    if (isSale) toast.show(i18n.t('billForReturnsOnly'));
    return isSale;
  }

  updateSizeItemNum(item: SizeItem | undefined, value: number, replace = false) {
    if (!item) return;
    this.changeQuantities(({ key }) => key === item.key, value, replace, ofColor(item.mat_propdres_colorid));
  }

  /** A size row of the one-colour view; without `item`, all of its rows. */
  addNumForSizeItem(value: number, item?: SizeItem, replace = false) {
    if (this.refusesSale(value, replace, item)) return;
    const isTarget = (other: SizeItem) => !item || isSameRow(other, item);
    this.changeQuantities(isTarget, value, replace, this.editedColors());
  }

  /** A row of the all-colours list. */
  @action addOrReplaceNumForSizeItem(value: number, item: SizeItem, replace = false) {
    if (isOneHand(item)) {
      this.addOneHandNumForSizeItem(value, item, replace);
      return;
    }
    const current = this.currentItem(item);
    if (!current || this.refusesSale(value, replace, item)) return;
    const isUnchanged = replace && enteredQuantity(current, this.useByGroup) === value;
    this.updateSizeItemNum(item, value, replace);
    if (!isUnchanged && !isReturnItem(item)) this.clearOneHandColorNum(item);
  }

  /** A number entered on a one-hand item at 0 sets every size of its colour; later ones are added to each. */
  addOneHandNumForSizeItem(value: number, oneHand: SizeItem, replace = false) {
    if (this.refusesSale(value, replace, oneHand)) return;
    const sets = replace || (value !== 0 && !this.currentItem(oneHand)?.num);
    this.changeQuantities((item) => !isReturnItem(item), value, sets, ofColor(oneHand.mat_propdres_colorid));
  }

  clearOneHandColorNum(item: SizeItem) {
    this.clearOneHands(ofColor(item.mat_propdres_colorid));
  }

  private clearOneHands(where?: SectionFilter) {
    this.changeQuantities((item) => isOneHand(item) && item.num !== 0, 0, true, where);
  }

  /** The header row of the one-colour view. */
  addNumForSection(value: number, colorId: Id | undefined, replace = false, withReturnItems = false) {
    if (this.refusesSale(value, replace)) return;
    const isTarget = (item: SizeItem) => withReturnItems || !isReturnItem(item);
    this.changeQuantities(isTarget, value, replace, this.editedColors(colorId));
  }

  /** The header row of the all-colours list. */
  @action addNumForAll(value: number, replace = false) {
    if (this.refusesSale(value, replace)) return;
    this.clearOneHands();
    this.changeQuantities((item) => !isReturnItem(item) && !isOneHand(item), value, replace);
  }

  chgNumForSizeItems(items: readonly Pick<SizeItem, 'key'>[], value: number, replace = false) {
    const keys = new Set(items.map(({ key }) => key));
    this.changeQuantities(({ key }) => keys.has(key), value, replace);
  }

  /** Writes quantities without the checks of an entry. */
  @action batchChangeSizeItemNum(lines: readonly ComputedQuantity[]) {
    this.colorsizeSections = lines.reduce(
      (sections, line) => writeQuantity(sections, line, this.useByGroup),
      this.colorsizeSections,
    );
  }

  /** Empties all quantities. In a stock count the items count as not counted again. */
  @action clearAll() {
    this.cancelReturnCheck();
    this.colorsizeSections = mapItems(this.colorsizeSections, (item) =>
      item.num || item.isModify || item.isTyped
        ? { ...withQuantities(item, {}), isModify: false, isTyped: false }
        : item,
    );
  }

  // Return items

  addReturnItem(item: SizeItem, values?: Quantities) {
    this.insertReturnItems(item, ofColor(item.mat_propdres_colorid), values);
  }

  /** The same in every selected colour, when several are edited at once. */
  addReturnItemBatch(item: SizeItem, values?: Quantities) {
    const isOwn = ofColor(item.mat_propdres_colorid);
    const inSelected = this.mutipleSelectEnable && !this.switchShowMode;
    this.insertReturnItems(item, (section) => isOwn(section) || (inSelected && section.isSelected), values);
  }

  @action private insertReturnItems(item: SizeItem, where: SectionFilter, values?: Quantities) {
    if (isOneHand(item)) return;
    this.colorsizeSections = addReturnItems(
      this.colorsizeSections,
      item.mat_propdres_sizeid,
      where,
      (sizeItem) => getNewReturnItem(sizeItem, values),
    );
    this.debounceCheckReturnNum();
  }

  /** Whether a quantity of the row that is typed without a sign is a returned one. */
  takesReturns(item: SizeItem): boolean {
    return isReturnItem(item) || (!this.noBeNegative && this.billLines.showsReturn(item));
  }

  hasReturnItemOfSku(item: SizeItem): boolean {
    const section = this.colorsizeSections.find(ofColor(item.mat_propdres_colorid));
    return !section || hasReturnItem(section.detailItems, item.mat_propdres_sizeid);
  }

  // The feedback-count style: the page starts from the bill's quantities, and its lines replace the bill's

  get useFeedbackCountStyleCheckCase(): FeedbackCheck[] {
    const { bizParamsStore } = this;
    const right = isSalesKind(this.billType) ? kindOf(this.billType)?.rights?.billTools : undefined;
    const isAllowed = () =>
      this.takeSelectCount &&
      !(bizParamsStore.isQuickBilling() && !this.isSizeHeader) &&
      !bizParamsStore.enableSkuPrice() &&
      right !== undefined &&
      this.permissionSvc.hasPermission(right.id);
    return [
      { id: 'params', checker: () => ({ checkResult: isAllowed(), feedbacktexts: [] }) },
      { id: 'billtype', checker: () => ({ checkResult: right !== undefined, feedbacktexts: [] }) },
      { id: 'skus', checker: () => this.billLines.check() },
    ];
  }

  @computed get canUseNewStyle(): boolean {
    return this.useFeedbackCountStyleCheckCase.every(({ checker }) => checker().checkResult);
  }

  /** The bill has another discount. */
  @action followDiscount(maindiscount: Amount | undefined) {
    if (maindiscount === this.routeParam.maindiscount) return;
    this.routeParam = { ...this.routeParam, maindiscount };
    this.prices.followDiscount(maindiscount);
  }

  /** The bill's lines of the style have changed. A price that was typed there replaces that of the page. */
  @action followBill(lines: readonly BillLine[]) {
    this.colorsizeSections = this.billLines.follow(this.colorsizeSections, lines);
    this.prices.takeBillPrices(this.billLines.takeNewPrices(this.colorsizeSections));
  }

  /** Why the bill's quantities are not shown although the settings ask for it. */
  @computed get showFeedbackTextsInfo(): { visible: boolean; feedbacktexts: string[] } {
    const outcomes = this.useFeedbackCountStyleCheckCase.map(({ id, checker }) => ({ id, ...checker() }));
    const feedbacktexts = outcomes.flatMap((outcome) => outcome.feedbacktexts);
    const isWanted = outcomes.every(({ id, checkResult }) => id === 'skus' || checkResult);
    return { visible: isWanted && feedbacktexts.length > 0, feedbacktexts };
  }

  @action initColorSizeItemsNum() {
    clearTimeout(this.restoreTimer);
    this.initColorSizeNumFlag = this.canUseNewStyle;
    if (!this.canUseNewStyle) return;
    this.cancelReturnCheck();
    if (!this.routeParam.isMatToModify) {
      this.colorsizeSections = this.billLines.showQuantities(this.colorsizeSections);
    }
    this.restoreTimer = setTimeout(() => {
      this.initColorSizeNumFlag = false;
    }, RESTORE_QUIET_MS);
  }

  @computed get getChangedPriceText(): string {
    return this.billLines.changedPriceText(this.checkedColorSizeItems);
  }

  // The picked lines

  get takesZero(): boolean {
    return this.bill.billType === BillType.check;
  }

  /** Copies of the items that go to the bill. A stock count also takes what was counted as 0. */
  @computed get checkedColorSizeItems(): SizeItem[] {
    const { takesZero } = this;
    return this.colorsizeSections
      .flatMap(sizeItemsOf)
      .filter((item) => item.num !== 0 || (takesZero && item.isTyped))
      .map(({ oppositePrice, ...item }) => ({
        ...item,
        // Without a list price, a price of 0 gives nothing away: see `isGivenAway`.
        ...(!this.prices.hasListPrice(item) && { originalPrice: 0 }),
        loadLastPriceFlag: item.loadLastPriceFlag ?? this.prices.loadLastPriceFlag,
      }));
  }

  @computed private get totals(): Totals {
    return totalsOf(this.colorsizeSections);
  }

  @computed get totalSumOfCheckedItems(): number {
    return round(this.totals.amount, this.round);
  }

  /** In a packing unit, with its coefficient: "3*12". */
  @computed get totalNumOfCheckedItems(): Amount {
    const num = round(this.totals.num, getNumRound());
    const factor = unitFactor(this.currentUnit ?? {});
    return num !== 0 && factor > 1 ? `${num}*${factor}` : num;
  }

  get enteredGoods(): EnteredGoods {
    return this.billLines.enteredGoods(this.checkedColorSizeItems);
  }

  /** Quantities were entered that are not on the bill. */
  get hasChanges(): boolean {
    return this.enteredGoods.unaddedNum !== 0;
  }

  @computed get groupNumDesc(): string {
    return this.useByGroup ? `(${packsText(this.totals.groupnum)})` : '';
  }

  getTotalNumOfSPU(group: { details?: readonly BillLine[] } | undefined): number {
    return totalNumOf(group?.details);
  }

  /** Of the button that starts a bill with the picked lines; empty without the right to do so. */
  @computed get finishTitle(): string {
    const { billType } = this.bill;
    if (billType === BillType.Purchase) return this.secondfinishTitle;
    if (billType === BillType.PurchaseOrder) {
      const mayOrder = this.permissionSvc.hasPermission(permissionMap.purchaseOrder.add.id);
      return mayOrder && this.bizParamsStore.isSensitiveProvide() ? i18n.t('orderNow') : '';
    }
    if (billType === BillType.check) return i18n.t('countStock');
    return i18n.t(isTransferKind(billType) ? 'goToTransfer' : '_billing._billingButton.gotoBilling');
  }

  /** Of the button that starts a purchase bill. */
  get secondfinishTitle(): string {
    const mayPurchase = this.permissionSvc.hasPermission(permissionMap.purchase.add.id);
    return mayPurchase ? i18n.t('_billing._billingButton.gotoPutInStock') : '';
  }

  /** Whether the page's sum may be shown. */
  getPermission(): boolean {
    if (!isTransferKind(this.bill.billType) || this.isPriceHidden()) return this.canShowPrice(true);
    return this.bizParamsStore.hasSensitiveFieldsPermission('movepricemoney').val === '1';
  }

  @action setConfirming(on: boolean) {
    this.isConfirming = on;
  }

  @action setActiveItemIndex(index: number) {
    this.activeItemIndex = index;
  }

  @action setAddSwitch(on: boolean) {
    this.addSwitch = on;
  }

  // Returns

  get salesBackExpire(): number {
    return this.matSvc.salesBackExpire;
  }

  @computed get negativeNumColorSizeItem(): SizeItem[] {
    return this.checkedColorSizeItems.filter(({ num }) => isReturnedQuantity(num, this.bill.billType));
  }

  /** The warning when more is returned than the partner bought. Rejects when the request fails. */
  checkReturnNum(): Promise<string | undefined> {
    return this.matSvc.checkReturnQuantities(
      this.negativeNumColorSizeItem,
      this.bill.dwid,
      this.bill.billType,
    );
  }

  /** Runs the return check once the entries pause, and shows its warning in a toast. */
  debounceCheckReturnNum() {
    clearTimeout(this.returnCheckTimer);
    this.awaitsReturnCheck = true;
    const isLatest = this.returnChecks.start();
    this.returnCheckTimer = setTimeout(() => {
      if (this.initColorSizeNumFlag) this.debounceCheckReturnNum();
      else void this.warnOfReturns(isLatest);
    }, RETURN_CHECK_DELAY_MS);
  }

  /** Before the page closes or is emptied: the check of the last entries is not lost. */
  finishReturnCheck() {
    if (!this.awaitsReturnCheck) return;
    this.cancelReturnCheck();
    void this.warnOfReturns(() => true);
  }

  private async warnOfReturns(isLatest: () => boolean) {
    // The check only warns, and `MatSvc` has logged a failure.
    const warning = await this.checkReturnNum().catch(() => undefined);
    if (!isLatest()) return;
    this.awaitsReturnCheck = false;
    if (warning) toast.show(warning.trimEnd());
  }

  private cancelReturnCheck() {
    clearTimeout(this.returnCheckTimer);
    this.awaitsReturnCheck = false;
    this.returnChecks.start();
  }
}
