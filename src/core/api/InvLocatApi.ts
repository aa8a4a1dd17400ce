/*
 * Looks up areas, locations and the goods on them, and lists, loads and creates the bills that
 * move goods between locations.
 */
import { injectable } from '@client/base/container/storeContainer';
import { send, sender } from '@client/base/request/send';
import { type LocationJobType, locationOps } from '@client/contract/locations';
import type { ParamsOf } from '@client/contract/operation';

/** Areas and their locations, goods at a location, and moves between locations. */
@injectable()
export class InvLocatApi {
  getInvLocatInfo = sender(locationOps.info);
  getStockDetail = sender(locationOps.detail);
  getStockList = sender(locationOps.areas);
  getGoodsByLoc = sender(locationOps.goods);
  getGoodsSkuLoction = sender(locationOps.lastSkuLocations);
  getStockTransferList = sender(locationOps.moveBills);
  locatMoveBillfullDetail = sender(locationOps.moveBill);
  createInvLocatMoveBill = sender(locationOps.createMoveBill);
  /**
   * Takes the job type as a separate argument, and Omit keeps it out of params for typed callers.
   * It is written after the spread, so the argument wins even if an untyped object carries a
   * jobType.
   */
  getJobGoodsByLoc(params: Omit<ParamsOf<typeof locationOps.jobGoods>, 'jobType'>, jobType: LocationJobType) {
    return send(locationOps.jobGoods, { ...params, jobType });
  }
}
