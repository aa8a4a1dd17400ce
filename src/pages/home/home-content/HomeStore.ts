import { injectable } from '@client/base/container/storeContainer';
import { ChosenPeriod } from '@client/base/date/ChosenPeriod';
import { dateUtil } from '@client/base/date/dateUtil';
import { i18n } from '@client/base/i18n/i18n';
import { numberOf } from '@client/base/math/numberOf';
import { numberUtil } from '@client/base/math/numberUtil';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { netRequest } from '@client/base/request/netRequest';
import { loadStored } from '@client/base/storage/loadStored';
import { localStorage } from '@client/base/storage/localStorage';
import { isId, isText, listOf } from '@client/base/storage/shapes';
import { sameId } from '@client/base/util/sameId';
import { HOME_FIGURES, type HomePageData, type HotGoodsRow, MarketMode } from '@client/contract/home';
import type { Id, ShopEntry } from '@client/contract/session';
import { type Birthday, WHOLE_BACKLOG } from '@client/contract/tasks';
import { PagedRows, type PageRequest } from '@client/vek-component/refresh-list/PagedRows';
import { RefreshState } from '@client/vek-component/refresh-list/RefreshState';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import { BillType } from '@/billing/BillType';
import type { PickOptions } from '@/billing/goods/pickingParams';
import { type BillLine, getSKUKey, getSkuKey } from '@/billing/lines/billLine';
import type { GoodsRemoved } from '@/billing/lines/lineEvents';
import { mergeLines, takeEntry } from '@/billing/lines/mergeLines';
import { inBaseUnit } from '@/billing/lines/units';
import { exactLineAmount } from '@/billing/money/lineAmount';
import type { SelectListRow } from '@/components/modal-select-list/ModalSelectListView';
import { TaskApi } from '@/core/api/TaskApi';
import { GoodsDao } from '@/core/database/dao/GoodsDao';
import { DocSvc } from '@/core/documents/DocSvc';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import type { HomeFunction } from '@/core/params/catalogues';
import { UserStore } from '@/core/session/UserStore';
import { totalNumOf } from '@/pages/select-mat-flow/list/pickedLines';
import { getFunctionItemsByKeys } from '../functions/functionTable';
import { HomeApi } from '../HomeApi';
import { DEFAULT_CENTER_KEYS, defaultHeaderKeys, parseClassicMenu } from '../home-custom/classicMenu';
import { HomeFuncSortStore } from '../home-custom/HomeFuncSortStore';
import { type HotGoodsOptions, readHotGoodsRecord } from '../hot-goods-setting/hotGoodsOptions';
import { birthdaysOf } from '../tasks/birthdaysOf';
import { FIRST_DAY } from './DateRangeCalendar';

/** A best seller, completed from the local goods table. */
export interface HotGoods extends HotGoodsRow {
  colorids?: string;
  sizeids?: string;
  /** The picked lines. */
  details?: readonly BillLine[];
}

interface HomeShop {
  id: string;
  title: string;
  subTitle: string;
  originData: ShopEntry;
}

const NO_FIGURES = Object.fromEntries(HOME_FIGURES.map((field) => [field, 0])) as HomePageData;

const hasQuantity = ({ num }: BillLine) => numberOf(num) !== 0;
const isSecure = (url: string) => url.startsWith('https');

/** The home's figures, function rows and best sellers, and the lines picked from those. */
@injectable()
export class HomeStore implements HotGoodsOptions {
  @observable.struct homePageData = NO_FIGURES;
  /** Whether `homePageData` has been loaded for the chosen dates and shops. */
  @observable hasFigures = false;
  @observable.struct birthDayUser: Birthday[] = [];
  @observable isClawboxBound = false;

  readonly allShopsMap = observable.map<string, HomeShop>({}, { deep: false });
  readonly localSelectShopIds = observable.set<string>();
  hasLocalShopIds = false;

  @observable.ref headerListKeys: string[];
  @observable.ref centerActionListKeys = [...DEFAULT_CENTER_KEYS];

  readonly pageSize = 25;
  private readonly hotGoods = new PagedRows<HotGoods>({
    pageSize: this.pageSize,
    keyOf: ({ id }) => String(id),
  });
  /** By style id. Rows are immutable, and only those of `selectedItemsMap` hold picks. */
  readonly itemsMap = this.hotGoods.byKey;
  readonly selectedItemsMap = observable.map<string, HotGoods>({}, { deep: false });
  @observable searchText = '';
  /** The page was pulled down. */
  @observable private isPulled = false;
  @observable goodsCanAdd = false;
  @observable isShowScrollTop = false;
  maxSize = 50;
  marketMode: string = MarketMode.threeMonths;
  customMarketDate1 = '';
  customMarketDate2 = '';

