/*
 * Loads the rows of one position and turns them into style items for display. Setting the position
 * starts a reload, `requestPage` fetches the rows for it and the user's shop, and `items` is
 * derived from the loaded list.
 */
import { injectable } from '@client/base/container/storeContainer';
import { send } from '@client/base/request/send';
import { goodsPositionOps, type PositionGoodsRow } from '@client/contract/goodsPositions';
import type { Id } from '@client/contract/session';
import { RefreshListStore } from '@client/vek-component/refresh-list/RefreshListStore';
import { action, makeObservable, observable } from 'mobx';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';
import { locationMode } from '../locationStatus';
import { formateData, type ShelfItem } from './shelfItems';

/** The goods on one position. */
@injectable()
export class ShelfAdminStore extends RefreshListStore<PositionGoodsRow> {
  @observable locationId?: Id;
  /** The rows of a style must not be split between pages. */
  override readonly pageSize = 1000;
  readonly locationMode: number;

  constructor(
    bizParamsStore: BizParamsStore,
    private readonly userStore: UserStore,
  ) {
    super();
    makeObservable(this);
    // Read once at construction, so a parameter that changes later has no effect on a store
    // already made.
    this.locationMode = locationMode(bizParamsStore);
  }

  /**
   * Derived on each read and not stored, so it can't fall out of step with `list`.
   */
  get items(): ShelfItem[] {
    return formateData(this.list, this.locationMode);
  }

  @action setLocationId(locationId: Id | undefined) {
    // Set before the reload, because `requestPage` reads the position from this field.
    this.locationId = locationId;
    void this.reloadChanged();
  }

  protected async requestPage(pageNo: number) {
    // With no position chosen, nothing is sent; an empty page in the shape of a reply takes its
    // place.
    if (!this.locationId) return { data: { rows: [] } };
    const jsonParam = { invId: this.userStore.user?.invid, locationId: this.locationId };
    return send(goodsPositionOps.goods, { jsonParam, pageNo, pageSize: this.pageSize });
  }
}
