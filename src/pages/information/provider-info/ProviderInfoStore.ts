/*
 * Keeps one provider's record, the filters for shop and period, and the purchase data fetched for
 * them. Requests take their parameters from `scope`, `period` and the selected column at the
 * moment they start. Setters only change the filters, so callers have to load afterwards. Amounts
 * of the figures and goods are masked as responses arrive, so what the store holds is already fit
 * to show. Rows of goods are paged separately from the other data, which is replaced as a whole.
 */
import { injectable } from '@client/base/container/storeContainer';
import { ChosenPeriod } from '@client/base/date/ChosenPeriod';
import { convertRangeToDate, type Period, TimeRangeValue } from '@client/base/date/periods';
import { i18n } from '@client/base/i18n/i18n';
import { LatestRequest } from '@client/base/request/LatestRequest';
import type { ProviderRecord, PurchaseScope } from '@client/contract/providers';
import type { GlyphName } from '@client/vek-component/icon/svgData';
import { PagedRows, type PageRequest } from '@client/vek-component/refresh-list/PagedRows';
import type { RefreshState } from '@client/vek-component/refresh-list/RefreshState';
import { pressColumn, type SortableColumn } from '@client/vek-component/table/columnSort';
import type { TableViewColumn } from '@client/vek-component/table/TableView';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import { largestSlices, PIE_COLORS, type PieSlice } from '@/components/charts/chartData';
import { showLatest } from '@/components/shop-period/showLatest';
import type { ShopChoice } from '@/components/shop-selector/shopOptions';
import { ProviderApi } from '@/core/api/ProviderApi';
import { UserApi } from '@/core/api/UserApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { seesAmounts } from '@/core/params/visibleAmount';
import { loadFieldView } from '@/core/session/loadFieldView';
import { UserStore } from '@/core/session/UserStore';
import { StatementsStoreClassic } from '../statements/StatementsStoreClassic';
import {
  type GoodsItem,
  goodsColumns,
  goodsItemOf,
  HIDDEN_AMOUNT,
  type InfoRow,
  infoRowsOf,
  type PurchaseFigure,
  purchaseFiguresOf,
} from './providerFigures';

export interface Shortcut {
  /**
   * The page calls the action named by this key, so the two sets of names have to match.
   */
  key: 'purchasePending' | 'purchaseBills' | 'purchaseOrder' | 'pay';
  title: string;
  icon: GlyphName;
  label?: string;
}

const { t } = i18n;
/**
 * Stands for all shops inside the store only. Requests leave the shop out or send it empty
 * instead.
 */
const ALL_SHOPS = '0';

/**
 * A function, so the range is worked out when it is called and not once when the module loads.
 */
export const defaultPeriod = () => convertRangeToDate(TimeRangeValue.LAST_3_MONTHS);

/** One provider's record and purchase figures. Responses for a shop, period or order that was left are dropped. */
@injectable()
export class ProviderInfoStore {
  /**
   * Has to be set before any load, since every request is built from it. It is not observable, so
   * changing it refreshes nothing by itself.
   */
  id = '';
  readonly menuCode = 'altimo_provider_prop';
  readonly pieColorArray = PIE_COLORS;

  @observable activeTabIndex = 0;
  @observable.ref providerItem?: ProviderRecord;
  @observable.ref customerInfoRows: readonly InfoRow[] = [];
  /** The pieces still to be received on purchase orders. */
  @observable diffnum?: string;

  @observable currentShopId = ALL_SHOPS;
  @observable currentShopName = '';
  private readonly dates = new ChosenPeriod(defaultPeriod);

  /**
   * These lists are replaced whole on each response, so tracking the reference is enough. Changing
   * one in place would not redraw anything.
   */
  @observable.ref basicData: readonly PurchaseFigure[] = [];
  @observable.ref classData: readonly { main_type: string; num: string }[] = [];
  @observable.ref goodsSpreadData: readonly { name: string; num: string }[] = [];
  /**
   * Also holds the sort order, which is read back from the column marked `selected`.
   */
  @observable.ref columns: readonly TableViewColumn<GoodsItem>[];

