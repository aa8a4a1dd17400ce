import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { ParamsOf } from '@client/contract/operation';
import type { transferInOps } from '@client/contract/transfers';
import { TransferInApi } from '@/core/api/TransferInApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { TransferListStore } from './TransferListStore';

/** The transfers on their way to the user's shop. */
@injectable()
export class TransferUnPurchaseListStore extends TransferListStore {
  title = i18n.t('transferToReceive');
  protected readonly otherKey = 'shopid';

  constructor(
    private readonly api: TransferInApi,
    params: BizParamsStore,
    rights: PermissionSvc,
  ) {
    super(params, rights);
    this.fastAddBtnHidden = true;
    // A transfer waits until it is received, whenever it was sent.
    this.setDate('', '');
  }

  protected request(params: ParamsOf<typeof transferInOps.waitingList>) {
    return this.api.fetchUnPurList(params);
  }
}
