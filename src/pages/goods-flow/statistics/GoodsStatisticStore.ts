/*
 * Holds what the statistics of one style show: the header, the chosen tab, period and shop, and
 * the figures loaded for them. open comes first, because it sets the style id and the shop that
 * the requests use. The setters only record a choice; refresh then drops figures of another scope,
 * loads the selected tab and lets only the latest call write its result. Computed members turn
 * these figures into sums, columns and pie slices, with cost and profit subject to the user's
 * rights.
 */
import { injectable } from '@client/base/container/storeContainer';
import { ChosenPeriod } from '@client/base/date/ChosenPeriod';
import { convertRangeToDate, TimeRangeValue } from '@client/base/date/periods';
import { i18n } from '@client/base/i18n/i18n';
import { numberUtil } from '@client/base/math/numberUtil';
import { LatestRequest } from '@client/base/request/LatestRequest';
import type {
  BuyerRow,
  PurchaseFigures,
  SaleFigures,
  SkuNames,
  StyleFigureFilter,
} from '@client/contract/goodsStatistics';
import { permissionMap } from '@client/contract/permissions';
import type { Id, ShopEntry } from '@client/contract/session';
import { columnSortParams, pressColumn } from '@client/vek-component/table/columnSort';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import type { TableColumn } from '@/components/color-size-table/ColorSizeTable';
import type { ColorGroup } from '@/components/color-size-table/colorGroups';
import { DATA_AUTH_MASK, withMask } from '@/components/color-size-table/dataAuthMask';
import type { Figure } from '@/components/figure-band/FigureBand';
import { GoodsApi } from '@/core/api/GoodsApi';
import { GoodsStatisticApi } from '@/core/api/GoodsStatisticApi';
import { AppStore } from '@/core/app/AppStore';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import { GoodsDao } from '@/core/database/dao/GoodsDao';
import { DocSvc } from '@/core/documents/DocSvc';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';
import { readGoodsRecord } from '../record/goodsRecord';
import { type BuyerColumn, buyerColumns } from './buyers/buyerColumns';
import { classification } from './classification';
import { resolveStatisticHeader, type StatisticHeader } from './resolveStatisticHeader';
import { salePie } from './salePie';

const { t } = i18n;
const rights = permissionMap.goodsManage;

/**
 * The order matters: the first entry is the fallback of selectTab and the only tab under isWms.
 * "as const" keeps the names literal, so that the types below follow from this list.
 */
const TABS = [
  { tab: 'stock', label: '_goods.invCondition', mode: 'invCondition', right: rights.checkInv },
  { tab: 'sale', label: '_goods.saleCondition', mode: 'saleCondition', right: rights.saleCondtion },
  {
    tab: 'purchase',
    label: '_goods.purchaseCondition',
    mode: 'purchaseCondition',
    right: rights.purchaseCondtion,
  },
] as const;

type StatisticTab = (typeof TABS)[number];
export type StatisticTabName = StatisticTab['tab'];

/** How many buyers the sale tab shows. */
export const TOP_BUYERS = 5;

/**
 * The sums are partial, because they are empty before loading and a response may come without
 * them.
 */
interface Figures<Sums> {
  summary: Partial<Sums>;
  details: readonly ColorGroup<SkuNames & Sums>[];
}

type SaleInfo = Figures<SaleFigures> & { customerBuyRows: readonly BuyerRow[]; clientSum: number };

/**
 * These two constants also mark "not loaded": hasFigures compares by identity. A loaded result
 * without rows is another object and counts as figures, so clearing has to assign these very
 * constants and not a new empty object.
 */
const NO_SALES: SaleInfo = { summary: {}, details: [], customerBuyRows: [], clientSum: 0 };
const NO_PURCHASES: Figures<PurchaseFigures> = { summary: {}, details: [] };

/**
 * The mask is not a number and has to pass unchanged; other values are converted and rounded to
 * two places.
 */
const figure = (label: string, value?: Id): Figure => ({
  label,
  value: value === DATA_AUTH_MASK ? value : numberUtil.toFixed(numberUtil.getNumber(value), 2),
});
/**
 * Made for spreading into an array literal: optional columns keep their place, and a false
 * condition adds nothing.
 */
const when = <Entry>(condition: boolean, ...entries: Entry[]) => (condition ? entries : []);

