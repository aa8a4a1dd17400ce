/*
 * Turns the sums that the service returns for one shop and period into a list of titled amounts.
 * The opening page hands over both through setRouteParam, load requests the sums with them, and
 * data is recomputed from the sums and the business parameters. Until there are sums, each row
 * shows a dash.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import type { CollectionSums } from '@client/contract/statistics';
import { action, computed, makeObservable, observable } from 'mobx';
import type { ReportParams } from '@/components/report/ReportParams';
import { FigureStore } from '@/components/shop-period/FigureStore';
import { StatisticsApi } from '@/core/api/StatisticsApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { visibleAmount } from '@/core/params/visibleAmount';
import { UserStore } from '@/core/session/UserStore';

const { t } = i18n;

/**
 * The order here is the order of the rows. Once sums are there, a key they lack is shown as 0, not
 * left out.
 */
const TITLES: readonly [keyof CollectionSums, TextKey][] = [
  ['paySum', 'realReceive'],
  ['weixinPay', 'wechat'],
  ['aliPay', 'alipay'],
  ['mobilePay', 'scanPay'],
  ['agency', 'agencyPay'],
  ['cash', 'cash'],
  ['card', 'cardPay'],
  ['remit', 'remittance'],
  ['depositMoney', 'deposit'],
];

/** The money received in a period, by payment method. */
@injectable()
export class CollectionDetailsStore extends FigureStore {
  @observable.ref private sums?: Partial<CollectionSums>;

  constructor(
    private readonly api: StatisticsApi,
    userStore: UserStore,
    private readonly bizParamsStore: BizParamsStore,
  ) {
    super(userStore);
    makeObservable(this);
  }

  /** Takes the shop and the period of the page that opened this one. */
  @action setRouteParam({ prodate1, prodate2, shopId }: ReportParams): void {
    // The period changes only if both dates are given. With just one of them the store keeps the
    // period it has.
    if (prodate1 && prodate2) this.setDateParam({ startDate: prodate1, endDate: prodate2 });
    if (shopId) this.setShop({ value: shopId });
  }

  @computed get data(): { title: string; value: string }[] {
    // Intended: the bills use stored value with "1", and this page with "2".
    const hasStoredValue = this.bizParamsStore.value('sales_enable_stored_value') === '2';
    // The stored value row goes last, so the nine others keep their places.
    const titles = hasStoredValue ? [...TITLES, ['storedValueCost', 'paidFromStoredValue'] as const] : TITLES;
    return titles.map(([key, title]) => ({
      title: t(title),
      value: this.sums ? visibleAmount(this.bizParamsStore, 'sales', this.sums[key] || '0') : '-',
    }));
  }

  /** A response without data keeps the figures. */
  load(): Promise<void> {
    // An empty shopId adds no key to the request, because spreading an empty string adds nothing.
    const { period, shopId } = this;
    return this.showFigures(
      () => this.api.fetchBusinessSumData({ jsonParam: { ...period, ...(shopId && { shopId }) } }),
      ({ data }) => {
        this.sums = data ?? this.sums;
      },
    );
  }

  protected clear(): void {
    this.sums = undefined;
  }
}
