import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { sumField } from '@client/base/math/sumField';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { loadStored } from '@client/base/storage/loadStored';
import { localStorage } from '@client/base/storage/localStorage';
import { enumOf, recordOf } from '@client/base/storage/shapes';
import { groupBy } from '@client/base/util/groupBy';
import { isIdSet } from '@client/base/util/isIdSet';
import { sameId } from '@client/base/util/sameId';
import { permissionMap } from '@client/contract/permissions';
import {
  type GoodsQuery,
  type GoodsRow,
  GoodsSearchLabel,
  SkuPriceBizType,
} from '@client/contract/selectMats';
import type { Id, NamedId } from '@client/contract/session';
import { PagedRows, type PageRequest } from '@client/vek-component/refresh-list/PagedRows';
import { RefreshState } from '@client/vek-component/refresh-list/RefreshState';
import { action, comparer, computed, makeObservable, observable, runInAction } from 'mobx';
import { BillType } from '@/billing/BillType';
import {
  hasPartnerHistory,
  isPurchaseKind,
  isStockKind,
  lastPriceSourceOf,
  skuPriceBizTypeOf,
  takesFixedPrices,
  tradeSideOf,
  usesPurchasePrice,
} from '@/billing/goods/billKinds';
import { MatSvc } from '@/billing/goods/MatSvc';
import type { ChosenStyle, PickOptions, SelectMatsParams } from '@/billing/goods/pickingParams';
import { ownPriceType, PURCHASE_PRICE_TYPE } from '@/billing/goods/priceTypes';
import {
  excessReturnText,
  findExcessReturns,
  isShowToastReturnCountExceedSale,
  skuLabel,
} from '@/billing/goods/returnCheck';
import { SelectMatsApi } from '@/billing/goods/SelectMatsApi';
import { type Amount, type BillLine, getSkuKey, isPriceEmptyOrZero } from '@/billing/lines/billLine';
import {
  findRepeats,
  mergeLines,
  type RepeatCheck,
  replaceLines,
  takeEntry,
} from '@/billing/lines/mergeLines';
import { getPriceSidByPermission } from '@/billing/money/pricing';
import { GoodsBaseDataApi } from '@/core/api/GoodsBaseDataApi';
import { InventoryApi } from '@/core/api/InventoryApi';
import { AppStore } from '@/core/app/AppStore';
import { DBSyncSvc } from '@/core/database/DBSyncSvc';
import { CustomerDao } from '@/core/database/dao/CustomerDao';
import { GoodsDao } from '@/core/database/dao/GoodsDao';
import type { Customer } from '@/core/database/entities/Customer';
import { EmptySearch } from '@/core/database/newRecords';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';
import {
  billPriceType,
  CANCEL_REQUEST_KEY,
  localSelectionOf,
  resolveSelectMatInvId,
  rowOfStyle,
  shouldExcludeCombo,
  withOfferPrices,
} from './goodsQuery';
import {
  type Scene,
  type SearchTypeItem,
  type SortItem,
  scenesOf,
  searchTypesOf,
  searchTypeTitles,
  sortItemsOf,
} from './listOptions';
import {
  type PickedEntry,
  pickedEntriesOf,
  type TakeReturnNum,
  takeReturnNumOf,
  totalNumOf,
} from './pickedLines';
import { SelectMatFilterStore } from './SelectMatFilterStore';

export interface GoodsListRow extends GoodsRow {
  /** The price of the price type, which `price` returns to when the customer changes. */
  listPrice?: string;
  /** The last price of a style with per-SKU prices, or the range of its last prices. */
  priceDesc?: string;
  /** The partner's last price was looked up. */
  loadLastPriceFlag?: boolean;
  checked?: boolean;
}

/** A row with the lines picked of its style. */
export type GoodsListItem = GoodsListRow & PickedEntry;

export interface AttributeSetting {
  show: {
    picture: boolean;
    price: boolean;
    stock: boolean;
    /** Codes of the custom goods properties that are offered as filters. */
    filterCustomProps: string[];
  };
}

/** What the rows of a list show. */
export interface CellLook {
  picture: boolean;
  price: boolean;
  stock: boolean;
  highlight?: string;
}

export interface ActionItem {
  title: string;
  key: string;
  handler: () => void;
}

export const ALL_CLASSES = -1;

const FORMER_ATTRIBUTE_KEY = 'selectMatAttributeSetting';
const NO_LINES: readonly BillLine[] = [];

