/*
 * Adds approving, and undoing it, for all checked orders to the store of the bill center. Both
 * actions run through `change`, which asks first, sends the ids, and then leaves select mode and
 * announces the change.
 */
import { container } from '@client/base/container/storeContainer';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { BillState } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import type { SaleOrderRow } from '@client/contract/saleOrders';
import { saleOrderKind } from '@/billing/kinds/saleOrder';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { SaleOrderFlowApi } from '@/core/api/SaleOrderFlowApi';
import { BillCenterKindStore } from '../BillCenterKindStore';

const { t } = i18n;
const { audit, cancelAudit } = permissionMap.saleOrder;

/** The sale orders, of which several can be approved at once. */
export class BillCenterSaleOrderStore extends BillCenterKindStore {
  private readonly api = container.resolve(SaleOrderFlowApi);

  protected get allBatchActions() {
    return [
      {
        title: t('_billCenter.approve'),
        right: audit,
        // The count is checked again in `auditBatch`, because that can also be called without
        // `change`.
        run: () => this.change(t('_billCenter.askToApprove'), () => this.auditBatch()),
      },
      {
        title: t('_billCenter.undoApproval'),
        right: cancelAudit,
        run: () => this.change(t('_billCenter.askToUndoApproval'), () => this.unAuditBatch()),
      },
    ];
  }

  /** Resolves with nothing, and sends nothing, if no order is checked. */
  async auditBatch() {
    return this.selectCount ? this.api.orderAuditPassBatch(this.selectedIds) : undefined;
  }

  /**
   * Uses the same ids as approving, so voided orders are left out here as well.
   */
  async unAuditBatch() {
    return this.selectCount ? this.api.orderUnAudit(this.selectedIds) : undefined;
  }

  /** The service refuses all orders if one is voided, so those are left out. If nothing else is checked, it says why. */
  private get selectedIds(): string {
    const isVoided = ({ originData }: TableListCellItem) =>
      (originData as SaleOrderRow).invalidflag === BillState.disabled;
    // If order 1 is voided and order 2 is valid, the result is "2". With order 1 alone it is "1",
    // and the service answers with its reason.
    const valid = this.selectItems.filter((row) => !isVoided(row));
    return (valid.length ? valid : this.selectItems).map(({ key }) => key).join();
  }

  /**
   * Each early return leaves the selection as it is, so after a failure the user can try again
   * without checking the orders anew. The event comes last, and only after success.
   */
  private async change(question: string, send: () => Promise<unknown>): Promise<void> {
    if (!this.selectCount) return toast.show(t('_billCenter.noneSelected'));
    if (!(await askToConfirm(question))) return;
    if (!(await runWithLoading(send, { success: t('operateSuccess') })).ok) return;
    this.changeSelectMode(false);
    saleOrderKind.event.emit();
  }
}