  private readonly period = new ChosenPeriod();
  private readonly figureRequests = new LatestRequest();
  /** The dates and shops of the last request for figures. */
  private figureScope = '';

  constructor(
    readonly bizParamsStore: BizParamsStore,
    private readonly homeApi: HomeApi,
    private readonly dao: GoodsDao,
    readonly docSvc: DocSvc,
    readonly homeFuncSortStore: HomeFuncSortStore,
    private readonly taskApi: TaskApi,
    readonly userStore: UserStore,
  ) {
    this.headerListKeys = this.getDefaultHeaderListKeys();
    makeObservable(this);
    this.loadShops();
  }

  // Figures

  get startDate(): string {
    return this.period.start;
  }
  get endDate(): string {
    return this.period.end;
  }

  setDates(start: string, end: string) {
    if (start !== FIRST_DAY) return this.period.chooseDates({ start, end });
    this.period.choose({ start, end }, () => ({ start, end: dateUtil.currentDate() }));
  }

  /** Loads the figures and the birthdays. Never rejects. */
  async loadHomePageData(): Promise<void> {
    const isLatest = this.figureRequests.start();
    this.period.moveOn();
    try {
      if (!this.hasLocalShopIds) await this.loadSelectShops();
      const shopIds = this.showShopSelect ? [...this.localSelectShopIds] : [];
      const jsonParam = { prodate1: this.startDate, prodate2: this.endDate, shopIds };
      this.hideOtherFigures(JSON.stringify(jsonParam));
      const { data } = await this.homeApi.homePageData({ jsonParam });
      if (!isLatest()) return;
      runInAction(() => {
        this.homePageData = { ...NO_FIGURES, ...data };
        this.hasFigures = true;
      });
      const backlog = await this.taskApi.loadTaskData({ needsMark: WHOLE_BACKLOG });
      runInAction(() => {
        if (isLatest()) this.birthDayUser = birthdaysOf(backlog.data?.birthday);
      });
    } catch (error) {
      kwlog(`获取首页数据失败${error}`);
    }
  }

  @action private hideOtherFigures(scope: string) {
    if (scope !== this.figureScope) this.hasFigures = false;
    this.figureScope = scope;
  }

  /** Never rejects. */
  async loadClawboxBindStatus(): Promise<void> {
    if (!this.userStore.isGM || !this.bizParamsStore.showAILobster()) return;
    const { sn = '', epid = '', id } = this.userStore.user ?? {};
    try {
      const { bound } = await this.homeApi.fetchBindStatus({ sn, epid, user_id: id });
      this.setClawboxBound(bound === true);
    } catch (error) {
      kwlog(`获取爪子机绑定状态失败${error}`);
    }
  }

  @action setClawboxBound(isBound: boolean) {
    this.isClawboxBound = isBound;
  }

  /** The base URL, or an HTTPS line if that is not one. */
  getBaseUrl(): string {
    const baseUrl = netRequest.getBaseUrl();
    return [baseUrl, ...(netRequest.getRequestConfig().serverList ?? [])].find(isSecure) ?? baseUrl;
  }

  // Shops

  @computed get showShopSelect(): boolean {
    const isSwitchOn = this.bizParamsStore.isHomeSupportShopSelect();
    kwlog(`isSwitchOn == ${isSwitchOn}`);
    return isSwitchOn && this.userStore.isGM;
  }

  private get shopsKey() {
    return `homeSelectShopsIds-${this.userStore.user?.id}`;
  }

  /** Holds the company of the stored choice, because users of two companies can have the same id. */
  private get shopsCompanyKey() {
    return `${this.shopsKey}-company`;
  }

  @action loadShops() {
    this.allShopsMap.clear();
    for (const shop of this.userStore.basicDictModel.invbyuser ?? []) {
      const id = String(shop.id);
      this.allShopsMap.set(id, { id, title: shop.name, subTitle: '', originData: shop });
    }
  }

  /** Without a stored choice all shops are chosen. */
  async loadSelectShops(): Promise<void> {
    const ownCompany = String(this.userStore.epid);
    const [stored, company = ownCompany] = await Promise.all([
      loadStored(this.shopsKey, listOf(isId)),
      loadStored(this.shopsCompanyKey, isText),
    ]);
    const own = company === ownCompany ? stored : undefined;
    if (own) this.hasLocalShopIds = true;
    // A shop may have opened since.
    else this.loadShops();
    runInAction(() => this.localSelectShopIds.replace(own?.map(String) ?? [...this.allShopsMap.keys()]));
  }