/** The goods list of a bill. Lines are never changed in place, nor is what cells show of a row. */
@injectable()
export class SelectMatsStore {
  static readonly moduleName = 'SelectMats';

  @observable.ref navigateParam: SelectMatsParams = {};
  @observable.ref dwxx?: Customer;

  /** The loaded rows by style id. */
  readonly pageSize = 20;
  private readonly list = new PagedRows<GoodsListRow>({
    pageSize: this.pageSize,
    keyOf: ({ id }) => String(id),
    keepsRows: true,
  });
  readonly itemsMap = this.list.byKey;
  readonly selectedItemsMap = observable.map<string, PickedEntry>(undefined, { deep: false });
  readonly chooseItemsMap = observable.map<string, ChosenStyle>(undefined, { deep: false });
  readonly lastPriceMap = observable.map<string, string>();

  @observable.ref sceneData: Scene[] = [];
  @observable activeItemIndex = 0;
  @observable.shallow smartSortData: { isExpand: boolean; items: SortItem[] } = {
    isExpand: false,
    items: [],
  };
  @observable.shallow allCategoryData: { isExpand: boolean; items: (NamedId & { checked?: boolean })[] } = {
    isExpand: false,
    items: [],
  };
  @observable searchText = '';
  /** The search text that the loaded rows match. */
  @observable loadedSearchText = '';
  @observable lastSelectType?: GoodsSearchLabel;
  @observable.ref attributeSetting = this.defaultAttributeSetting();
  @observable.ref activedFilterKeys = new Set<string>();
  @observable.ref actionItems: ActionItem[] = [];

  @observable refreshState = RefreshState.Idle;
  @observable isOffline = false;
  /** The goods have been synchronised, so the list may be served from the local database. Known after `setup`. */
  @observable selectSupportLocalParams = false;

  /** What the loaded rows answer: further pages continue this query, whatever has been typed since. */
  private loadedQuery?: GoodsQuery;
  private readonly loads = new LatestRequest();
  private readonly emptySearch = new EmptySearch('goods');
  /** Settles when `setup` has read what it needs. */
  isSetUp?: Promise<unknown>;
  private partnerRead?: Promise<void>;
  private readonly itemOfRow = new WeakMap<GoodsListRow, GoodsListItem>();
  /** The shops that hold the stock of the other shops that goods were listed for. */
  private readonly stockShops = new Map<string, Promise<Id>>();

  constructor(
    readonly userStore: UserStore,
    readonly appStore: AppStore,
    readonly bizParamsStore: BizParamsStore,
    readonly api: SelectMatsApi,
    private readonly dwxxDao: CustomerDao,
    private readonly goodsDao: GoodsDao,
    private readonly dbSyncSvc: DBSyncSvc,
    private readonly goodsBaseDataApi: GoodsBaseDataApi,
    readonly permissionSvc: PermissionSvc,
    readonly matSvc: MatSvc,
    readonly filterStore: SelectMatFilterStore,
    private readonly inventoryApi: InventoryApi,
  ) {
    makeObservable(this);
  }

  // Set-up: `setup`, `setNavigationParam`, `setUpScene`, in this order

  @action setup() {
    this.smartSortData = { isExpand: false, items: sortItemsOf(this.appStore.isVEK) };
    this.allCategoryData = { isExpand: false, items: [] };
    const localCheck = this.dbSyncSvc.isWholeSync().then(
      action((isUnsynchronised) => {
        this.selectSupportLocalParams = !isUnsynchronised;
      }),
    );
    this.isSetUp = Promise.all([localCheck, this.readLastSearchLabel()]);
  }

  /** The bill's lines replace the picked lines. */
  @action setNavigationParam(params: SelectMatsParams = {}) {
    this.updateNavigateParam(params, {});
    this.takeBillLines();
    for (const row of params.checkedIds ?? []) this.chooseItemsMap.set(String(row.id), row);
    if (this.searchTypes.some(({ type }) => type === this.lastSelectType)) this.searchText = '';
  }

  @action takeBillLines(bill: SelectMatsParams = this.navigateParam) {
    this.selectedItemsMap.replace(pickedEntriesOf(bill));
  }

  /** Changes single parameters and keeps the picked lines. */
  @action updateNavigateParam(changes: SelectMatsParams, base = this.navigateParam) {
    const { dwid } = this.navigateParam;
    this.navigateParam = { ...base, ...changes };
    if (sameId(dwid, this.navigateParam.dwid)) return;
    this.dwxx = undefined;
    this.partnerRead = this.readPartner();
    this.dropLastPrices();
  }

