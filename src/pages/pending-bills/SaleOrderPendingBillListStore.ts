import { injectable } from '@client/base/container/storeContainer';
import { permissionMap } from '@client/contract/permissions';
import { SaleOrderFlowApi } from '@/core/api/SaleOrderFlowApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { ShareSvc } from '@/core/share/ShareSvc';
import { PendingBillListStore } from './PendingBillListStore';

const rights = permissionMap.saleOrder;

@injectable()
export class SaleOrderPendingBillListStore extends PendingBillListStore {
  constructor(
    private readonly api: SaleOrderFlowApi,
    private readonly shareSvc: ShareSvc,
    permissionSvc: PermissionSvc,
    bizParamsStore: BizParamsStore,
  ) {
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
    const { title } = await this.api.fetchBillShareInfo({ pk });
    this.shareSvc.shareBillToMiniProgram({ title, pk, type: '2' });
  }
}
