/*
 * Loads one shop by its id and publishes it to observers; when several loads overlap, the newest
 * one decides what is shown.
 */
import { injectable } from '@client/base/container/storeContainer';
import { LatestRequest } from '@client/base/request/LatestRequest';
import type { Shop, SubStore } from '@client/contract/shops';
import { makeObservable, observable, runInAction } from 'mobx';
import { ShopApi } from '@/core/api/ShopApi';

@injectable()
export class ShopInfoScreenStore {
  @observable.ref shop?: Shop & { subInvList?: SubStore[] };

  private readonly requests = new LatestRequest();

  constructor(private readonly api: ShopApi) {
    makeObservable(this);
  }

  async load(id: string): Promise<void> {
    const isNewest = this.requests.start();
    const shop = await this.api.getShopMessage({ pk: id, action: 'edit' });
    // A late answer to an earlier `load` is dropped, so it can't overwrite the shop requested
    // last. After the `await`, the write needs an action of its own.
    if (isNewest()) runInAction(() => (this.shop = shop));
  }
}
