import { sender } from '@client/base/request/send';
import { codeListOps } from '@client/contract/codeLists';
import { requireGoodsPickingOps } from '@client/contract/ordersToPick';
import { pickingBillOps, pickingDeliveryOps } from '@client/contract/pickingBills';
import { pickingTaskOps } from '@client/contract/pickingTasks';

/** Picking tasks, their picking bills, and the requisitions that wait to be picked. */
export const PickingApi = {
  fetchPickingGoodsList: sender(pickingTaskOps.list),
  cancelPickingBill: sender(pickingTaskOps.cancel),
  modifyPicker: sender(pickingTaskOps.changePicker),
  getPickingTaskDetail: sender(pickingTaskOps.detail),
  startPicking: sender(pickingTaskOps.start),
  confirmPickedRows: sender(pickingTaskOps.confirmRows),
  revertPickedRow: sender(pickingTaskOps.revertRow),
  replanRow: sender(pickingTaskOps.replanRow),

  pickingBillDetail: sender(pickingBillOps.detail),
  confirmPickedDetSimple: sender(pickingTaskOps.confirmLine),
  revertPickedDetSimple: sender(pickingTaskOps.revertLine),
  confirmPickedSimple: sender(pickingTaskOps.finish),
  confirmReservePickingWave: sender(pickingTaskOps.reserveWave),
  confirmReservePickingBill: sender(pickingTaskOps.reserveBill),
  createRemainPickingBill: sender(pickingTaskOps.createRemainder),
  confirmStockOutByWave: sender(pickingTaskOps.sendWave),
  verifyPickingBill: sender(pickingTaskOps.verify),
  pickingBillConfirmDeliver: sender(pickingDeliveryOps.confirm),

  getRequireGoodsPickingList: sender(requireGoodsPickingOps.list),
  batchCreateManualBuiltPickingBills: sender(requireGoodsPickingOps.create),
  getShopList: sender(codeListOps.names),
};
