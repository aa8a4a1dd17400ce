/*
 * Supplies the movement list with its filters and its pages, leaving the rest of the list handling
 * to the inherited store. A location set beforehand becomes the starting value of the location
 * filter. Requests carry the inherited query and page size, so filters reach the server through
 * `query`.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { LocationFlowRow } from '@client/contract/locations';
import type { Id } from '@client/contract/session';
import type { FilterConfig } from '@client/vek-component/filter/filterConfig';
import { LocatApi } from '@/core/api/LocatApi';
import {
  LocationBillListStore,
  locationFilter,
  staffFilter,
} from '../location-goods/lists/LocationBillListStore';

/** What came to the locations of the warehouse and left them. */
@injectable()
export class InvWaterFlowStore extends LocationBillListStore<LocationFlowRow> {
  /**
   * Undefined unless `setLocation` was called, which must happen before the filters take their
   * initial values.
   */
  private location?: { id: Id; name: string };

  constructor(private readonly api: LocatApi) {
    super();
    // Keeps just the first inherited sort option. `slice` builds a new array, so the inherited one
    // is not altered.
    this.sortOptions = this.sortOptions.slice(0, 1);
  }

  /** The list starts with the movements of this location. */
  setLocation(location: { id: Id; name: string }) {
    this.location = location;
  }

  override get filterConfigs(): FilterConfig[] {
    // `initialValue` and `filterConfig` come after the spread so that they win over equal keys
    // from `locationFilter`.
    return [
      {
        ...locationFilter('locatId', 'location', 'selectLocation'),
        initialValue: this.location && [this.location],
        filterConfig: { showInMainList: true },
      },
      { name: 'styleId', label: i18n.t('_location.goods'), type: 'style' },
      staffFilter('staffFilterHint'),
    ];
  }

  protected requestPage(pageNo: number) {
    return this.api.locatNumOpHistoryList({ pageNo, pageSize: this.pageSize, jsonParam: this.query });
  }
}