  private async readPartner() {
    const { dwid } = this.navigateParam;
    if (!isIdSet(dwid)) return;
    const dwxx = await this.dwxxDao.getCustomerWithID(String(dwid)).catch(() => undefined);
    runInAction(() => {
      if (this.isPartner(dwid)) this.dwxx = dwxx;
    });
  }

  private isPartner(dwid: Id) {
    return sameId(dwid, this.navigateParam.dwid);
  }

  @action setUpScene() {
    this.sceneData = scenesOf(this.appStore.isVEK, this.navigateParam);
    if (!this.sceneData[this.activeItemIndex]) this.activeItemIndex = 0;
  }

  @action setActiveItemIndex(index: number) {
    this.activeItemIndex = index;
  }

  @action setActionItem(item: ActionItem) {
    this.actionItems = [...this.actionItems.filter(({ key }) => key !== item.key), item];
  }

  // Flags

  get quickBilling(): boolean {
    return this.bizParamsStore.isQuickBilling();
  }
  get salesBackExpire(): number {
    return this.matSvc.salesBackExpire;
  }
  get backExpireAllow(): boolean {
    return this.matSvc.backExpireAllow;
  }
  get isSaleGroup(): boolean {
    return this.bizParamsStore.isSaleGroup();
  }
  get takesZero(): boolean {
    return this.navigateParam.billType === BillType.check;
  }

  /** The price type of the listed prices: the bill's, else the partner's, else the default one, within the user's rights. */
  @computed get priceTypeSid(): string {
    const { billType, priceTypeSid } = this.navigateParam;
    if (usesPurchasePrice(billType)) return PURCHASE_PRICE_TYPE;
    const customerPriceKey = ownPriceType(billPriceType(priceTypeSid, this.dwxx?.pricetype));
    const { key } = this.matSvc.getPriceTypeKey({ customerPriceKey });
    return getPriceSidByPermission(key) || key;
  }

  @computed get freeColorSizePriceHidden(): boolean {
    const { billType } = this.navigateParam;
    if (!this.bizParamsStore.isShowMoney()) return true;
    if (isPurchaseKind(billType)) return !this.bizParamsStore.isSensitivePurprice();
    return isStockKind(billType);
  }

  /** A return to the factory lists purchase prices too. */
  get isPriceHidden(): boolean {
    const showsCost = usesPurchasePrice(this.navigateParam.billType);
    return this.freeColorSizePriceHidden || (showsCost && !this.bizParamsStore.isSensitivePurprice());
  }

  /** What the rows show, by the user's setting and rights. */
  @computed.struct get cellLook(): CellLook {
    const { picture, price, stock } = this.attributeSetting.show;
    return {
      picture,
      price: price && !this.isPriceHidden,
      stock: stock && this.permissionSvc.hasPermission(permissionMap.goodsManage.checkInv.id),
      highlight: this.loadedSearchText,
    };
  }

  // Attribute setting, filter keys, categories and sorting

  private storageKey(name: string) {
    return `${this.userStore.getUserIdentifier()}-${name}`;
  }
  getStorageKey(): string {
    return this.storageKey(FORMER_ATTRIBUTE_KEY);
  }
  getSortItemCacheKey(): string {
    return this.storageKey('selectMatSortItem');
  }

  defaultAttributeSetting(): AttributeSetting {
    return { show: { picture: true, price: true, stock: true, filterCustomProps: [] } };
  }

  async loadSavedValue(): Promise<void> {
    const isSetting = recordOf<AttributeSetting>({ show: recordOf() });
    const own = await loadStored(this.getStorageKey(), isSetting);
    const saved = own ?? (await loadStored(FORMER_ATTRIBUTE_KEY, isSetting));
    const setting = { show: { ...this.defaultAttributeSetting().show, ...saved?.show } };
    if (saved && !own) this.saveAttributeSetting(setting);
    else this.applyAttributeSetting(setting);
  }

  saveAttributeSetting(setting: AttributeSetting) {
    this.applyAttributeSetting(setting);
    localStorage.save({ key: this.getStorageKey(), data: setting });
  }

  @action private applyAttributeSetting(setting: AttributeSetting) {
    this.attributeSetting = setting;
    const { filterStore } = this;
    if (String(filterStore.filterCustomProps) === String(setting.show.filterCustomProps)) return;
    filterStore.setCustomProps(setting.show.filterCustomProps);
  }

