/*
 * Holds the figures and the two seller lists of the goods section. The figures come from one
 * request and are merged into prepared items, while each list has its own request and goes through
 * showList, which lets only the newest request change what is shown. Changing the tab or the
 * ranking loads nothing by itself: loadShownList or refreshList has to follow. The table rows are
 * computed from the loaded models, the saved theme and the column widths.
 */
import { injectable } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { numberUtil } from '@client/base/math/numberUtil';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { permissionMap } from '@client/contract/permissions';
import type { SaleSlowRow, SaleWellRow } from '@client/contract/saleSums';
import type { GoodsStatistics } from '@client/contract/statistics';
import { deviceInfoUtil } from '@client/vek-component/device/deviceInfoUtil';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import type { ListTableCell } from '@/components/sort-bar/ListTableView';
import { SaleSumApi } from '@/core/api/SaleSumApi';
import { StatisticsApi } from '@/core/api/StatisticsApi';
import type { RouteLink } from '@/core/navigation/RouteParamList';
import { BizParamsStore, HIDDEN_MONEY } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { type AmountKind, visibleAmount } from '@/core/params/visibleAmount';
import { UserStore } from '@/core/session/UserStore';
import { deviceTheme } from '@/theme/deviceTheme';
import type { Theme } from '@/theme/useTheme';
import { type CardItem, CardItemType } from './cardItems';
import { amountCell, styleCell, textCell } from './goodsCells';
import { SectionStore } from './SectionStore';
import type { TapTarget, TapTargets } from './TapTarget';

/**
 * The names are also keys of configData, where each tab finds the page with its whole list.
 */
export type GoodsTab = 'saleGood' | 'saleBad';

type Field = keyof GoodsStatistics;

const { t } = i18n;
const { goodsManage, reports, sale } = permissionMap;

/**
 * Fields that are money, with the kind that decides whether the user may see them. The others are
 * formatted as counts.
 */
const AMOUNTS: Partial<Record<Field, AmountKind>> = { saleSum: 'sales', invValue: 'cost' };

/**
 * An item before loading. The dash stays until resetGoodsData finds a value for its key.
 */
const figure = (key: Field, title: TextKey): CardItem => ({
  key,
  title: t(title),
  value: '-',
  type: CardItemType.figure,
});

/** The pieces sold and in stock, the best sellers and the slow sellers. */
@injectable()
export class GoodsSumStore extends SectionStore {
  readonly configData: TapTargets = {
    sale: { screen: 'SaleAnalysisForm', screenPermId: sale.sumData.id, date: true, shop: true },
    stock: { screen: 'InvValueList', screenPermId: goodsManage.totalInv.id, shop: true },
    saleGood: { screen: 'SaleWellTable', screenPermId: reports.salesByGoods.id, date: true, shop: true },
    saleBad: { screen: 'SaleSlowTable', screenPermId: reports.salesByGoods.id, shop: true },
  };
  /**
   * The lists always request page 1 with 20 rows. The whole list is on the linked page.
   */
  readonly curpageno = 1;
  readonly pagesize = 20;
  @observable.ref goodsSaleData: readonly CardItem[] = [];
  @observable.ref goodsInvData: readonly CardItem[] = [];
  @observable tabMode: GoodsTab = 'saleGood';
  /** Ranks the best sellers of each shop. */
  @observable groupByShop = false;
  @observable.ref saleGoodModels: readonly SaleWellRow[] = [];
  @observable.ref saleBadModels: readonly SaleSlowRow[] = [];
  @observable listState: 'loading' | 'loaded' | 'failed' = 'loading';
  @observable.ref private theme: Theme = deviceTheme;
  /**
   * Both lists share this counter, so a request for one also supersedes a request under way for
   * the other. That fits the single listState, which describes the list requested last.
   */
  private readonly listRequests = new LatestRequest();
  /** Whether the best sellers that are shown are separated by shop. */
  private isShownByShop = false;

  constructor(
    userStore: UserStore,
    private readonly bizParamsStore: BizParamsStore,
    permissionSvc: PermissionSvc,
    private readonly api: StatisticsApi,
    private readonly saleSumApi: SaleSumApi,
  ) {
    super(userStore, permissionSvc);
    makeObservable(this);
    // Fills in the items with dashes. resetGoodsData only maps over existing items, so without
    // this call no figure would ever appear.
    this.clear();
  }

  // Figures

