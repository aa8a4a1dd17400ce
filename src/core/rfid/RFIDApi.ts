/*
 * Ties each RFID request to its operation in the contract, as function fields on an object that
 * callers get from the container.
 */
import { singleton } from '@client/base/container/storeContainer';
import { sender } from '@client/base/request/send';
import { rfidOps } from '@client/contract/rfid';

@singleton()
export class RFIDApi {
  bindRFID = sender(rfidOps.bind);
  batchbindRFID = sender(rfidOps.bindBatch);
  checkRFIDBind = sender(rfidOps.check);
  bindRFIDList = sender(rfidOps.list);
  queryRFIDRecord = sender(rfidOps.roaming);
  unbindRFIDList = sender(rfidOps.unbind);
}
