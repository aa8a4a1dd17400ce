/*
 * Sets up the shared order report for shops.
 */
import { injectable } from '@client/base/container/storeContainer';
import { OrderGroup } from '@client/contract/saleOrders';
import { reportTab } from '@/components/report/reportTab';
import { SaleOrderFlowApi } from '@/core/api/SaleOrderFlowApi';
import { SaleOrderGroupStore } from './SaleOrderGroupStore';

/** Sale orders by shop. */
@injectable()
export class SaleOrderByShopStore extends SaleOrderGroupStore {
  /**
   * For this group the base class names invid as the shop's parameter and drops the invid row from
   * the filters.
   */
  constructor(api: SaleOrderFlowApi) {
    super(api, {
      group: OrderGroup.shop,
      searched: 'shop',
      link: (invid, filter) => ({ screen: 'ShopDetailByStyle', payLoad: { ...filter, invid } }),
    });
  }
}

export const SaleOrderByShopScreen = reportTab(SaleOrderByShopStore);
