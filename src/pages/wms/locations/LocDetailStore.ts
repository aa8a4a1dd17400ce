import { injectable } from '@client/base/container/storeContainer';
import type { LocationGoods, StorageLocation } from '@client/contract/locations';
import type { Id } from '@client/contract/session';
import { RefreshListStore } from '@client/vek-component/refresh-list/RefreshListStore';
import { action, makeObservable, observable, runInAction } from 'mobx';
import { InvLocatApi } from '@/core/api/InvLocatApi';
import { LocatApi } from '@/core/api/LocatApi';
import { UserStore } from '@/core/session/UserStore';
import { isLocatDisabled } from '../locationStatus';
import { OneClickReturnStore } from './return/OneClickReturnStore';

/** A location and the goods that lie there. */
@injectable()
export class LocDetailStore extends RefreshListStore<LocationGoods> {
  @observable.ref location?: StorageLocation;
  private locId: Id = '';

  constructor(
    readonly oneClickReturn: OneClickReturnStore,
    private readonly invLocatApi: InvLocatApi,
    private readonly locatApi: LocatApi,
    private readonly userStore: UserStore,
  ) {
    super();
    makeObservable(this);
  }

  get invId(): Id {
    return this.userStore.user?.invid ?? '';
  }

  @action setLocId(locId: Id) {
    this.locId = locId;
  }

  async loadLocation(): Promise<void> {
    const { invId } = this;
    const jsonParam = { locatId: this.locId, invId, showInvNum: 1 as const };
    const [info, listed] = await Promise.all([
      this.invLocatApi.getInvLocatInfo({ locatId: String(this.locId), invId }),
      this.locatApi.getLocList({ pageNo: 1, pageSize: 1, jsonParam }),
    ]);
    runInAction(() => {
      this.location = info.data && { ...info.data, ...listed.data?.rows?.[0] };
    });
  }

  /** Disables a location that is in use, and the other way round. */
  async switchLocation(): Promise<void> {
    if (!this.location) return;
    const isDisabled = isLocatDisabled(this.location);
    const locatIds = String(this.locId);
    await (isDisabled
      ? this.locatApi.enableInvLocats({ locatIds })
      : this.locatApi.disableInvLocats({ locatIds }));
    await this.loadLocation();
  }

  protected override keyOf({ styleid, colorid, sizeid }: LocationGoods) {
    return `${styleid}_${colorid}_${sizeid}`;
  }

  protected requestPage(pageNo: number) {
    const { locId: locatId, invId, pageSize, searchKey } = this;
    return this.invLocatApi.getGoodsByLoc({
      pageNo,
      pageSize,
      jsonParam: { locatId, invId, ...(searchKey.trim() && { barcode: searchKey.trim() }) },
    });
  }
}