  async getFieldConfig(): Promise<void> {
    if (!this.userStore.goodsPropsTds) await this.userStore.getSelfView();
    const tds = this.userStore.goodsPropsTds;
    runInAction(() => {
      if (tds) this.activedFilterKeys = new Set(tds.split(','));
    });
  }

  /** Never rejects. */
  async loadCategoryData(): Promise<void> {
    try {
      const { usedmatcls = [] } = await this.goodsBaseDataApi.getUsedMatClass();
      runInAction(() => {
        this.allCategoryData.items = [{ name: i18n.t('allClass'), id: ALL_CLASSES }, ...usedmatcls];
      });
    } catch (error) {
      kwlog(`loadCategoryData: ${error}`);
    }
  }

  @action didCheckCategoryAtIndex(index: number) {
    const { items } = this.allCategoryData;
    this.allCategoryData.items = items.map((item, at) => ({ ...item, checked: at === index }));
  }

  /** Ends the choice of a tab and of a category. Returns whether there was one. */
  @action chooseAll(): boolean {
    const hadChoice =
      this.activeItemIndex > 0 || this.allCategoryData.items.findIndex(({ checked }) => checked) > 0;
    this.activeItemIndex = 0;
    this.didCheckCategoryAtIndex(0);
    return hadChoice;
  }

  /** An index that is not offered checks the default order. */
  @action didCheckSmartSortItemAtIndex(index: number) {
    const { items } = this.smartSortData;
    const checked = items[index] ? index : 0;
    this.smartSortData.items = items.map((item, at) => ({ ...item, checked: at === checked }));
    if (!this.selectSupportLocalParams) localStorage.save({ key: this.getSortItemCacheKey(), data: checked });
  }

  // Search

  showMatCode(): boolean {
    const { bizParamsStore } = this;
    return (
      bizParamsStore.isUseMatCode() &&
      bizParamsStore.hasSensitiveFieldsPermission('matcode_offer').val === '1'
    );
  }

  get totalTypes(): string[] {
    return searchTypeTitles();
  }

  @computed get searchTypes(): SearchTypeItem[] {
    const { billType } = this.navigateParam;
    return searchTypesOf({ isShopMode: this.appStore.isVEK, billType, showMatCode: this.showMatCode() });
  }

  /** The search type that was last chosen, or the first when this bill does not offer it. */
  @computed get searchTypeIndex(): number {
    const index = this.searchTypes.findIndex(({ type }) => type === this.lastSelectType);
    return Math.max(0, index);
  }

  @computed get searchTypeOptions(): string[] {
    return this.searchTypes.map(({ title }) => title);
  }

  get searchPlaceHolder(): string {
    return this.searchTypes[this.searchTypeIndex]?.placeHolder ?? '';
  }

  async readLastSearchLabel(): Promise<void> {
    const type = await loadStored(this.storageKey('selectMatSearchType'), enumOf(GoodsSearchLabel));
    runInAction(() => {
      this.lastSelectType ??= type;
    });
  }

  @action changeSearchType(index: number) {
    const chosen = this.searchTypes[index];
    if (!chosen) return;
    this.lastSelectType = chosen.type;
    this.searchText = '';
    localStorage.save({ key: this.storageKey('selectMatSearchType'), data: chosen.type });
  }

  @action setSearchText(text: string) {
    this.searchText = text;
  }

  // Loading

  @action setRefreshState(state: RefreshState) {
    this.refreshState = state;
  }

  private goodsQuery(): GoodsQuery {
    const { billType, dwid, invid } = this.navigateParam;
    const sort = this.smartSortData.items.find(({ checked }) => checked);
    const category = this.allCategoryData.items.find(({ checked, id }) => checked && id !== ALL_CLASSES);
    return {
      flag: '0',
      invid: resolveSelectMatInvId(invid, this.userStore.user?.invid, this.userStore.bindInvId),
      dwid,
      stylename: this.searchText.trim(),
      searchLabel: this.searchTypes[this.searchTypeIndex]?.type ?? GoodsSearchLabel.styleName,
      searchType: this.sceneData[this.activeItemIndex]?.searchType ?? sort?.searchType,
      sortField: sort?.sortField,
      sortfieldOrder: sort?.sortfieldOrder,
      stdpricetype: this.priceTypeSid,
      ...(usesPurchasePrice(billType) && { purchaseFlag: 1 }),
      ...(shouldExcludeCombo(billType) && { excludeCombo: 1 }),
      ...(category && { classid: category.id }),
      ...this.filterStore.getFilterParam(),
    };
  }