/** The header and the sale and purchase figures of one style. The stock tab loads its own. */
@injectable()
export class GoodsStatisticStore {
  pk = '';
  @observable.ref header?: StatisticHeader;
  @observable.ref selectedTab: StatisticTab = TABS[0];
  private readonly dates = new ChosenPeriod(() => convertRangeToDate(TimeRangeValue.LAST_15_DAYS));
  /** "0": all shops. */
  @observable shopId = '0';
  /**
   * Tracked by reference, so a result has to be replaced as a whole. It also keeps the objects
   * unwrapped, which the identity check in hasFigures needs.
   */
  @observable.ref saleInfoData = NO_SALES;
  @observable.ref purchaseInfoData = NO_PURCHASES;
  /** Why there are no figures for the chosen period and shop. */
  @observable.ref failure?: Error;
  @observable.ref goodsSaleTrendData: readonly { proDate: string; salesNum: Id }[] = [];
  @observable.ref customerBuyTableHeaderRows: readonly BuyerColumn[] = [];
  /** The measure of the pies. 1: quantity, otherwise amount. */
  @observable pieTabIndex = 1;

  /**
   * One counter serves sales, purchases and the trend, so a slow response for one tab is outdated
   * as soon as another tab is refreshed.
   */
  private readonly figureRequests = new LatestRequest();
  /** The period and shop of the figures. */
  private figureScope = '';

  constructor(
    private readonly api: GoodsStatisticApi,
    private readonly goodsApi: GoodsApi,
    private readonly goodsDao: GoodsDao,
    private readonly colorSizeDao: ColorSizeDao,
    private readonly docSvc: DocSvc,
    readonly permissionSvc: PermissionSvc,
    readonly bizParamsStore: BizParamsStore,
    readonly userStore: UserStore,
    readonly appStore: AppStore,
  ) {
    // Without this call MobX would not track the decorated fields and computed values.
    makeObservable(this);
  }

  @action open(styleId: Id, tabName?: StatisticTabName): void {
    this.pk = String(styleId);
    this.selectTab(tabName);
    this.customerBuyTableHeaderRows = buyerColumns(this.bizParamsStore.getUseSaleSeparate());
    // A length of 1 means a single real shop, because shopList adds "all shops" only to longer
    // lists. With two shops the list has three entries, and shopId is left alone.
    if (this.shopList.length === 1) this.shopId = String(this.shopList[0]!.id);
  }

  get startDate(): string {
    return this.dates.start;
  }
  get endDate(): string {
    return this.dates.end;
  }

  /**
   * selectTab searches this list, so asking for the sale tab under isWms gives the stock tab.
   */
  get tabs(): readonly StatisticTab[] {
    return this.appStore.isWms ? [TABS[0]] : TABS;
  }

  @computed get shopList(): readonly ShopEntry[] {
    const shops = this.userStore.basicDictModel.invbyuser ?? [];
    return shops.length > 1 ? [{ name: t('allShops'), id: 0, typeid: 0 }, ...shops] : shops;
  }

  /**
   * refresh relies on this as well: "noPermission" matches none of its modes, so nothing is
   * requested without the right.
   */
  pageMode() {
    const { mode, right } = this.selectedTab;
    return this.permissionSvc.hasPermission(right.id) ? mode : 'noPermission';
  }

  // The caller refreshes after each of these.

  @action selectTab(name?: string): void {
    this.selectedTab = this.tabs.find(({ tab }) => tab === name) ?? TABS[0];
  }

  setPeriod(start: string, end: string): void {
    this.dates.choose({ start, end });
  }

  @action setShop(id: Id): void {
    // Stored as a string because the views compare with '0'; the numeric id 0 of "all shops" would
    // not match.
    this.shopId = String(id);
  }

  @action sortBuyers(column: Pick<BuyerColumn, 'dataIndex'>): void {
    this.customerBuyTableHeaderRows = pressColumn(this.customerBuyTableHeaderRows, column);
  }

  // Loading

