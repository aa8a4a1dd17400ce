/*
 * Lists and recommends storage locations, shows their history, and creates, enables or disables
 * them.
 */
import { injectable } from '@client/base/container/storeContainer';
import { send, sender } from '@client/base/request/send';
import { locationOps } from '@client/contract/locations';
import type { ParamsOf } from '@client/contract/operation';

/** Listing, recommending and maintaining storage locations. */
@injectable()
export class LocatApi {
  recommendStyleLocats = sender(locationOps.recommended);
  locatNumOpHistoryList = sender(locationOps.history);
  getWarehouseAreaList = sender(locationOps.areaCodes);
  getLocList = sender(locationOps.list);
  disableInvLocats = sender(locationOps.disable);
  enableInvLocats = sender(locationOps.enable);
  /**
   * Sends through send instead of a sender field because it passes a request option: a timeout of
   * 40000 for this operation alone. The params go out unchanged.
   */
  createInvLocats(params: ParamsOf<typeof locationOps.create>) {
    return send(locationOps.create, params, { timeout: 40_000 });
  }
}
