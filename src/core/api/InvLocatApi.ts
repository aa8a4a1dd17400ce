import { injectable } from '@client/base/container/storeContainer';
import { send } from '@client/base/request/send';
import { type LocationJobType, locationOps } from '@client/contract/locations';
import type { ParamsOf } from '@client/contract/operation';

/** Areas and their locations, goods at a location, and moves between locations. */
@injectable()
export class InvLocatApi {
  getInvLocatInfo(params: ParamsOf<typeof locationOps.info>) {
    return send(locationOps.info, params);
  }
  getStockDetail(params: ParamsOf<typeof locationOps.detail>) {
    return send(locationOps.detail, params);
  }
  getStockList(params: ParamsOf<typeof locationOps.areas>) {
    return send(locationOps.areas, params);
  }
  getGoodsByLoc(params: ParamsOf<typeof locationOps.goods>) {
    return send(locationOps.goods, params);
  }
  getGoodsSkuLoction(params: ParamsOf<typeof locationOps.lastSkuLocations>) {
    return send(locationOps.lastSkuLocations, params);
  }
  getStockTransferList(params: ParamsOf<typeof locationOps.moveBills>) {
    return send(locationOps.moveBills, params);
  }
  locatMoveBillfullDetail(params: ParamsOf<typeof locationOps.moveBill>) {
    return send(locationOps.moveBill, params);
  }
  createInvLocatMoveBill(params: ParamsOf<typeof locationOps.createMoveBill>) {
    return send(locationOps.createMoveBill, params);
  }
  getJobGoodsByLoc(params: Omit<ParamsOf<typeof locationOps.jobGoods>, 'jobType'>, jobType: LocationJobType) {
    return send(locationOps.jobGoods, { ...params, jobType });
  }
}