  async fetchGoodsInvData(): Promise<void> {
    // Both sources are read in parallel. If either fails, the call rejects and the previous header
    // stays.
    const [{ dataList }, localGoods] = await Promise.all([
      this.api.fetchGoodsInvData({ styleid: this.pk }),
      this.goodsDao.getGoodsWithID(this.pk),
    ]);
    const header = await resolveStatisticHeader({
      dataList,
      localGoods,
      // Passed as a function, so the form is requested only if the resolver calls it. A refusal
      // becomes an error in readGoodsRecord.
      fetchForm: () => this.goodsApi.fetchGoodsForm({ pk: this.pk, action: 'edit' }).then(readGoodsRecord),
      getSigned: (ids) => this.docSvc.batchGetThumbImageUrls(ids),
    });
    // Code after an await no longer runs inside an action, so the write needs its own.
    runInAction(() => {
      this.header = header;
    });
  }

  getCustomerTakeGoodsParams(): StyleFigureFilter {
    // The requests for sales, buyers and purchases, the buyer pages and the scope key all use this
    // filter, which keeps them on the same range.
    return { styleid: this.pk, prodate1: this.startDate, prodate2: this.endDate, shopid: this.shopId };
  }

  /** Whether the selected tab has the figures of the chosen period and shop. */
  get hasFigures(): boolean {
    if (this.selectedTab.tab === 'sale') return this.saleInfoData !== NO_SALES;
    return this.purchaseInfoData !== NO_PURCHASES;
  }

  /**
   * The failure is cleared even in an unchanged scope, so a retry shows the loading state again. A
   * new sort keeps the old rows until the new ones arrive, and a change of tab keeps what the
   * other tab has loaded; a new period or shop empties everything at once.
   */
  @action private dropOtherFigures(): void {
    this.failure = undefined;
    const scope = JSON.stringify(this.getCustomerTakeGoodsParams());
    if (scope === this.figureScope) return;
    this.figureScope = scope;
    this.saleInfoData = NO_SALES;
    this.purchaseInfoData = NO_PURCHASES;
    this.goodsSaleTrendData = [];
  }

  /** Loads the selected tab. The response or failure of an earlier tab, period, shop or sort is dropped. */
  async refresh(): Promise<void> {
    // Taken before anything else, so that earlier requests are outdated even if this call loads
    // nothing, as on the stock tab.
    const isLatest = this.figureRequests.start();
    // Has to precede the scope comparison, which reads the dates.
    this.dates.moveOn();
    this.dropOtherFigures();
    const mode = this.pageMode();
    try {
      if (mode === 'purchaseCondition') await this.fetchGoodsPurchaseData(isLatest);
      if (mode !== 'saleCondition') return;
      await this.fetchGoodsSummary(isLatest);
      // Not awaited: refresh resolves without the trend, and a failed trend is only logged instead
      // of replacing the figures by an error.
      if (isLatest())
        this.loadGoodsSaleTrend(isLatest).catch((error) => kwlog(`loadGoodsSaleTrend: ${error}`));
    } catch (error) {
      // An outdated failure ends silently. The latest one is both kept for the view and thrown on
      // to the caller.
      if (!isLatest()) return;
      runInAction(() => {
        this.failure = error as Error;
      });
      throw error;
    }
  }

  private async fetchGoodsSummary(isLatest: () => boolean): Promise<void> {
    const jsonparam = this.getCustomerTakeGoodsParams();
    const sort = columnSortParams(this.customerBuyTableHeaderRows);
    // Both responses are stored in one step, so sums and buyers belong to the same filter. If one
    // request fails, neither is stored.
    const [sales, buyers] = await Promise.all([
      this.api.fetchGoodsSummary({ jsonparam, pagesize: 0, search_sum: 1 }),
      this.api.fetchGoodsSaleCustomerBuyData({ jsonparam, curpageno: 1, pagesize: TOP_BUYERS, ...sort }),
    ]);
    const details = await classification(sales.dataList ?? [], this.colorSizeDao);
    // Checked after the grouping, which is awaited too; the user may have changed a filter during
    // either wait.
    if (!isLatest()) return;
    runInAction(() => {
      this.saleInfoData = {
        summary: withMask(sales.sumrow ?? {}),
        details,
        customerBuyRows: (buyers.dataList ?? []).map(withMask),
        clientSum: buyers.count ?? 0,
      };
    });
  }

  private async fetchGoodsPurchaseData(isLatest: () => boolean): Promise<void> {
    const jsonparam = this.getCustomerTakeGoodsParams();
    const { dataList = [], sumrow = {} } = await this.api.fetchGoodsInvDatas({
      jsonparam,
      pagesize: 0,
      search_sum: 1,
    });
    const details = await classification(dataList, this.colorSizeDao);
    if (!isLatest()) return;
    runInAction(() => {
      this.purchaseInfoData = { summary: sumrow, details };
    });
  }

