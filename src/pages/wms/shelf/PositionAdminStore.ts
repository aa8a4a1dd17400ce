/*
 * Loads the positions page by page under three filters: the search text, the status and the switch
 * for empty ones. A filter setter stores its value and starts a reload, which reaches
 * `requestPage`, where the current filters are read. Each loaded page also updates the total that
 * `count` gives out.
 */
import { injectable } from '@client/base/container/storeContainer';
import type { PositionRow } from '@client/contract/goodsPositions';
import type { PageResult } from '@client/contract/operation';
import { LocatStatusFilter } from '@client/contract/warehouse';
import { RefreshListStore } from '@client/vek-component/refresh-list/RefreshListStore';
import { action, makeObservable, observable } from 'mobx';
import { buildQueryLocationParams } from '@/components/stock-selector/locationLists';
import { GoodsApi } from '@/core/api/GoodsApi';
import { DEFAULT_LOCAT_STATUS, toDelFlagParam } from '../locationStatus';

/** The positions of a shop without warehouse mode. */
@injectable()
export class PositionAdminStore extends RefreshListStore<PositionRow, PageResult<PositionRow>> {
  @observable status: LocatStatusFilter = DEFAULT_LOCAT_STATUS;
  @observable isOnlyEmpty = false;
  /** The number of positions as the service gives it. */
  @observable private total?: number;

  constructor(private readonly api: GoodsApi) {
    super();
    makeObservable(this);
  }

  /** Without a number from the service, it is known once all positions are loaded. */
  get count(): number | undefined {
    // A total from the service wins, even 0. Without one, 23 loaded rows give 23 once there are no
    // more pages, and undefined before the first page or while more remain.
    const { page, hasMore } = this.pagination;
    return this.total ?? (page && !hasMore ? this.list.length : undefined);
  }

  @action setStatus(status: LocatStatusFilter) {
    // Must be set before the reload starts, as the request takes its filters from the fields.
    this.status = status;
    void this.reloadChanged();
  }
  @action setOnlyEmpty(isOnlyEmpty: boolean) {
    this.isOnlyEmpty = isOnlyEmpty;
    void this.reloadChanged();
  }

  protected override keyOf({ locationId }: PositionRow) {
    return locationId;
  }

  protected override onPageLoaded({ data }: PageResult<PositionRow>) {
    // A reply without a count clears the former total, so a number from older filters does not
    // stay.
    this.total = data?.count;
  }

  protected requestPage(page: number) {
    // Undefined means no filter by status, and the key is then left out. The test is against
    // undefined, so a flag of 0 would still be sent.
    const delFlag = toDelFlagParam(this.status);
    return this.api.fetchStockList({
      ...buildQueryLocationParams({ page, pageSize: this.pageSize, searchKey: this.searchKey }),
      onlyEmpty: this.isOnlyEmpty ? 1 : 0,
      ...(delFlag !== undefined && { delFlag }),
    });
  }
}
