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
      staffFilter('89c1hon'),
      locationFilter('offLocatId', 'JpBUzA', 'MIQIZQ'),
      locationFilter('onLocatId', '5Aox9Q', 'BkNUXA'),
    ];
  }

  protected requestPage(pageNo: number) {
    return this.api.getStockTransferList({ pageNo, pageSize: this.pageSize, jsonParam: this.query });
  }
}
