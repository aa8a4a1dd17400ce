import { sender } from '@client/base/request/send';
import { pickingDeliveryOps } from '@client/contract/pickingBills';

/** The bills that sent picked goods. */
export const WmsDeliverApi = {
  findPickingDeliveredList: sender(pickingDeliveryOps.list),
  pickingDeliveredDetail: sender(pickingDeliveryOps.detail),
  verifyDeliverBill: sender(pickingDeliveryOps.verify),
  confirmDeliverBatch: sender(pickingDeliveryOps.confirmBatch),
  cancelMergePickingBill: sender(pickingDeliveryOps.cancelMerge),
  cancelDeliverBillBill: sender(pickingDeliveryOps.cancel),
  scanMergeBoxQrcode: sender(pickingDeliveryOps.scanMergeBox),
};
