import { alertHelper } from '@client/base/dialogs/alertHelper';
import { LatestRequest } from '@client/base/request/LatestRequest';
import type { CustomerFigures, TakeGoodsDimension, TakenGoodsRow } from '@client/contract/customers';
import { action, computed, makeObservable, observable } from 'mobx';
import type { TrendSeries } from '@/components/charts/ShopTredencyChart';
import { ShopPeriod } from '@/components/shop-period/ShopPeriod';
import { showLatest } from '@/components/shop-period/showLatest';
import type { CustomerApi } from '@/core/api/CustomerApi';
import type { BizParamsStore } from '@/core/params/BizParamsStore';
import type { UserStore } from '@/core/session/UserStore';
import { ConsumptionTrend, type TrendKind } from '../customer-detail/ConsumptionTrend';
import { type ClassRow, type CustomerFigure, figuresOf, largestClasses } from './customerFigures';

interface SituationHost {
  id: string;
  api: CustomerApi;
  userStore: UserStore;
  bizParamsStore: BizParamsStore;
}

export interface SituationOptions {
  /** The `shopId` that stands for all shops. Without it the parameter is left out. */
  allShops?: '';
  /** Asks for signed picture URLs. */
  docSign?: 1;
  /** Also loads the classes bought most. */
  hasClasses?: boolean;
  /** The length of the first period. */
  days?: number;
  /** Others see the figures of their own shop. */
  onlyManagersChoose?: boolean;
}

/** `label` is a text key. */
export const takeGoodsOptions = [
  { value: 'style', label: 'style' },
  { value: 'class', label: 'category' },
  { value: 'color', label: 'colorTab' },
] as const;

const TREND_MONTHS = 6;

/** What a customer bought in a shop and period. Responses for a shop or period that was left are dropped. */
export class CustomerSituation {
  readonly scope: ShopPeriod;
  readonly trend: ConsumptionTrend;
  @observable activeTakeGoodsIndex = 0;
  @observable sortField = 'salenum';
  @observable.ref takeGoodsData: readonly TakenGoodsRow[] = [];
  @observable.ref classTakeGoodsData: readonly ClassRow[] = [];
  @observable.ref private figures: Partial<CustomerFigures> = {};
  @observable.ref private taken: Partial<TakenGoodsRow> = {};
  private readonly requests = {
    figures: new LatestRequest(),
    goods: new LatestRequest(),
    classes: new LatestRequest(),
  };

  constructor(
    private readonly host: SituationHost,
    readonly options: SituationOptions,
  ) {
    this.scope = new ShopPeriod(host.userStore, options.days, options);
    this.trend = new ConsumptionTrend(host.api, host.bizParamsStore.isSalesshowmoney());
    makeObservable(this);
  }

  @computed get basicData(): CustomerFigure[] {
    return figuresOf(this.figures, this.taken);
  }

  @computed get consumeTredencyData(): TrendSeries | undefined {
    const { series } = this.trend;
    return series && { ...series, items: series.items.slice(-TREND_MONTHS) };
  }

  private get client() {
    return { clientId: this.host.id, shopId: this.scope.shopId || this.options.allShops };
  }

  /** Loads everything, and alerts each failure. */
  async customSituationRefresh(): Promise<void> {
    // A list that is still on its way belongs to the previous shop or period.
    this.requests.goods.start();
    this.scope.moveDatesOn();
    await Promise.all([
      this.loadFigures(),
      this.loadTrend(),
      this.options.hasClasses && this.loadClassTakeGoodsData().catch(alertHelper.alert),
    ]);
  }

  /** The goods taken complete the figures, so they are loaded after them. Alerts each failure. */
  async loadFigures(): Promise<void> {
    await this.loadStatisticsData().catch(alertHelper.alert);
    await this.loadTakeGoodsData().catch(alertHelper.alert);
  }

  loadStatisticsData(): Promise<void> {
    const request = this.host.api.getCustomerSumData({ ...this.client, ...this.scope.period });
    return showLatest(this.requests.figures, request, (figures) => {
      this.figures = figures;
      // These sums belong to the previous shop or period.
      this.taken = {};
    });
  }

  loadTakeGoodsData(): Promise<void> {
    const dimension = takeGoodsOptions[this.activeTakeGoodsIndex]?.value ?? 'style';
    const request = this.fetchTaken(dimension, this.options.docSign);
    return showLatest(this.requests.goods, request, ({ dataList = [], sumrow = {} }) => {
      this.takeGoodsData = dataList;
      this.taken = sumrow;
    });
  }

  loadClassTakeGoodsData(): Promise<void> {
    return showLatest(this.requests.classes, this.fetchTaken('class'), ({ dataList = [] }) => {
      this.classTakeGoodsData = largestClasses(dataList);
    });
  }

  @action arrangeTakeGoods({ index = this.activeTakeGoodsIndex, sortField = this.sortField }): Promise<void> {
    this.activeTakeGoodsIndex = index;
    this.sortField = sortField;
    return this.loadTakeGoodsData();
  }

  readonly setConsumeTredencyTabType = (kind: TrendKind): Promise<void> => {
    this.trend.setKind(kind);
    return this.loadTrend();
  };

  /** Unlike the figures, the trend of all shops always needs a `shopId`: an empty one. */
  private loadTrend(): Promise<void> {
    const client = { clientId: this.host.id, shopId: this.scope.shopId };
    return this.trend.load(client).catch(alertHelper.alert);
  }

  private fetchTaken(dimension: TakeGoodsDimension, doc_sign?: 1) {
    const { scope, sortField, host } = this;
    return host.api.fetchGoodsSaleCustomerBuyData({
      doc_sign,
      pagesize: '0',
      jsonparam: {
        ...scope.period,
        shopid: scope.shopId,
        mainDwid: host.id,
        dimension,
        sortField,
        sortfieldOrder: 1,
      },
    });
  }
}
