import { sender } from '@client/base/request/send';
import { returnOrderOps } from '@client/contract/customerReturnOrders';
import { pickingBillOps } from '@client/contract/pickingBills';

/** Picking bills that are entered by hand, and orders for goods that customers return. */
export const ManualPickingApi = {
  createManualBuiltPickingBill: sender(pickingBillOps.createManually),
  createReceiveReturnBill: sender(returnOrderOps.save),
};