  getShops(): SelectListRow<HomeShop>[] {
    if (!this.allShopsMap.size) this.loadShops();
    return [...this.allShopsMap.values()].map((shop) => ({
      title: shop.title,
      checked: !this.hasLocalShopIds || this.localSelectShopIds.has(shop.id),
      data: shop,
    }));
  }

  @action async saveSelectShops(entries: readonly SelectListRow<HomeShop>[]) {
    const ids = entries.map(({ data }) => data.id);
    // All shops are stored as no choice, so that they include a shop that opens later.
    this.hasLocalShopIds = ids.length < this.allShopsMap.size;
    this.localSelectShopIds.replace(ids);
    if (!this.hasLocalShopIds) return localStorage.remove({ key: this.shopsKey });
    await Promise.all([
      localStorage.save({ key: this.shopsKey, data: ids }),
      localStorage.save({ key: this.shopsCompanyKey, data: String(this.userStore.epid) }),
    ]);
  }

  // Function rows

  @computed get headerList(): HomeFunction[] {
    return getFunctionItemsByKeys(this.headerListKeys, this.bizParamsStore.functionList);
  }

  get centerActionList(): HomeFunction[] {
    return [
      ...getFunctionItemsByKeys(this.centerActionListKeys, this.bizParamsStore.functionList),
      ...this.moreItems,
    ];
  }

  /** The way to all functions, which a check account does not have. */
  get moreItems(): HomeFunction[] {
    if (this.userStore.isCheckAccount) return [];
    return [
      { key: 'AllFunction', screen: 'AllFunction', name: i18n.t('more'), source: 'grid', permissionKey: '' },
    ];
  }

  getDefaultHeaderListKeys(): string[] {
    return defaultHeaderKeys(this.bizParamsStore);
  }

  @action resetActionBtnKeys() {
    this.headerListKeys = this.getDefaultHeaderListKeys();
    this.centerActionListKeys = [...DEFAULT_CENTER_KEYS];
  }

  async actionBtnInit(): Promise<void> {
    const { headerKeys, centerKeys } = parseClassicMenu(await this.userStore.getCustomHomePageConfig());
    if (!headerKeys) return this.resetActionBtnKeys();
    runInAction(() => {
      this.headerListKeys = headerKeys;
      this.centerActionListKeys = centerKeys ?? this.centerActionListKeys;
    });
  }

  // Best sellers

  @computed get items(): HotGoods[] {
    return this.hotGoods.rows.map((row) => this.selectedItemsMap.get(String(row.id)) ?? row);
  }

  /** The last page that has loaded. */
  get pageNo(): number {
    return this.hotGoods.pageNo;
  }

  /** Also true before the first request. */
  get isLoadingGoods(): boolean {
    return this.hotGoods.isLoading || !this.hotGoods.wasRequested;
  }

  /** A first page shows that it is loading only after a pull. */
  get refreshState(): RefreshState {
    if (this.isPulled) return RefreshState.HeaderRefreshing;
    const { stateAfterAlert } = this.hotGoods;
    return stateAfterAlert === RefreshState.HeaderRefreshing ? RefreshState.Idle : stateAfterAlert;
  }

  @action setSearchText(text: string) {
    this.searchText = text;
  }

  @action setRefreshState(state: RefreshState) {
    this.isPulled = state === RefreshState.HeaderRefreshing;
  }

  @action setShowScrollTop(isShown: boolean) {
    this.isShowScrollTop = isShown;
  }

  @action setHotGoodsOptions(options: Partial<HotGoodsOptions>) {
    Object.assign(this, options);
  }

  async getHotGoodsParamsSetting(): Promise<void> {
    this.setHotGoodsOptions(readHotGoodsRecord((await this.homeApi.getHotGoodsSetting()).data));
  }

