import { sender } from '@client/base/request/send';
import { goodsOps } from '@client/contract/goods';
import { waitingOrderOps } from '@client/contract/ordersToPick';

/** The stock of goods that can take the place of others. */
export const GoodsInvApi = {
  fetchAllGoodsInvNum: sender(waitingOrderOps.stock),
  getGoodsDetail: sender(goodsOps.load),
};
