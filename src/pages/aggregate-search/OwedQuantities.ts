import { injectable } from '@client/base/container/storeContainer';
import { OwedGrouping } from '@client/contract/owedGoods';
import { makeObservable, observable, runInAction } from 'mobx';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { UserStore } from '@/core/session/UserStore';
import { AggrregateType, type Hit } from './LocalSearch';

/** What sales bills still owe, by style and by customer. The local database does not hold it. */
@injectable()
export class OwedQuantities {
  @observable.ref private byKind: Partial<Record<AggrregateType, Map<string, string>>> = {};

  constructor(
    private readonly api: SaleFlowApi,
    private readonly userStore: UserStore,
  ) {
    makeObservable(this);
  }

  /** Undefined if nothing is owed, or before the quantities are loaded. */
  of({ type, id }: Hit): string | undefined {
    return this.byKind[type]?.get(id);
  }

  /** A failure is only logged, because the search must work offline. */
  async load(): Promise<void> {
    try {
      const [goods, customers] = await Promise.all([
        this.request(OwedGrouping.style, 'styleId'),
        this.request(OwedGrouping.customer, 'dwId'),
      ]);
      runInAction(() => {
        this.byKind = { [AggrregateType.Goods]: goods, [AggrregateType.Dwxx]: customers };
      });
    } catch (error) {
      kwlog(`kwerror:owedQuantities:${error}`);
    }
  }

  private async request(disType: OwedGrouping, key: 'styleId' | 'dwId') {
    const shopId = this.userStore.isGM ? undefined : this.userStore.user?.invid;
    const { data } = await this.api.fetchSaleDeliverSumByGroup({
      pageSize: 0,
      jsonParam: { disType, shopId },
    });
    return new Map(data?.rows.map((row) => [String(row[key]), row.restNum]));
  }
}
