/*
 * Sends the list and disable operations of sales bills, with each method's parameter type derived
 * from its operation, so a contract change shows up at compile time.
 */
import { injectable } from '@client/base/container/storeContainer';
import { send } from '@client/base/request/send';
import type { ParamsOf } from '@client/contract/operation';
import { saleBillOps } from '@client/contract/saleBills';

/** The operations on sales bills. */
@injectable()
export class SaleFlowApi {
  fetchSalesList(params: ParamsOf<typeof saleBillOps.list>) {
    return send(saleBillOps.list, params);
  }
  disbaleBill(params: ParamsOf<typeof saleBillOps.disable>) {
    return send(saleBillOps.disable, params);
  }
}
