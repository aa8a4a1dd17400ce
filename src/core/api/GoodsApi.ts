import { injectable } from '@client/base/container/storeContainer';
import { sender } from '@client/base/request/send';
import { locationOps } from '@client/contract/locations';

/** Operations on styles. */
@injectable()
export class GoodsApi {
  fetchStockList = sender(locationOps.goodsLocations);
}
