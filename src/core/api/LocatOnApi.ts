import { injectable } from '@client/base/container/storeContainer';
import { send } from '@client/base/request/send';
import { onShelfOps } from '@client/contract/locations';
import type { ParamsOf } from '@client/contract/operation';

/** Putting goods on storage locations. */
@injectable()
export class LocatOnApi {
  locationBatchPutOn(params: ParamsOf<typeof onShelfOps.putOn>) {
    return send(onShelfOps.putOn, params);
  }
  getOnShellList(params: ParamsOf<typeof onShelfOps.bills>) {
    return send(onShelfOps.bills, params);
  }
  findDresStyleList(params: ParamsOf<typeof onShelfOps.styles>) {
    return send(onShelfOps.styles, params);
  }
  onShell(params: ParamsOf<typeof onShelfOps.createBill>) {
    return send(onShelfOps.createBill, params);
  }
  getLocatOnBillFullDetail(params: ParamsOf<typeof onShelfOps.bill>) {
    return send(onShelfOps.bill, params);
  }
  fetchSkuInvList(params: ParamsOf<typeof onShelfOps.skuStock>) {
    return send(onShelfOps.skuStock, params);
  }
}
