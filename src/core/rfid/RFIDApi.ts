import { singleton } from '@client/base/container/storeContainer';
import { send } from '@client/base/request/send';
import type { ParamsOf } from '@client/contract/operation';
import { rfidOps } from '@client/contract/rfid';

@singleton()
export class RFIDApi {
  bindRFID(params: ParamsOf<typeof rfidOps.bind>) {
    return send(rfidOps.bind, params);
  }
  batchbindRFID(params: ParamsOf<typeof rfidOps.bindBatch>) {
    return send(rfidOps.bindBatch, params);
  }
  checkRFIDBind(params: ParamsOf<typeof rfidOps.check>) {
    return send(rfidOps.check, params);
  }
  bindRFIDList(params: ParamsOf<typeof rfidOps.list>) {
    return send(rfidOps.list, params);
  }
  queryRFIDRecord(params: ParamsOf<typeof rfidOps.roaming>) {
    return send(rfidOps.roaming, params);
  }
  unbindRFIDList(params: ParamsOf<typeof rfidOps.unbind>) {
    return send(rfidOps.unbind, params);
  }
}