  /** Whether the request is served from the local database. */
  @action getIsOffLine({ jsonparam }: { jsonparam: GoodsQuery }): boolean {
    if (!this.selectSupportLocalParams || this.activeItemIndex !== 0) return false;
    if (this.navigateParam.mode === 'multiChoose') return false;
    this.isOffline = localSelectionOf(jsonparam) !== undefined;
    kwlog(`数据请求：${this.isOffline ? '本地数据库' : '后端接口'}`);
    return this.isOffline;
  }

  /**
   * Loads the first page or the next one and resolves with its rows. Rejects with `CANCEL_REQUEST_KEY` when a newer
   * load replaced it. Last prices, and the stock of local rows, are filled in afterwards.
   */
  async load(refresh: boolean): Promise<readonly GoodsListRow[]> {
    if (!refresh && this.list.isLoading) throw CANCEL_REQUEST_KEY;
    const isLatest = this.loads.start();
    let question: { query: GoodsQuery; isLocal: boolean } | undefined;
    const fetchPage = async ({ pageNo }: PageRequest) => {
      await Promise.all([this.isSetUp, this.partnerRead]);
      if (!question) {
        const query = this.goodsQuery();
        question = { query, isLocal: this.getIsOffLine({ jsonparam: query }) };
      }
      const { query, isLocal } = question;
      const page = isLocal
        ? await this.readPage(query, pageNo)
        : await withOfferPrices(await this.fetchPage(query, pageNo), query);
      const rows: GoodsListRow[] = page.map((row) => ({
        ...row,
        ...(isLocal && { invnum: this.lastStockOf(row, query) }),
        listPrice: row.price,
      }));
      return { rows, show: () => this.pageShown(rows, query, isLocal && pageNo) };
    };
    const rows = await this.list.load(refresh, fetchPage);
    if (!isLatest()) throw CANCEL_REQUEST_KEY;
    return rows;
  }

  /** `localPage`: its number, if the page is from the local database. */
  @action private pageShown(rows: readonly GoodsListRow[], query: GoodsQuery, localPage: number | false) {
    this.loadedQuery = query;
    this.loadedSearchText = query.stylename ?? '';
    this.loadSpuChecked();
    void this.loadLastPrices(rows);
    if (!localPage) return;
    void this.loadStock(rows, query, localPage);
    void this.searchAgain(query);
  }

  /** Another device may have just added the style. The list shows what this one has, and doesn't wait for that. */
  private async searchAgain(query: GoodsQuery) {
    const mayFindMore = await this.emptySearch.mayFindMore(query.stylename ?? '', this.list.rows);
    if (mayFindMore && this.loadedQuery === query) await this.load(true).catch(() => {});
  }

  private async fetchPage(jsonparam: GoodsQuery, curpageno: number): Promise<GoodsRow[]> {
    const params = { doc_sign: 1, curpageno, pagesize: this.pageSize, jsonparam } as const;
    return (await this.api.fetchGoodChooseList(params)).dataList ?? [];
  }

  private async readPage(query: GoodsQuery, pageNo: number): Promise<GoodsRow[]> {
    const { styleRange } = this.userStore.basicDictModel;
    const selection = { ...localSelectionOf(query), styleRange };
    const styles = await this.goodsDao.selectGoods(selection, this.pageSize, (pageNo - 1) * this.pageSize);
    return styles.map((style) => rowOfStyle(style, query));
  }

  /** Replaces those of the rows that are still loaded and differ, since each replaced row is rendered again. */
  @action private updateRows(ids: readonly Id[], changesOf: (row: GoodsListRow) => Partial<GoodsListRow>) {
    for (const id of ids) {
      const row = this.itemsMap.get(String(id));
      if (!row) continue;
      const changed = { ...row, ...changesOf(row) };
      if (!comparer.shallow(row, changed)) this.itemsMap.set(String(id), changed);
    }
  }

  /** The stock that the row showed before a reload, until `loadStock` has the new one. */
  private lastStockOf({ id }: GoodsRow, { invid }: GoodsQuery): string | undefined {
    return sameId(this.loadedQuery?.invid, invid) ? this.itemsMap.get(String(id))?.invnum : undefined;
  }

