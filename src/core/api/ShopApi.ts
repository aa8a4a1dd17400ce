/*
 * Loads and maintains shops and their sub-stores, and lists the staff and the authorised mobile
 * numbers.
 */
import { injectable } from '@client/base/container/storeContainer';
import { send, sender } from '@client/base/request/send';
import { accountSetOps } from '@client/contract/accountSets';
import type { ParamsOf } from '@client/contract/operation';
import { shopOps } from '@client/contract/shops';

@injectable()
export class ShopApi {
  editShopMessage = sender(shopOps.save);
  disableShop = sender(shopOps.disable);
  enableShop = sender(shopOps.enable);
  getShopMessage = sender(shopOps.load);
  getShopListData = sender(shopOps.list);
  /** Mobile numbers that may log in, of one kind of authorisation. */
  findAuthList = sender(accountSetOps.authorisedMobiles);
  editSepStore = sender(shopOps.saveSubStore);
  fetchSepStore = sender(shopOps.subStores);
  fetchShopStaffList(params: Partial<ParamsOf<typeof shopOps.staff>> = {}) {
    // The defaults ask for a single page of up to 9999 rows. `params` is spread last, so `{
    // pageSize: 20 }` sends page 1 with 20 rows.
    return send(shopOps.staff, { pageNo: 1, pageSize: 9999, ...params });
  }
}