  /** Loads the first or the next page and resolves with its rows. */
  load(refresh = false): Promise<readonly HotGoods[]> {
    const { marketMode, customMarketDate1, customMarketDate2 } = this;
    const query = {
      stylename: this.searchText,
      stdpricetype: this.bizParamsStore.value('default_stdprice'),
      invid: this.userStore.user?.invid,
      marketMode,
      ...(marketMode === MarketMode.custom && { customMarketDate1, customMarketDate2 }),
    };
    const fetchPage = async ({ pageNo: curpageno, pageSize: pagesize }: PageRequest) => {
      const params = { ...query, curpageno, pagesize, doc_sign: 1 } as const;
      const { dataList = [] } = await this.homeApi.fetchGoodsBySalesnum(params);
      const isFull = this.maxSize > 0 && (curpageno + 1) * pagesize > this.maxSize;
      const rows = await this.withLocalRecords(dataList);
      return { rows, isLast: isFull || !dataList.length, show: () => this.updatePicked(rows) };
    };
    return this.hotGoods.load(refresh, fetchPage, query);
  }

  async loadMore(): Promise<void> {
    await this.load();
  }

  /** Styles that the local table lacks are left out, because they could not be picked. */
  private async withLocalRecords(rows: HotGoodsRow[]): Promise<HotGoods[]> {
    const styles = await this.dao.getGoodsWithIDs(rows.map(({ id }) => id));
    const digits = this.bizParamsStore.getPriceRound();
    return rows.flatMap((row) => {
      const style = styles.find(({ id }) => sameId(id, row.id));
      if (!style) return [];
      const { name, code, colorids, sizeids } = style;
      const price = row.price && String(numberUtil.toFixed(row.price, digits));
      return {
        ...row,
        name,
        code,
        colorids,
        sizeids,
        price,
        fileid: style.fileid ?? '',
        special: style.special ?? '',
      };
    });
  }

  /** The picked styles take over the new figures. */
  @action private updatePicked(rows: readonly HotGoods[]) {
    for (const row of rows) {
      const id = String(row.id);
      const details = this.selectedItemsMap.get(id)?.details;
      if (details) this.selectedItemsMap.set(id, { ...row, details });
    }
  }

  // Picks

  readonly getSkuKey = getSkuKey;

  @computed get checkedModels(): HotGoods[] {
    return [...this.selectedItemsMap.values()];
  }

  @computed get checkedSkus(): BillLine[] {
    return this.checkedModels.flatMap(({ id, name, fileid, details = [] }) =>
      details.filter(hasQuantity).map((line) => ({
        ...line,
        mat_propdres_styleid: id,
        mat_propdres_style_name: name,
        mat_propdres_style_fileid: fileid,
      })),
    );
  }

  @computed get selectedCount(): number {
    return totalNumOf(this.checkedSkus);
  }

  getTotalNumOfSPU(row?: HotGoods): number {
    return totalNumOf(row?.details);
  }

  @action addDetailsForSpu(
    styleId: Id,
    lines: readonly BillLine[],
    { isReplace, isDisableMerge }: PickOptions = {},
  ) {
    const id = String(styleId);
    const row = this.selectedItemsMap.get(id) ?? this.itemsMap.get(id);
    if (!row) return;
    const held = isReplace ? [] : (row.details ?? []).filter(hasQuantity);
    const details = mergeLines(held, lines, {
      take: takeEntry,
      byGroup: this.bizParamsStore.isSaleGroup(),
      appendOnly: isDisableMerge,
    });
    this.selectedItemsMap.set(id, { ...row, details });
  }

  /** Sets the pieces of the first line of a SKU, or of all lines of the row. */
  @action resetSpuNum(row: HotGoods, num = 0, groupnum = 1, skuKey?: string) {
    const lines = row.details ?? [];
    const target = lines.find((line) => getSKUKey(line) === skuKey);
    const details = lines.map((line) => {
      if (skuKey && line !== target) return line;
      const changed = { ...inBaseUnit(line), num, ...(skuKey && { groupnum }) };
      return { ...changed, total: exactLineAmount(changed) };
    });
    this.selectedItemsMap.set(String(row.id), { ...row, details });
  }

  /** Clears the picks of one style, or all picks. */
  @action onRestSelectedData(styleId?: Id) {
    if (styleId === undefined) this.selectedItemsMap.clear();
    else this.selectedItemsMap.delete(String(styleId));
  }

  /** Applies a removal or a new quantity that a bill form reports. */
  followBill({ spuId, skuKey, num, groupnum, billType }: GoodsRemoved) {
    if (spuId !== undefined && billType === BillType.Sale) return this.onRestSelectedData(spuId);
    // The key of a deleted line has its index as a fourth part.
    const ids = skuKey?.split('_').slice(0, 3) ?? [];
    const row = this.selectedItemsMap.get(ids[0] ?? '');
    if (row) this.resetSpuNum(row, num, groupnum, ids.join('_'));
  }
}
