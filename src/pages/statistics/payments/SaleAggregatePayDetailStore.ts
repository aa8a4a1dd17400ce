/*
 * Fetches one payment and turns it into titles and values that are ready to print. `setParams` has
 * to come before `load`, which sends the kept parameters and replaces `list` as a whole.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { AggregatePayment } from '@client/contract/statistics';
import { makeObservable, observable, runInAction } from 'mobx';
import { StatisticsApi } from '@/core/api/StatisticsApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { paymentState } from './paymentState';

const { t } = i18n;

export type AggregatePaymentParams = Pick<AggregatePayment, 'id' | 'bizType' | 'bizOrderId' | 'refundFlag'>;

/** The details of one payment by code. */
@injectable()
export class SaleAggregatePayDetailStore {
  /**
   * Observed by reference: a new array is noticed, a change inside the old one is not.
   */
  @observable.ref list: readonly { title: string; value: string }[] = [];
  private params?: AggregatePaymentParams;

  constructor(
    private readonly api: StatisticsApi,
    private readonly bizParamsStore: BizParamsStore,
  ) {
    makeObservable(this);
  }

  setParams({ id, bizType, bizOrderId, refundFlag }: AggregatePaymentParams): void {
    // Picks the four fields, so that anything else in the route parameters stays out of
    // `jsonParam`.
    this.params = { id, bizType, bizOrderId, refundFlag };
  }

  async load(): Promise<void> {
    if (!this.params) return;
    const { data } = await this.api.fetchAggregatePayment({ jsonParam: this.params });
    // An answer without data leaves the list as it was.
    if (!data) return;
    const money = this.bizParamsStore.transformSensitiveFieldSalesShowMoney(data.amount);
    // What follows an `await` is no longer part of an action, so the change to observed state
    // needs its own.
    runInAction(() => {
      this.list = [
        { title: t('money'), value: money },
        { title: t('status'), value: paymentState(data.refundFlag) },
        { title: t('billNo'), value: data.billno },
        { title: t('customer'), value: data.dwname },
        { title: t('shop'), value: data.shopname },
        { title: t('opTimeDate'), value: data.optime },
      ];
    });
  }
}