  /** The shop that holds the stock of a shop. Undefined if that can't be found out. */
  private async stockShopOf(invid: Id | undefined): Promise<Id | undefined> {
    const { user, bindInvId } = this.userStore;
    if (!isIdSet(invid) || sameId(invid, user?.invid)) return bindInvId;
    const key = String(invid);
    const stockShop = this.stockShops.get(key) ?? this.userStore.loadStockShopId(invid);
    this.stockShops.set(key, stockShop);
    return stockShop.catch(() => {
      this.stockShops.delete(key);
      return undefined;
    });
  }

  /** The stock by style id of a page of local rows. */
  private async fetchStock(ids: readonly Id[], query: GoodsQuery, pageNo: number) {
    const [shopId, { dataList = [] }] = await Promise.all([
      this.stockShopOf(query.invid),
      this.inventoryApi.fetchCurrentSPUInvList({ pagesize: 0, styleids: ids.join() }),
    ]);
    const stocked = dataList.filter(({ invid }) => sameId(invid, shopId));
    if (stocked.length || this.userStore.invByStock.some(({ id }) => sameId(id, shopId))) {
      // A style that the shop never had has no row. A row lacks the figure if the user may not see it.
      const none = ids.map((id) => [String(id), '0'] as const);
      return new Map([...none, ...stocked.map(({ styleid, invnum }) => [String(styleid), invnum] as const)]);
    }
    // The user may not see this shop in stock reports, but in a goods list, as for a requisition.
    const listed = new Map(
      (await this.fetchPage(query, pageNo)).map(({ id, invnum }) => [String(id), invnum]),
    );
    const unlisted = ids.filter((id) => !listed.has(String(id)));
    return new Map([...listed, ...(await this.fetchSkuStock(unlisted, shopId ?? query.invid))]);
  }

  /** For local rows that are on another page of the service, as goods with equal prices may be. Never rejects. */
  private async fetchSkuStock(ids: readonly Id[], invid: Id | undefined) {
    if (!ids.length) return [];
    const filter = { pagesize: 0, propdresStyleFlag: 0, propdresStyleids: ids.join(), invid } as const;
    const { dataList = [] } = await this.inventoryApi
      .fetchCurrentInvList(filter)
      .catch(() => ({ dataList: [] }));
    const shown = dataList.filter(({ invnum }) => invnum !== undefined);
    return [...groupBy(shown, ({ styleid }) => String(styleid))].map(
      ([id, skus]) => [id, String(sumField(skus, 'invnum'))] as const,
    );
  }

  /** The local database has no stock. Without a connection the rows keep what they show. */
  private async loadStock(rows: readonly GoodsRow[], query: GoodsQuery, pageNo: number) {
    if (!rows.length || !this.cellLook.stock) return;
    const ids = rows.map(({ id }) => id);
    const stock = await this.fetchStock(ids, query, pageNo).catch(() => undefined);
    if (this.loadedQuery !== query || !stock) return;
    this.updateRows(ids, ({ id }) => ({ invnum: stock.get(String(id)) }));
  }

  @computed get items(): GoodsListItem[] {
    return this.list.rows.map((row) => this.withPicked(row));
  }

  /** The keys of the items. They keep their identity while only the contents of rows change. */
  @computed({ equals: comparer.shallow }) get itemIds(): string[] {
    return [...this.itemsMap.keys()].map(String);
  }

  itemOf(id: string): GoodsListItem | undefined {
    const row = this.itemsMap.get(id);
    return row && this.withPicked(row);
  }

  /** An item keeps its identity until its row or its picked lines change. */
  private withPicked(row: GoodsListRow): GoodsListItem {
    const details = this.pickedLinesOf(row.id);
    const known = this.itemOfRow.get(row);
    if (known?.details === details) return known;
    const item = { ...row, details };
    this.itemOfRow.set(row, item);
    return item;
  }

  // Last prices

  private async loadLastPrices(rows: readonly GoodsRow[]) {
    const { dwid, billType } = this.navigateParam;
    if (!isIdSet(dwid)) return;
    // A special-price style is sold neither at a last price nor at a fixed one.
    const ordinary = rows.filter(({ special }) => !sameId(special, 1));
    if (this.bizParamsStore.isFixDiscount() && takesFixedPrices(billType))
      return this.loadFixedPrices(ordinary.map(({ id }) => id));
    if (!hasPartnerHistory(billType) || !this.bizParamsStore.getUseLastSalePrice()) return;
    const isPerSku = (row: GoodsRow) => this.bizParamsStore.enableSkuPrice() && sameId(row.skuPriceFlag, 1);
    await Promise.all([
      this.loadSkuLastPrice(ordinary.filter(isPerSku).map(({ id }) => id)),
      this.loadSpuLastPrice(ordinary.filter((row) => !isPerSku(row)).map(({ id }) => id)),
    ]);
  }

