/*
 * Sets up the shared order report for customers, leaving the request, figures and filters to
 * SaleOrderGroupStore.
 */
import { injectable } from '@client/base/container/storeContainer';
import { OrderGroup } from '@client/contract/saleOrders';
import { reportTab } from '@/components/report/reportTab';
import { SaleOrderFlowApi } from '@/core/api/SaleOrderFlowApi';
import { SaleOrderGroupStore } from './SaleOrderGroupStore';

/** Sale orders by customer. */
@injectable()
export class SaleOrderByCustomerStore extends SaleOrderGroupStore {
  constructor(api: SaleOrderFlowApi) {
    super(api, {
      group: OrderGroup.customer,
      searched: 'customer',
      // The row's customer comes after the filter and so replaces a dwid that is already in it.
      link: (dwid, filter) => ({ screen: 'CustomerDetailByStyle', payLoad: { ...filter, dwid } }),
    });
  }
}

export const SaleOrderByCustomerScreen = reportTab(SaleOrderByCustomerStore);
