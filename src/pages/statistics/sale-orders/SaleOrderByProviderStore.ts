/*
 * Sets up the shared order report for providers of goods, with SaleOrderGroupStore doing the rest.
 */
import { injectable } from '@client/base/container/storeContainer';
import { OrderGroup } from '@client/contract/saleOrders';
import { reportTab } from '@/components/report/reportTab';
import { SaleOrderFlowApi } from '@/core/api/SaleOrderFlowApi';
import { SaleOrderGroupStore } from './SaleOrderGroupStore';

/** Sale orders by provider of the goods. */
@injectable()
export class SaleOrderByProviderStore extends SaleOrderGroupStore {
  constructor(api: SaleOrderFlowApi) {
    super(api, {
      group: OrderGroup.provider,
      searched: 'provider',
      // The provider travels as dwid, the name that ProviderDetailByStyleStore expects and turns
      // into styledwid for the request.
      link: (dwid, filter) => ({ screen: 'ProviderDetailByStyle', payLoad: { ...filter, dwid } }),
    });
  }
}

export const SaleOrderByProviderScreen = reportTab(SaleOrderByProviderStore);