  /** For styles with per-SKU prices. Never rejects. */
  loadSkuLastPrice(styleids: Id[], dwid = this.navigateParam.dwid): Promise<void> {
    const { billType } = this.navigateParam;
    return this.applyLastPrices(
      styleids,
      dwid,
      async (dwId) => {
        const source = skuPriceBizTypeOf(billType);
        // The default for a provider.
        const biztype = source === SkuPriceBizType.purchase ? undefined : source;
        const shopid = this.userStore.user?.invid;
        const jsonParam = { dwId, shopid, styleids, priceType: this.priceTypeSid, biztype };
        const { data } = await this.api.fetchSpuBatchLastPriceInSkuPriceMode({ jsonParam });
        return (data?.rows ?? []).map(({ styleId, priceMin, priceMax }) => [styleId, priceMin, priceMax]);
      },
      (text) => (text.includes('~') ? { priceDesc: text } : { priceDesc: text, price: text }),
    );
  }

  /** Never rejects. */
  loadSpuLastPrice(styleids: Id[], dwid = this.navigateParam.dwid): Promise<void> {
    const { billType, pk } = this.navigateParam;
    return this.applyLastPrices(
      styleids,
      dwid,
      async (partner) => {
        const { dataList = [] } = await this.api.fetchSpuBatchLastPrice({
          dwid: partner,
          shopid: this.userStore.user?.invid,
          styleids: styleids.join(','),
          ...lastPriceSourceOf(billType),
          ...(pk && { pk }),
        });
        return dataList.map(({ styleid, price }) => [styleid, price]);
      },
      (price) => ({ price }),
    );
  }

  private loadFixedPrices(styleids: Id[]): Promise<void> {
    return this.applyLastPrices(
      styleids,
      this.navigateParam.dwid,
      async (dwid) => {
        const { dataList = [] } = await this.api.fetchFixedSalePriceBatch({
          dwid,
          shopid: this.userStore.user?.invid,
          styleids: styleids.join(','),
          pricetype: this.priceTypeSid,
        });
        return dataList.map(({ styleId, price }) => [styleId, price]);
      },
      (price) => ({ price }),
    );
  }

  /** `request` gives the price, or the lowest and the highest one. A price of 0 is ignored, as it is on the bill. */
  private async applyLastPrices(
    styleids: readonly Id[],
    dwid: Id | undefined,
    request: (dwid: Id) => Promise<[styleId: Id, ...prices: Amount[]][]>,
    fieldsOf: (price: string) => Partial<GoodsListRow>,
  ) {
    if (!styleids.length || !isIdSet(dwid)) return;
    const partner = this.navigateParam.dwid;
    try {
      const prices = new Map<string, string>();
      for (const [styleId, ...found] of await request(dwid)) {
        const texts = found.filter((price) => !isPriceEmptyOrZero(price)).map(String);
        if (texts.length) prices.set(String(styleId), [...new Set(texts)].join('~'));
      }
      if (!sameId(partner, this.navigateParam.dwid)) return;
      runInAction(() => {
        this.lastPriceMap.merge(prices);
        this.updateRows(styleids, ({ id }) => {
          const price = prices.get(String(id));
          return price ? fieldsOf(price) : {};
        });
        this.flagLastPrices(styleids, true);
      });
    } catch (error) {
      kwlog(`last prices of the goods list: ${error}`);
    }
  }

  /** Changes rows in place: no cell shows the flag, and a replaced row would be rendered again. */
  private flagLastPrices(styleids: readonly Id[], loadLastPriceFlag: boolean | undefined) {
    for (const id of styleids) {
      const row = this.itemsMap.get(String(id));
      if (!row) continue;
      row.loadLastPriceFlag = loadLastPriceFlag;
      this.withPicked(row).loadLastPriceFlag = loadLastPriceFlag;
    }
  }

  private dropLastPrices() {
    const ids = [...this.itemsMap.keys()];
    this.lastPriceMap.clear();
    this.updateRows(ids, ({ listPrice }) => ({ price: listPrice, priceDesc: undefined }));
    this.flagLastPrices(ids, undefined);
  }