  private readonly goods = new PagedRows<GoodsItem>({ keyOf: ({ key }) => key });
  /**
   * Each data set has its own tracker, because they load side by side. With a shared one, starting
   * the classes would make the figures outdated.
   */
  private readonly requests = {
    record: new LatestRequest(),
    figures: new LatestRequest(),
    classes: new LatestRequest(),
    spread: new LatestRequest(),
  };

  constructor(
    readonly api: ProviderApi,
    readonly userStore: UserStore,
    readonly userApi: UserApi,
    readonly bizParamsStore: BizParamsStore,
    readonly statementsStore: StatementsStoreClassic,
  ) {
    // The choice of columns is made once here, while the masking of amounts checks the right again
    // for every response.
    this.columns = goodsColumns(seesAmounts(bizParamsStore, 'cost'));
    makeObservable(this);
    const { user } = userStore;
    // A user who may not choose all shops begins with their own, so the first loads are already
    // limited to it.
    if (!this.mayChooseAllShops && user?.invid) this.setShop({ value: user.invid, name: user.invname ?? '' });
  }

  // The record

  load(): Promise<void> {
    return showLatest(
      this.requests.record,
      this.api.getProviderMessage({ pk: this.id, action: 'edit' }),
      (provider) => {
        // The record and the rows made from it are set in the same step, so they belong to the
        // same response.
        this.providerItem = provider;
        this.customerInfoRows = infoRowsOf(provider);
      },
    );
  }

  /** Never rejects. */
  async getCustPropSelfView(): Promise<void> {
    await loadFieldView(this.userStore, this.userApi, this.menuCode).catch((error) =>
      kwlog(`getCustPropSelfView: ${error}`),
    );
  }

  @computed get visibleInfoRows(): InfoRow[] {
    const shown = this.userStore.providePropsTds.split(',');
    // With a list of 'phone,rem', a row whose key is 'phone' stays and one whose key is 'address'
    // goes. Rows without a key are not subject to the user's choice and stay.
    return this.customerInfoRows.filter(({ propsShowKey }) => !propsShowKey || shown.includes(propsShowKey));
  }

  async loadfPurchaseBillPendingData(): Promise<void> {
    const { sumrow } = await this.api.fetchPurchaseBillByOrderList({ dwid: this.id, search_list: 0 });
    runInAction(() => {
      // A response without a total counts as '0'. Undefined is left to mean not loaded yet, and
      // the shortcut then shows no number.
      this.diffnum = sumrow?.diffnum ?? '0';
    });
  }

  get midCardItems(): Shortcut[] {
    return [
      { key: 'purchasePending', title: t('toBeStocked'), icon: 'parcel', label: this.diffnum },
      { key: 'purchaseBills', title: t('_partner.purchaseHistory'), icon: 'bill' },
    ];
  }

  /** Nothing can be ordered from a disabled provider. */
  get visibleSpringboardItems(): Shortcut[] {
    const order: Shortcut = {
      key: 'purchaseOrder',
      title: t('_billing.purchaseOrderBilling'),
      icon: 'calendar',
    };
    const pay: Shortcut = { key: 'pay', title: t('_partner.dueAdjust'), icon: 'money' };
    // Adjusting what is due stays possible for a disabled provider; only the order shortcut goes.
    return this.providerItem?.delflag === '1' ? [pay] : [order, pay];
  }

  @action setActiveTabIndex(index: number): void {
    this.activeTabIndex = index;
  }

  // Shop and period. After a change the caller must load again.

  get shopData() {
    return this.userStore.showShopData;
  }

  get mayChooseAllShops(): boolean {
    // The setting goes through `Number` first, because the string '0' would otherwise count as
    // true. '1' gives true, while '0' or a missing value gives false.
    return Boolean(Number(this.userStore.basicDictModel.invAllShop));
  }

  private get startDate(): string {
    return this.dates.start;
  }
  private get endDate(): string {
    return this.dates.end;
  }

  /**
   * While observed, the computed value stays the same object until a date changes, so the date
   * filter gets no new prop on every render.
   */
  @computed get DateItem(): Period {
    return { start: this.startDate, end: this.endDate };
  }

