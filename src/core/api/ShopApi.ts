import { injectable } from '@client/base/container/storeContainer';
import { send } from '@client/base/request/send';
import { accountSetOps } from '@client/contract/accountSets';
import type { ParamsOf } from '@client/contract/operation';
import { shopOps } from '@client/contract/shops';

@injectable()
export class ShopApi {
  editShopMessage(params: ParamsOf<typeof shopOps.save>) {
    return send(shopOps.save, params);
  }
  disableShop(params: ParamsOf<typeof shopOps.disable>) {
    return send(shopOps.disable, params);
  }
  enableShop(params: ParamsOf<typeof shopOps.enable>) {
    return send(shopOps.enable, params);
  }
  getShopMessage(params: ParamsOf<typeof shopOps.load>) {
    return send(shopOps.load, params);
  }
  getShopListData(params: ParamsOf<typeof shopOps.list>) {
    return send(shopOps.list, params);
  }
  /** Mobile numbers that may log in, of one kind of authorisation. */
  findAuthList(params: ParamsOf<typeof accountSetOps.authorisedMobiles>) {
    return send(accountSetOps.authorisedMobiles, params);
  }
  editSepStore(params: ParamsOf<typeof shopOps.saveSubStore>) {
    return send(shopOps.saveSubStore, params);
  }
  fetchSepStore(params: ParamsOf<typeof shopOps.subStores>) {
    return send(shopOps.subStores, params);
  }
  fetchShopStaffList(params: Partial<ParamsOf<typeof shopOps.staff>> = {}) {
    return send(shopOps.staff, { pageNo: 1, pageSize: 9999, ...params });
  }
}
