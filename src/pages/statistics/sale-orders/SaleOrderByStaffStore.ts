/*
 * Sets up the shared order report for clerks, whose rows open the orders one clerk took.
 */
import { injectable } from '@client/base/container/storeContainer';
import { OrderGroup } from '@client/contract/saleOrders';
import { reportTab } from '@/components/report/reportTab';
import { SaleOrderFlowApi } from '@/core/api/SaleOrderFlowApi';
import { SaleOrderGroupStore } from './SaleOrderGroupStore';

/** Sale orders by staff member. */
@injectable()
export class SaleOrderByStaffStore extends SaleOrderGroupStore {
  constructor(api: SaleOrderFlowApi) {
    super(api, {
      group: OrderGroup.staff,
      searched: 'clerk',
      // The base class calls this only for a row whose id is set, and the filter already has the
      // clerk's name as title.
      link: (sellerid, filter) => ({ screen: 'StaffDetail', payLoad: { ...filter, sellerid } }),
    });
  }
}

export const SaleOrderByStaffScreen = reportTab(SaleOrderByStaffStore);
