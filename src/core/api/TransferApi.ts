import { injectable } from '@client/base/container/storeContainer';
import { send } from '@client/base/request/send';
import { checkGoodsOps } from '@client/contract/checkGoods';
import type { ParamsOf } from '@client/contract/operation';
import { transferOutOps } from '@client/contract/transfers';

@injectable()
export class TransferApi {
  checkGoodsDetailOrderMode(params: ParamsOf<typeof checkGoodsOps.orderModeDelivery>) {
    return send(checkGoodsOps.orderModeDelivery, params);
  }
  getTransferOutDetail(params: ParamsOf<typeof transferOutOps.load>) {
    return send(transferOutOps.load, params);
  }
}
