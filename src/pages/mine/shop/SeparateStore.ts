/*
 * Loads the separate stores of one shop and adds, renames or switches them on and off. `load` has
 * to come first, because it sets the shop that `save` works on. After a save the list is updated
 * from what was sent, without loading it again, and the change is announced to the rest of the
 * app.
 */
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
    // If a second load starts before the first has answered, the late first reply is dropped
    // instead of replacing the newer list.
    const isNewest = this.requests.start();
    const stores = await this.fetchStores();
    if (isNewest()) runInAction(() => (this.stores = stores));
  }

  private async fetchStores(): Promise<SubStore[]> {
    return (await this.api.fetchSepStore({ shopId: this.shopId, pageSize: 0 })).data?.rows ?? [];
  }

  /** Changes what is given of a separate store. Without an `id`, adds one. */
  async save({ id, ...changes }: Partial<Pick<SubStore, 'id' | 'name' | 'delflag'>>): Promise<void> {
    const { shopId } = this;
    // The request carries the full record, so the current one is fetched to fill the gaps: for `{
    // id, delflag: '1' }` the name comes from the service.
    const stored = id ? (await this.fetchStores()).find((store) => store.id === id) : undefined;
    const { name = '', delflag = '0' } = { ...stored, ...changes };
    const { data } = await this.api.editSepStore({ jsonParam: { id, shopId, name, delflag } });
    const saved = { id: id ?? String(data?.id), shopId, name, delflag };
    runInAction(() => {
      // New arrays are assigned because the list is observed by reference; changing it in place
      // would not redraw the page.
      this.stores = id
        ? this.stores.map((store) => (store.id === id ? saved : store))
        : [...this.stores, saved];
    });
    await announceShopChange(this.userStore, shopId);
  }
}
