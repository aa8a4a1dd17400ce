/*
 * Sends the local database's requests: one syncs base data, the other updates a device parameter
 * by its code.
 */
import { singleton } from '@client/base/container/storeContainer';
import { send } from '@client/base/request/send';
import { type SyncParams, syncBaseData, updateDeviceParam } from '@client/contract/baseData';

@singleton()
export class DBApi {
  sync(params: SyncParams) {
    return send(syncBaseData, params);
  }

  updateDeviceParams(code: string, val: string) {
    return send(updateDeviceParam, { code, val });
  }
}
