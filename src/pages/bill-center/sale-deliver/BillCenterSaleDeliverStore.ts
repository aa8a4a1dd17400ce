/*
 * Adds batch printing to the store of the delivery section. The action runs `printBatch`, which
 * checks the selection, asks for confirmation, and then sends one print request for all selected
 * bills.
 */
import { container } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { i18n } from '@client/base/i18n/i18n';
import { permissionMap } from '@client/contract/permissions';
import { PrintType } from '@client/contract/printTypes';
import { printParamOf } from '@/billing/kinds/printParamOf';
import { saleDeliveryKind } from '@/billing/kinds/saleDelivery';
import { detail_navigate } from '@/core/navigation/masterDetailNav';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PrintSvc } from '@/core/print/PrintSvc';
import { BillCenterKindStore } from '../BillCenterKindStore';

const { t } = i18n;

/** The deliveries, of which several can be printed at once. */
export class BillCenterSaleDeliverStore extends BillCenterKindStore {
  protected get allBatchActions() {
    return [{ title: t('print'), right: permissionMap.sendGoods.bill.print, run: () => this.printBatch() }];
  }

  private async printBatch(): Promise<void> {
    const { selectCount: count } = this;
    if (!count) {
      // Ends here when nothing is selected, before any question is asked.
      return alertHelper.alert(t('selectedHintPrefixSomeOne', { name: t('bills', { count }).trim() }));
    }
    // A refusal leaves the selection as it is.
    if (!(await askToConfirm(t('printSelectedBills', { count })))) return;
    // One text for all bills: the keys 'a' and 'b' become 'a,b'.
    const ids = this.selectItems.map(({ key }) => key).join();
    // With mixed deliveries the print type is that of a sale, though the parameters still come
    // from the delivery kind.
    const isMixed = container.resolve(BizParamsStore).isMixedDeliverMode();
    const request = {
      printType: isMixed ? PrintType.Sale : PrintType.SaleDeliver,
      param: printParamOf(saleDeliveryKind, ids),
      // Leaves the selection mode first, then announces the change to whoever listens to
      // deliveries.
      callback: () => {
        this.changeSelectMode(false);
        saleDeliveryKind.event.emit();
      },
    };
    container.resolve(PrintSvc).printBill(request, { navigate: detail_navigate });
  }
}
