import { sender } from '@client/base/request/send';
import { returnOrderOps } from '@client/contract/customerReturnOrders';

/** Orders for goods that customers return. */
export const ReceiveReturnApi = {
  getReturnGoodsList: sender(returnOrderOps.list),
  getReturnGoodsDetail: sender(returnOrderOps.load),
  updateReturnOrder: sender(returnOrderOps.save),
  confirmReturnOrder: sender(returnOrderOps.confirm),
  getSalePrices: sender(returnOrderOps.salePrices),
};