  @action setShop({ value, name }: ShopChoice): void {
    // The string form makes a shop value of 0 equal to `ALL_SHOPS`.
    this.currentShopId = String(value);
    this.currentShopName = name;
  }

  setPeriod(period: Period): void {
    this.dates.choose(period);
  }

  get scope(): PurchaseScope {
    const { id: dwId, startDate, endDate, currentShopId: shopId } = this;
    // Shop '12' adds `shopId: '12'`. For '0' the condition is false, and spreading false adds no
    // key at all.
    return { dwId, startDate, endDate, ...(shopId !== ALL_SHOPS && { shopId }) };
  }

  /**
   * The same filters under the names that the class and season requests use. Here all shops are
   * sent as an empty `shopId` instead of a missing one.
   */
  private get period() {
    return { shopId: this.scope.shopId ?? '', prodate1: this.startDate, prodate2: this.endDate };
  }

  // Figures

  readonly wrapMoneySensitiveField = (value: string): string =>
    seesAmounts(this.bizParamsStore, 'cost') ? value : HIDDEN_AMOUNT;

  loadStatisticsData(): Promise<void> {
    const request = this.api.fetchDwxxPurchaseAnalysis({ doc_sign: 1, jsonParam: this.scope });
    return showLatest(this.requests.figures, request, ({ data }) => {
      // The figures are kept in masked form, so a change of rights shows only after the next load.
      this.basicData = purchaseFiguresOf(data, this.wrapMoneySensitiveField);
    });
  }

  loadPieClassData(): Promise<void> {
    const request = this.api.getProviderClassData({ dwId: this.id, ...this.period });
    // A response without a list clears the previous classes, so they do not linger beside a newly
    // chosen shop or period.
    return showLatest(this.requests.classes, request, ({ dataList = [] }) => {
      this.classData = dataList;
    });
  }

  loadGoodsSpreadData(): Promise<void> {
    const request = this.api.getProviderGoodsSpread({ providerId: this.id, ...this.period });
    return showLatest(this.requests.spread, request, ({ dataList = [] }) => {
      this.goodsSpreadData = dataList;
    });
  }

  @computed get pieData(): PieSlice[] {
    // Goods without a class get a name of their own, so their slice is not left unnamed.
    const rows = this.classData.map(({ main_type, num }) => ({
      name: main_type || t('noCategory'),
      sum: num,
    }));
    return largestSlices(rows, t('other'), this.pieColorArray);
  }

  // Goods bought

  getSortField(): SortableColumn | undefined {
    return this.columns.find(({ selected }) => selected);
  }

  /** The caller must load the goods again. */
  @action onColSortItemClick(column: Pick<SortableColumn, 'dataIndex'>): void {
    // The result is assigned as a new value, which is what tells the table and `getSortField`
    // about the new order.
    this.columns = pressColumn(this.columns, column);
  }

  get purchaseGoodsData(): readonly GoodsItem[] {
    return this.goods.rows;
  }

  get refreshState(): RefreshState {
    return this.goods.stateAfterAlert;
  }

  /** Loads the first page if `refresh`, otherwise the next. After a failure the same page is requested again. */
  async loadPurchaseGoodsData(refresh = false): Promise<void> {
    // This has to come before the query is built, so that the query carries the dates it leaves
    // behind. Later pages skip it and so keep the dates of the first page.
    if (refresh) this.dates.moveOn();
    const sorted = this.getSortField();
    // Filters and order are fixed here for the whole call, so a change made while the request runs
    // cannot mix into it. Without a selected column both order fields are left out.
    const query = {
      ...this.scope,
      ...(sorted && { orderBy: sorted.dataIndex, orderByDesc: sorted.sortMode }),
    };
    const fetchPage = async (page: PageRequest) => {
      const { data } = await this.api.fetchDwxxPurchaseDetailList({ doc_sign: 1, ...query, ...page });
      return { rows: data?.rows?.map((row) => goodsItemOf(row, this.wrapMoneySensitiveField)) };
    };
    // The query goes along with the fetcher, so the rows are tied to the filters and order they
    // were asked for. A failure is passed on, and the caller has to handle it.
    await this.goods.load(refresh, fetchPage, query);
  }
}
