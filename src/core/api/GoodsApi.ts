import { injectable } from '@client/base/container/storeContainer';
import { send } from '@client/base/request/send';
import { locationOps } from '@client/contract/locations';
import type { ParamsOf } from '@client/contract/operation';

/** Operations on styles. */
@injectable()
export class GoodsApi {
  fetchStockList(params: ParamsOf<typeof locationOps.goodsLocations>) {
    return send(locationOps.goodsLocations, params);
  }
}
