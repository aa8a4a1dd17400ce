import { injectable } from '@client/base/container/storeContainer';
import { LatestRequest } from '@client/base/request/LatestRequest';
import type { SubStore } from '@client/contract/shops';
import { makeObservable, observable, runInAction } from 'mobx';
import { ShopApi } from '@/core/api/ShopApi';
import { UserStore } from '@/core/session/UserStore';
import { announceShopChange } from './shopChanges';

/** The separate stores of one shop. */
@injectable()
export class SeparateStore {
  @observable.ref stores: readonly SubStore[] = [];

  private shopId = '';
  private readonly requests = new LatestRequest();

  constructor(
    private readonly api: ShopApi,
    private readonly userStore: UserStore,
  ) {
    makeObservable(this);
  }

  async load(shopId: string): Promise<void> {
    this.shopId = shopId;
    const isNewest = this.requests.start();
    const { data } = await this.api.fetchSepStore({ shopId, pageSize: 0 });
    if (isNewest()) runInAction(() => (this.stores = data?.rows ?? []));
  }

  /** Saves a separate store; one without an `id` is added. */
  async save({ id, name, delflag = '0' }: Partial<SubStore> & { name: string }): Promise<void> {
    const { shopId } = this;
    const { data } = await this.api.editSepStore({ jsonParam: { id, shopId, name, delflag } });
    const saved = { id: id ?? String(data?.id), shopId, name, delflag };
    runInAction(() => {
      this.stores = id
        ? this.stores.map((store) => (store.id === id ? saved : store))
        : [...this.stores, saved];
    });
    await announceShopChange(this.userStore, shopId);
  }
}
