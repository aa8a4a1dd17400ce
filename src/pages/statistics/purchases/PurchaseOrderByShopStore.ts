/*
 * Lists purchase orders with one row per shop, on the common definition of
 * PurchaseOrderGroupStore. Pressing a row opens the order details with the shop's id as shopid.
 */
import { injectable } from '@client/base/container/storeContainer';
import { reportTab } from '@/components/report/reportTab';
import { PurchageSumApi } from '@/core/api/PurchageSumApi';
import { PurchaseOrderGroupStore } from './PurchaseOrderGroupStore';

/** Purchase orders by shop. */
@injectable()
export class PurchaseOrderByShopStore extends PurchaseOrderGroupStore {
  constructor(api: PurchageSumApi) {
    // With idParam 'shopid' the parent leaves out its shop filter, as the rows are shops already.
    // That filter's key, 'invid', is given as shopParam instead.
    super({
      request: api.fetchPurchaseOrderByShopData,
      searched: 'shop',
      shopParam: 'invid',
      idParam: 'shopid',
    });
  }
}

export const PurchaseOrderByShopScreen = reportTab(PurchaseOrderByShopStore);