  load(): Promise<void> {
    const { dateParam, shopId } = this;
    // A shop "2" is sent as the number 2. An empty shopId is left out.
    const jsonParam = { ...dateParam, ...(shopId && { shopId: Number(shopId) }) };
    return this.showFigures(
      async () => {
        const { code, msg, data } = await this.api.fetchGoodsStatistics({ jsonParam });
        // A response can arrive and still report a failure, so a code other than 0 or missing data
        // is turned into an error here, before the figures are touched.
        if (Number(code) !== 0 || !data) throw new Error(msg || t('goodsFiguresFailed'));
        return data;
      },
      (data) => this.resetGoodsData(data),
    );
  }

  /** Intended: a figure that the response lacks keeps its value. */
  @action resetGoodsData(data: Partial<GoodsStatistics>): void {
    const update = (item: CardItem): CardItem => {
      const key = item.key as Field;
      const value = data[key];
      const kind = AMOUNTS[key];
      const text = kind ? visibleAmount(this.bizParamsStore, kind, value) : numberUtil.toThousands(value);
      // A missing or empty value leaves the item alone, but "0" is a non-empty string and is
      // shown. A hidden amount is written even without a value, so that an amount shown earlier
      // does not stay visible after the right to see it is gone.
      return value || text === HIDDEN_MONEY ? { ...item, value: text } : item;
    };
    this.goodsSaleData = this.goodsSaleData.map(update);
    this.goodsInvData = this.goodsInvData.map(update);
  }

  @action protected clear(): void {
    this.goodsSaleData = [
      figure('saleNum', 'realSaleNum'),
      figure('saleSum', 'realSaleSum'),
      figure('backNum', 'backNum'),
      figure('styleNum', '_statistics.stylesSold'),
    ];
    this.goodsInvData = [figure('invNum', 'stock'), figure('invValue', '_statistics.invValue')];
    // The lists go with the figures, so that no rows stay beside emptied figures.
    this.clearLists();
  }

  /** The whole list of best sellers is ranked as the section's. */
  linkOf(target: TapTarget): RouteLink {
    const link = super.linkOf(target);
    // Only the best sellers have a ranking by shop, so other links pass unchanged. The payload is
    // copied and keeps the shop and period that the base class put there.
    if (link.screen !== 'SaleWellTable') return link;
    const defaultFilterParams = { groupByShop: { paramValue: this.groupByShop ? '1' : '0' } };
    return { ...link, payLoad: { ...link.payLoad, defaultFilterParams } };
  }

  // Lists

  @action setTabMode(tabMode: GoodsTab): void {
    this.tabMode = tabMode;
  }

  /** The rows stay until the new ones are there, so that the page does not move. */
  @action setGroupByShop(groupByShop: boolean): void {
    this.groupByShop = groupByShop;
  }

  /** Loads the list of the active tab. */
  loadShownList(): Promise<readonly object[]> {
    return this.tabMode === 'saleGood' ? this.loadSaleGoodsList() : this.loadSaleBadList();
  }

  /** Loads the list of the active tab, or reports why there is none. Never rejects. */
  readonly refreshList = async (): Promise<void> => {
    // The best sellers depend on the period. If isOverToday holds for its start, nothing is
    // requested and the list is shown as loaded and empty. The slow sellers ignore the period and
    // are loaded regardless.
    if (this.tabMode === 'saleGood' && this.isOverToday(this.startDate)) {
      this.clearLists();
      // Has to come after clearLists, which sets the state to loading. In the other order the list
      // would seem to load without end.
      runInAction(() => {
        this.listState = 'loaded';
      });
      return;
    }
    // A superseded request that fails resolves with an empty list, so only the failure of the
    // newest one is reported.
    await this.loadShownList().catch((error: Error) => toast.show(error.message));
  };

  loadSaleGoodsList(): Promise<readonly SaleWellRow[]> {
    // The switch is read once, when the request is made. If it changes while the request runs,
    // isShownByShop still describes the rows that arrive.
    const { curpageno, pagesize, shopId: invid, groupByShop } = this;
    const params = {
      ...{ curpageno, pagesize, doc_sign: 1 as const },
      ...this.period,
      ...(invid && { invid }),
      groupByShop: groupByShop ? 1 : 0,
    };
    return this.showList(
      () => this.saleSumApi.fetchSaleWellData(params),
      (rows) => {
        // isShownByShop is not observable. saleGoodList notices its change because the rows are
        // replaced in the same action, so the two have to be set together.
        this.saleGoodModels = rows;
        this.isShownByShop = groupByShop;
      },
    );
  }

  /** Intended: the slow sellers do not depend on the period, and all shops are requested as "0". */
  loadSaleBadList(): Promise<readonly SaleSlowRow[]> {
    // Uses currentShopId, not shopId as the best sellers do: there, all shops means that invid is
    // left out.
    const { curpageno, pagesize, currentShopId: invid } = this;
    const params = { ...{ curpageno, pagesize, doc_sign: 1 as const }, ...(invid && { invid }) };
    return this.showList(
      () => this.saleSumApi.fetchSaleSlowData(params),
      (rows) => {
        this.saleBadModels = rows;
      },
    );
  }

