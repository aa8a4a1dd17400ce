import { injectable } from '@client/base/container/storeContainer';
import { send } from '@client/base/request/send';
import { locationOps } from '@client/contract/locations';
import type { ParamsOf } from '@client/contract/operation';

/** Listing, recommending and maintaining storage locations. */
@injectable()
export class LocatApi {
  recommendStyleLocats(params: ParamsOf<typeof locationOps.recommended> = {}) {
    return send(locationOps.recommended, params);
  }
  locatNumOpHistoryList(params: ParamsOf<typeof locationOps.history> = {}) {
    return send(locationOps.history, params);
  }
  getWarehouseAreaList(params: ParamsOf<typeof locationOps.areaCodes> = {}) {
    return send(locationOps.areaCodes, params);
  }
  getLocList(params: ParamsOf<typeof locationOps.list> = {}) {
    return send(locationOps.list, params);
  }
  disableInvLocats(params: ParamsOf<typeof locationOps.disable> = {}) {
    return send(locationOps.disable, params);
  }
  enableInvLocats(params: ParamsOf<typeof locationOps.enable> = {}) {
    return send(locationOps.enable, params);
  }
  createInvLocats(params: ParamsOf<typeof locationOps.create> = {}) {
    return send(locationOps.create, params, { timeout: 40_000 });
  }
}
