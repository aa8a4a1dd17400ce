/*
 * Fetches one customer's monthly figures, by money or by visits, and turns both kinds of response
 * into the same series of points. The chosen kind decides which request `load` sends and which tab
 * is checked. Changing the kind fetches nothing, so the earlier series stays until the next load
 * has finished.
 */
import { i18n } from '@client/base/i18n/i18n';
import { numberUtil } from '@client/base/math/numberUtil';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import type { ChartTab } from '@/components/charts/ChartBlock';
import type { TrendSeries } from '@/components/charts/ShopTredencyChart';
import type { CustomerApi } from '@/core/api/CustomerApi';

export type TrendKind = 'byMoney' | 'byNum';

type Client = Parameters<CustomerApi['fetchCustomerProfileCondumeTredencyByMoney']>[0];

const { t } = i18n;
/**
 * The default label replaces a month that is undefined, but not one that is null.
 */
const point = (x = '', y?: string | number) => ({ x, y: numberUtil.getNumber(y) });

/** A customer's monthly spending or visits, for `ShopTredencyChart`. */
export class ConsumptionTrend {
  @observable consumeTredencyType: TrendKind;
  @observable.ref series?: TrendSeries;
  private readonly requests = new LatestRequest();

  /** Without `seesMoney` only the visits are offered. */
  constructor(
    private readonly api: CustomerApi,
    private readonly seesMoney: boolean,
  ) {
    // The starting kind has to be one that `tabs` offers, or no tab would be checked.
    this.consumeTredencyType = seesMoney ? 'byMoney' : 'byNum';
    makeObservable(this);
  }

  @computed get tabs(): ChartTab<TrendKind>[] {
    const tab = (key: TrendKind, name: string) => ({
      key,
      title: t('by', { name }),
      checked: key === this.consumeTredencyType,
    });
    return [tab('byNum', t('times')), ...(this.seesMoney ? [tab('byMoney', t('money'))] : [])];
  }

  /** The caller must load again. */
  @action setKind(kind: TrendKind): void {
    this.consumeTredencyType = kind;
  }

  /** A late response never replaces a newer one. */
  async load(client: Client): Promise<void> {
    // Taken before the request goes out, so the order of the calls counts and not that of the
    // answers. A failed fetch rejects to the caller and leaves the earlier series in place.
    const isNewest = this.requests.start();
    const series = await this.fetchSeries(client);
    runInAction(() => {
      if (isNewest()) this.series = series;
    });
  }

  private async fetchSeries(client: Client): Promise<TrendSeries> {
    // The kind is read once, before the request, so switching tabs meanwhile cannot mix one kind's
    // response with the other's fields.
    if (this.consumeTredencyType === 'byMoney') {
      const { unit, dataList = [] } = await this.api.fetchCustomerProfileCondumeTredencyByMoney(client);
      return { unit, items: dataList.map(({ month, monthMoney }) => point(month, monthMoney)) };
    }
    const { unit, dataList = [] } = await this.api.fetchCustomerProfileCondumeTredencyByNum(client);
    return { unit, items: dataList.map(({ month, count }) => point(month, count)) };
  }
}