  /** The trend is always that of all shops. */
  private async loadGoodsSaleTrend(isLatest: () => boolean): Promise<void> {
    const { data } = await this.api.fetchGoodsSaleTrend({
      jsonParam: { styleId: this.pk, proDateGte: this.startDate, proDateLte: this.endDate },
    });
    if (!isLatest()) return;
    runInAction(() => {
      // Without rows in the response the trend stays as it was, which after a change of scope is
      // the empty list.
      this.goodsSaleTrendData = data?.rows ?? this.goodsSaleTrendData;
    });
  }

  // Figures

  private get showsCost(): boolean {
    return this.bizParamsStore.isShowMoney() && this.bizParamsStore.isSensitivePurprice();
  }

  /**
   * Profit needs its own right on top of the conditions for cost, since cost could be worked out
   * from sales and profit.
   */
  private get showsProfit(): boolean {
    return this.showsCost && this.permissionSvc.hasPermission(rights.profit.id);
  }

  @computed get sumData(): Figure[] {
    if (this.selectedTab.tab !== 'sale') {
      const { summary } = this.purchaseInfoData;
      // Skips the colour and size columns, so the sums follow the order and the cost rule of the
      // table. Without cost, purchaseNum and orderNum remain.
      return this.purchaseTabData
        .slice(2)
        .map(({ key, title }) => figure(title, summary[key as keyof PurchaseFigures]));
    }
    const { summary, clientSum } = this.saleInfoData;
    // Profit keeps its place but reads "*" if it may not be shown; spreading false adds nothing.
    return [
      figure(t('saleNum'), summary.saleNum),
      figure(t('saleSum'), summary.saleSum),
      figure(t('_goods.takeGoodsCustomer'), clientSum),
      { ...figure(t('_statistics.profit'), summary.profit), ...(!this.showsProfit && { value: '*' }) },
      figure(t('_goods.orderNum'), summary.orderNum),
      figure(t('orderSum'), summary.orderSum),
    ];
  }

  /**
   * sumData skips exactly these two, so a third column here would need a change there.
   */
  private get skuColumns(): TableColumn[] {
    return [
      { key: 'propdresColorName', title: this.bizParamsStore.getColorName() },
      { key: 'sizeName', title: this.bizParamsStore.getSizeName() },
    ];
  }

  @computed get tabData(): TableColumn[] {
    return [
      ...this.skuColumns,
      { key: 'saleNum', title: t('_goods.saleNum') },
      { key: 'saleSum', title: t('someOneMoney', { name: t('sale') }) },
      ...when(
        this.showsProfit,
        { key: 'profit', title: t('_statistics.profit') },
        { key: 'cost', title: t('cost') },
      ),
      { key: 'orderNum', title: t('orderQuantity') },
      { key: 'orderSum', title: t('goodsOrderAmount') },
    ];
  }

  @computed get purchaseTabData(): TableColumn[] {
    return [
      ...this.skuColumns,
      { key: 'purchaseNum', title: t('_goods.purchaseNum') },
      ...when(this.showsCost, { key: 'purchaseSum', title: t('_goods.purchaseSum') }),
      { key: 'orderNum', title: t('_goods.purchaseOrderNum') },
      ...when(this.showsCost, { key: 'orderSum', title: t('_goods.purchaseOrderSum') }),
    ];
  }

  @action setPieTabIndex(index: number): void {
    this.pieTabIndex = index;
  }

  @computed get colorPieData() {
    return this.pieBy('colorName', 'colorName');
  }

  /**
   * Sizes are keyed by id and only labelled by name, so two sizes of the same name keep separate
   * keys. Colours are keyed by the name itself.
   */
  @computed get sizePieData() {
    return this.pieBy('sizeId', 'sizeName');
  }

  /**
   * Each colour and size gives one entry: a colour with three sizes yields three entries under one
   * colour key, but three different size keys.
   */
  private pieBy(key: keyof SkuNames, name: keyof SkuNames) {
    const rows = this.saleInfoData.details.flatMap(({ children }) => children);
    return salePie(
      rows.map((row) => ({
        key: row[key],
        name: row[name],
        measure: this.pieTabIndex === 1 ? row.saleNum : row.saleSum,
      })),
    );
  }
}
