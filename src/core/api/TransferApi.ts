import { injectable } from '@client/base/container/storeContainer';
import { send } from '@client/base/request/send';
import { checkGoodsOps } from '@client/contract/checkGoods';
import type { ParamsOf } from '@client/contract/operation';

@injectable()
export class TransferApi {
  checkGoodsDetailOrderMode(params: ParamsOf<typeof checkGoodsOps.orderModeDelivery>) {
    return send(checkGoodsOps.orderModeDelivery, params);
  }
  getTransferOutDetail(params: ParamsOf<typeof checkGoodsOps.transferOut>) {
    return send(checkGoodsOps.transferOut, params);
  }
}
