import { injectable } from '@client/base/container/storeContainer';
import type { MoveBillRow } from '@client/contract/locations';
import { InvLocatApi } from '@/core/api/InvLocatApi';
import { LocationBillListStore, locationFilter, staffFilter } from './LocationBillListStore';

@injectable()
export class StockTransferListStore extends LocationBillListStore<MoveBillRow> {
  constructor(private readonly api: InvLocatApi) {
    super();
  }

  override get filterConfigs() {
    return [
      staffFilter('staffFilterHint'),
      locationFilter('offLocatId', 'fromLocation', 'selectLocationToMoveFrom'),
      locationFilter('onLocatId', 'toLocation', 'selectLocationToMoveTo'),
    ];
  }

  protected requestPage(pageNo: number) {
    return this.api.getStockTransferList({ pageNo, pageSize: this.pageSize, jsonParam: this.query });
  }
}
