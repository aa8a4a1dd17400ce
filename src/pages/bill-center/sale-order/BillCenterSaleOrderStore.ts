import { container } from '@client/base/container/storeContainer';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { permissionMap } from '@client/contract/permissions';
import { saleOrderKind } from '@/billing/kinds/saleOrder';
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

  async unAuditBatch() {
    return this.selectCount ? this.api.orderUnAudit(this.selectedIds) : undefined;
  }

  private get selectedIds(): string {
    return this.selectItems.map(({ key }) => key).join();
  }

  private async change(question: string, send: () => Promise<unknown>): Promise<void> {
    if (!this.selectCount) return toast.show(t('_billCenter.noneSelected'));
    if (!(await askToConfirm(question))) return;
    if (!(await runWithLoading(send, { success: t('operateSuccess') })).ok) return;
    this.changeSelectMode(false);
    saleOrderKind.event.emit();
  }
}
