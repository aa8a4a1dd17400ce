/*
 * Sets up the pending list for sale orders. The partner is a customer, so names and amounts are
 * shown without the checks made for providers. Sharing goes through `TicketShareStore`, which
 * works on a bill set beforehand.
 */
import { injectable } from '@client/base/container/storeContainer';
import { permissionMap } from '@client/contract/permissions';
import { BillType } from '@/billing/BillType';
import { SaleOrderFlowApi } from '@/core/api/SaleOrderFlowApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { TicketShareStore } from '@/pages/bill-detail-view/share/TicketShareStore';
import { PendingBillListStore } from './PendingBillListStore';

const rights = permissionMap.saleOrder;

@injectable()
export class SaleOrderPendingBillListStore extends PendingBillListStore {
  constructor(
    api: SaleOrderFlowApi,
    private readonly ticketShare: TicketShareStore,
    permissionSvc: PermissionSvc,
    bizParamsStore: BizParamsStore,
  ) {
    // The print right is called `printer` in the permission map, while the base class looks it up
    // by the action key `print`.
    super(
      {
        fetchList: api.fetchPendingList,
        disable: api.disbaleBill,
        rights: { ...rights, print: rights.printer },
        partner: 'customer',
        sumTitles: { num: 'orderNum', money: 'orderSum' },
      },
      permissionSvc,
      bizParamsStore,
    );
  }

  async share(pk: string): Promise<void> {
    // The bill has to be set first, because `share` takes no argument and works on the one set
    // last.
    this.ticketShare.setBill({ billType: BillType.SaleOrder, pk });
    await this.ticketShare.share();
  }
}