  /**
   * Runs a list request and applies its rows through show. The caller gets the rows even if a
   * newer request has started, but then neither the models nor listState change.
   */
  private async showList<Row>(
    request: () => Promise<{ dataList?: Row[] }>,
    show: (rows: Row[]) => void,
  ): Promise<Row[]> {
    const isNewest = this.listRequests.start();
    // The lines after an await no longer run inside a MobX action, so each change of state here is
    // wrapped in its own.
    runInAction(() => {
      this.listState = 'loading';
    });
    try {
      const { dataList = [] } = await request();
      if (isNewest()) {
        runInAction(() => {
          show(dataList);
          this.listState = 'loaded';
        });
      }
      return dataList;
    } catch (error) {
      // A newer request now owns the list and its state, so this failure is dropped without a
      // message.
      if (!isNewest()) return [];
      runInAction(() => {
        // Rows that match the switch stay after a failure. Those of the other ranking go, since
        // they would stand under a switch that does not describe them: rows for all shops
        // together, for instance, while groupByShop is true.
        if (this.isShownByShop !== this.groupByShop) this.saleGoodModels = [];
        this.listState = 'failed';
      });
      throw error;
    }
  }

  @action private clearLists(): void {
    // Starts a request without sending one. This supersedes a request still running, whose rows
    // would otherwise refill the lists after they were emptied.
    this.listRequests.start();
    this.saleGoodModels = [];
    this.saleBadModels = [];
    this.listState = 'loading';
  }

  // Table rows

  @action saveTheme(theme: Theme): void {
    // The theme is observable because the cells are built with it. Saving another one makes both
    // tables recompute their rows.
    this.theme = theme;
  }

  getTheme(): Theme {
    return this.theme;
  }

  @computed get saleGoodList(): ListTableCell[][] {
    const { theme, bizParamsStore } = this;
    const maxWidth = this.styleTextWidth(this.getsaleGoodWidthArr());
    // The rank is the position in the response, counted from 1. The five cells have to follow the
    // order of the widths in getsaleGoodWidthArr.
    return this.saleGoodModels.map((row, index) => [
      String(index + 1),
      styleCell(theme, row, maxWidth, this.isShownByShop),
      textCell(theme, row.num),
      amountCell(theme, bizParamsStore, row.total),
      textCell(theme, row.marketdate),
    ]);
  }

  @computed get saleBadlist(): ListTableCell[][] {
    const { theme } = this;
    const maxWidth = this.styleTextWidth(this.getsaleBadWidthArr());
    // Six cells, in the order of getsaleBadWidthArr. styleCell gets no flag for shops, as this
    // list is not ranked by shop.
    return this.saleBadModels.map((row, index) => [
      String(index + 1),
      styleCell(theme, row, maxWidth),
      ...[row.lastprodate, row.days, row.marketdate, row.invnum].map((value) => textCell(theme, value)),
    ]);
  }

  /** What the picture leaves of the style column. */
  private styleTextWidth([, styleWidth = 0]: readonly number[]): number {
    // Takes the second width, that of the style column. A pad in portrait has 200 - 65 = 135 left
    // for the text. On a phone the column is 150 and the text 85, both times the rem scale, which
    // leaves the same 65 before scaling.
    return deviceInfoUtil.isPadSize() ? styleWidth - 65 : 85 * this.getRemScale();
  }

  getRemScale(): number {
    return deviceInfoUtil.remValue();
  }

  /** The least widths of the best sellers' columns. */
  getsaleGoodWidthArr(): number[] {
    return this.widthsFor([50, 200, 150, 150, 150], [80, 300, 150, 150, 150], [40, 150, 70, 80, 80]);
  }

  /** The least widths of the slow sellers' columns. */
  getsaleBadWidthArr(): number[] {
    return this.widthsFor(
      [50, 200, 130, 100, 100, 100],
      [80, 280, 140, 140, 140, 140],
      [40, 150, 80, 70, 80, 70],
    );
  }

  /**
   * The widths for a phone are multiplied by the rem scale, so at 1.2 a column of 40 becomes 48.
   * Those for a pad are used as they are and depend on the orientation. All the arrays of one
   * table need the same number of columns.
   */
  private widthsFor(padPortrait: number[], padLandscape: number[], phone: number[]): number[] {
    if (!deviceInfoUtil.isPadSize()) return phone.map((width) => width * this.getRemScale());
    return this.screenOrient === 'vertical' ? padPortrait : padLandscape;
  }
}
