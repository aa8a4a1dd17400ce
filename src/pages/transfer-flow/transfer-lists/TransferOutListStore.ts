/*
 * Completes the shared transfer list for bills that the user's shops have sent. It keeps the
 * default shop fields, so `shopid` is the sender, and adds the receipt state as a filter and a
 * tag. Voiding a bill goes through `disableBill`, which also tells the rest of the app.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { ParamsOf } from '@client/contract/operation';
import { permissionMap } from '@client/contract/permissions';
import { ReceiptState, type TransferRow, type transferOutOps } from '@client/contract/transfers';
import { transferOutKind } from '@/billing/kinds/transferOut';
import { choiceRow, option, validBillsRow } from '@/components/list-filter/rowMakers';
import { TransferOutApi } from '@/core/api/TransferOutApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { TransferListStore } from './TransferListStore';

const { transferOut } = permissionMap;

/** The row only has the state's name, which is in the company's language and not in the user's. */
const RECEIVED = ['已接收', 'Received'];

/** The transfers that the user's shops have sent. */
@injectable()
export class TransferOutListStore extends TransferListStore {
  title = i18n.t('_billing.transferOut');

  constructor(
    private readonly api: TransferOutApi,
    params: BizParamsStore,
    rights: PermissionSvc,
  ) {
    super(params, rights);
    // Comes after `super`, which sets the `rights` that `has` reads.
    this.fastAddBtnHidden = !this.has(transferOut.add);
    this.disabled = !this.has(transferOut.detail);
  }

  protected request(params: ParamsOf<typeof transferOutOps.list>) {
    return this.api.fetchList(params);
  }

  protected stateRows() {
    const { t } = i18n;
    return [
      choiceRow(
        'flag',
        t('_filter.acceptingStatus'),
        option(t('transferReceived'), ReceiptState.received),
        option(t('notReceived'), ReceiptState.inTransit),
      ),
      validBillsRow(),
    ];
  }

  protected stateTags({ flag }: TransferRow) {
    const { colors } = this.theme;
    // The name may be in the user's language or in one of the two fixed spellings. With an English
    // user, '已接收' still counts as received through `RECEIVED`; any other text gets the red colour.
    const isReceived = flag === i18n.t('transferReceived') || RECEIVED.includes(flag);
    return [{ title: flag, style: { color: isReceived ? colors.tertiaryInfoColor : colors.redColor } }];
  }

  protected actionsOf({ invalidflag }: TransferRow) {
    const { t } = i18n;
    // A bill that is already void cannot be voided again, but it can still be printed.
    return [
      ...(this.has(transferOut.disable) && invalidflag !== '1' ? [{ key: 'disable', text: t('void') }] : []),
      ...(this.has(transferOut.printer)
        ? [{ key: 'print', text: t('print'), backgroundColor: 'green' }]
        : []),
    ];
  }

  async disableBill(pk: string): Promise<void> {
    // The service goes first: if it refuses, the error reaches the caller, the row stays and no
    // event is sent.
    await this.api.disbaleBill({ pk });
    this.removeItemForKey(pk);
    transferOutKind.event.emit({ pk });
  }
}
