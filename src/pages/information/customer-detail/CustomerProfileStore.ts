/*
 * Holds what a customer's portrait shows: a band of key figures, the monthly trend and the
 * preferred categories. The key figures are handed in from outside, while the trend and the
 * categories are fetched for the customer's id and the user's login shop. `setID` must come before
 * either load, because both read the id when they build their request. The trend itself lives in a
 * `ConsumptionTrend`, to which the getters and the tab handling pass on.
 */
import { injectable } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { numberUtil } from '@client/base/math/numberUtil';
import { action, makeObservable, observable, runInAction } from 'mobx';
import type { RankedItem } from '@/components/charts/RankedBars';
import { CustomerApi } from '@/core/api/CustomerApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';
import { ConsumptionTrend, type TrendKind } from './ConsumptionTrend';
import type { PortraitFigures } from './CustomerStatisticsStore';

export interface KeyFigure {
  title: string;
  value: string;
  /** How the figure is worked out. */
  alertMsg?: string;
}

const { t } = i18n;
const report = (error: Error) => toast.show(error.message);

/** A customer's portrait in the user's shop. Its loads report their own failures. */
@injectable()
export class CustomerProfileStore {
  @observable.ref basicItems: readonly KeyFigure[] = [];
  @observable.ref classPreferenceItems: readonly RankedItem[] = [];
  private id = '';
  private readonly trend: ConsumptionTrend;

  constructor(
    private readonly api: CustomerApi,
    private readonly userStore: UserStore,
    private readonly bizParams: BizParamsStore,
  ) {
    // Whether money may be seen is asked once, so a later change of that right does not alter the
    // tabs of this store.
    this.trend = new ConsumptionTrend(api, bizParams.isSalesshowmoney());
    makeObservable(this);
  }

  get consumeTredencyData() {
    return this.trend.series;
  }

  get consumeTredencyTabs() {
    return this.trend.tabs;
  }

  private get client() {
    return { clientId: this.id, shopId: String(this.userStore.user?.invid ?? '') };
  }

  /**
   * Starts no load and leaves the data of the earlier id in place.
   */
  setID(dwid: string): void {
    this.id = dwid;
  }

  @action setBasicData(figures: PortraitFigures | undefined): void {
    // Figures that have not arrived yet leave the present items as they are.
    if (!figures) return;
    const count = numberUtil.toThousands;
    const money = (value: string) => this.bizParams.transformSensitiveFieldSalesShowMoney(value);
    // The sums of the goods taken arrive after the figures, so `outMoney` and `outCount` fill in
    // for them until then. With an `outCount` of 4 the visits read 4 at first, and 3 once a
    // `buytimes` of 3 comes in. A default replaces undefined only, not null.
    const { saleSum = figures.outMoney, buytimes = figures.outCount ?? '' } = figures;
    this.basicItems = [
      { title: t('_goods.takeNum'), value: count(figures.outNum) },
      { title: t('takeGoodsSum'), value: saleSum === undefined ? '' : money(saleSum) },
      { title: t('backNum'), value: count(figures.backNum) },
      { title: t('backSum'), value: money(figures.backMoney) },
      { title: t('times'), value: count(buytimes) },
      {
        title: t('_customer.customerAvgPrice'),
        value: money(figures.avgPrice),
        alertMsg: t('consensusAverageCustomerPrice'),
      },
    ];
  }

  async loadConsumeTredencyData(): Promise<void> {
    await this.trend.load(this.client).catch(report);
  }

  /**
   * The kind has to be set first, since the load picks its request by it.
   */
  setConsumeTredencyTabType(kind: TrendKind): Promise<void> {
    this.trend.setKind(kind);
    return this.loadConsumeTredencyData();
  }

  async loadClassPreferenceData(): Promise<void> {
    try {
      const { dataList = [] } = await this.api.fetchCustomerProfileClassPreferenceChart(this.client);
      // `||` also catches an empty name, which `??` would let through as a bar without a title.
      const items = dataList.map(({ className, salenum }) => ({
        title: className || t('noCategory'),
        value: salenum,
      }));
      runInAction(() => {
        // Compared as numbers, largest first: as text, 9 would come ahead of 10. Sorting in place
        // is fine because `map` has just made this array.
        this.classPreferenceItems = items.sort((a, b) => Number(b.value) - Number(a.value));
      });
    } catch (error) {
      report(error as Error);
    }
  }
}
