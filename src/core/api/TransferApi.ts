import { injectable } from '@client/base/container/storeContainer';
import { sender } from '@client/base/request/send';
import { checkGoodsOps } from '@client/contract/checkGoods';
import { transferOutOps } from '@client/contract/transfers';

@injectable()
export class TransferApi {
  checkGoodsDetailOrderMode = sender(checkGoodsOps.orderModeDelivery);
  getTransferOutDetail = sender(transferOutOps.load);
}