  /** The bill has a new customer. Never rejects. */
  async refreshLastPriceForList(dwid: Id | undefined): Promise<void> {
    this.updateNavigateParam({ dwid });
    this.setUpScene();
    await this.partnerRead;
    await this.loadLastPrices(this.list.rows);
  }

  // Choosing styles

  @computed get checkedRows(): ChosenStyle[] {
    return [...this.chooseItemsMap.values()];
  }

  @action checkAll(checked: boolean) {
    if (!checked) this.chooseItemsMap.clear();
    for (const row of this.list.rows) this.setChecked(row, checked);
  }

  @action checkedModelForID(id: Id) {
    const row = this.itemsMap.get(String(id));
    if (row) this.setChecked(row, !row.checked);
  }

  private setChecked(row: GoodsListRow, checked: boolean) {
    const changed = { ...row, checked };
    this.itemsMap.set(String(row.id), changed);
    if (checked) this.chooseItemsMap.set(String(row.id), changed);
    else this.chooseItemsMap.delete(String(row.id));
  }

  @action loadSpuChecked() {
    const unmarked = [...this.chooseItemsMap.keys()].filter((id) => !this.itemsMap.get(id)?.checked);
    this.updateRows(unmarked, () => ({ checked: true }));
  }

  // Picked lines

  pickedLinesOf(styleId: Id): readonly BillLine[] {
    return this.selectedItemsMap.get(String(styleId))?.details ?? NO_LINES;
  }

  /** Replaces the picked lines of a style; without lines the style is no longer picked. */
  @action setDetailsForSpu(styleId: Id, details: readonly BillLine[]) {
    if (details.length) this.selectedItemsMap.set(String(styleId), { details });
    else this.selectedItemsMap.delete(String(styleId));
  }

  addDetailsForSpu(styleId: Id, lines: readonly BillLine[], { isReplace, isDisableMerge }: PickOptions = {}) {
    const held = this.pickedLinesOf(styleId);
    const details = (isReplace ? replaceLines : mergeLines)(held, lines, {
      take: takeEntry,
      keepRestNum: this.navigateParam.isChgRestNum,
      keepsGifts: tradeSideOf(this.navigateParam.billType) !== undefined,
      byGroup: this.isSaleGroup,
      appendOnly: isDisableMerge || !held.length,
    });
    this.setDetailsForSpu(styleId, details);
  }

  @action deleteExpireSkusForBack(lines: readonly BillLine[]) {
    for (const overdue of lines) {
      const styleId = overdue.mat_propdres_styleid;
      const kept = this.pickedLinesOf(styleId).filter((line) => getSkuKey(line) !== getSkuKey(overdue));
      this.setDetailsForSpu(styleId, kept);
    }
  }

  @computed get checkedSkus(): BillLine[] {
    return [...this.selectedItemsMap.values()].flatMap(({ details }) => details);
  }

  @computed get totalNumOfCheckedSKUs(): number {
    return totalNumOf(this.checkedSkus);
  }

  hasRepeatSKU(lines: readonly BillLine[]): RepeatCheck {
    return findRepeats(this.checkedSkus, lines);
  }

  getTotalNumOfSPU(row: { id: Id } & Partial<PickedEntry>): number {
    return totalNumOf(row.details ?? this.pickedLinesOf(row.id));
  }

  getTakeReturnNumOfSPU(row: { id: Id } & Partial<PickedEntry>): TakeReturnNum | undefined {
    return takeReturnNumOf(row.details ?? this.pickedLinesOf(row.id));
  }

  /** The mark of a picked style: its quantity, or both directions when it has returns. */
  getPickedText(row: { id: Id } & Partial<PickedEntry>): string | undefined {
    const directions = this.getTakeReturnNumOfSPU(row);
    if (!directions) return undefined;
    return directions.returnNum ? directions.leftTopText.trim() : `×${this.getTotalNumOfSPU(row)}`;
  }

  /** The warning when the line returns more than the partner bought. Rejects when the request fails. */
  async checkReturnNum(line: BillLine): Promise<string | undefined> {
    const { dwid = '', billType } = this.navigateParam;
    const bizParamStore = this.bizParamsStore;
    if (!isShowToastReturnCountExceedSale({ dwid, num: line.num, billType, bizParamStore })) return undefined;
    const excess = findExcessReturns([line], await this.matSvc.loadPurchases([line], dwid));
    return excessReturnText(excess, () => `${joinTexts([line.mat_propdres_style_name, skuLabel(line)])}\n`);
  }
}
