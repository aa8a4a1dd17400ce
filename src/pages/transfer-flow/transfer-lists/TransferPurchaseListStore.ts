/*
 * Supplies the list of received transfers: rows come through the API, and one right enables the
 * whole list while another allows voiding a row. Voiding runs in a fixed order: the request, the
 * removal of the row, then the event for listeners.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { ParamsOf } from '@client/contract/operation';
import { permissionMap } from '@client/contract/permissions';
import type { TransferRow, transferInOps } from '@client/contract/transfers';
import { transferInKind } from '@/billing/kinds/transferIn';
import { TransferInApi } from '@/core/api/TransferInApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { TransferListStore } from './TransferListStore';

const { transferIn } = permissionMap;

/** The transfers that the user's shops have received. */
@injectable()
export class TransferPurchaseListStore extends TransferListStore {
  title = i18n.t('transferReceived');
  protected readonly senderKey = 'invidref';

  constructor(
    private readonly api: TransferInApi,
    params: BizParamsStore,
    rights: PermissionSvc,
  ) {
    super(params, rights);
    this.fastAddBtnHidden = true;
    this.disabled = !this.has(transferIn.done.detail);
  }

  protected request(params: ParamsOf<typeof transferInOps.list>) {
    return this.api.fetchList(params);
  }

  protected actionsOf({ invalidflag }: TransferRow) {
    // A row whose invalidflag is '1' offers no action, even to a user who holds the right.
    const canDisable = this.has(transferIn.wait.save) && invalidflag !== '1';
    return canDisable ? [{ key: 'disable', text: i18n.t('void') }] : [];
  }

  /** The transfer waits for its receipt again, so the other lists must follow. */
  async disableBill(pk: string): Promise<void> {
    // The row is removed and the event emitted only after this resolves. A rejected request leaves
    // the list as it was and reaches the caller.
    await this.api.disbalePurInBill({ pk });
    this.removeItemForKey(pk);
    transferInKind.event.emit({ pk });
  }
}
