import { injectable } from '@client/base/container/storeContainer';
import { send } from '@client/base/request/send';
import { checkGoodsOps } from '@client/contract/checkGoods';
import type { ParamsOf } from '@client/contract/operation';
import { saleBillOps } from '@client/contract/saleBills';

@injectable()
export class SaleFlowApi {
  fetchSalesList(params: ParamsOf<typeof saleBillOps.list>) {
    return send(saleBillOps.list, params);
  }
  fetchSalesBillByOrderForm(params: ParamsOf<typeof saleBillOps.loadByOrder>) {
    return send(saleBillOps.loadByOrder, params);
  }
  pickingGoodsDetailOweMode(params: ParamsOf<typeof checkGoodsOps.oweModeDelivery>) {
    return send(checkGoodsOps.oweModeDelivery, params);
  }
  disbaleBill(params: ParamsOf<typeof saleBillOps.disable>) {
    return send(saleBillOps.disable, params);
  }
}
