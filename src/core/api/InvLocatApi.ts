import { injectable } from '@client/base/container/storeContainer';
import { send } from '@client/base/request/send';
import { type LocationQuery, locationOps } from '@client/contract/locations';

@injectable()
export class InvLocatApi {
  getInvLocatInfo(params: LocationQuery) {
    return send(locationOps.info, params);
  }
}
