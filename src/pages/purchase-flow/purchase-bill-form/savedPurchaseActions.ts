import { container } from '@client/base/container/storeContainer';
import { purchaseKind } from '@/billing/kinds/purchase';
import { PrintBarcodeType } from '@/core/print/PrintBarcodeType';
import { PrintSvc } from '@/core/print/PrintSvc';
import { type ActionContext, sharedBillActions } from '@/pages/bill-detail-view/sharedBillActions';
import type { PurchaseBillFormStore } from './PurchaseBillFormStore';

/** What can be done with the saved bill in the store, on its form or from a list. Each action reports its own outcome. */
export function savedPurchaseActions(store: PurchaseBillFormStore, context: ActionContext) {
  const { printBarcode, ...actions } = sharedBillActions(store, context, {
    kind: purchaseKind,
    copyTargets: ['sale', 'saleOrder', 'purchase', 'purchaseOrder', 'transferOut'],
  });
  return {
    ...actions,
    printBarCode: printBarcode,
    /** Prints the labels of the whole bill at once. */
    printAllBarcodes: () =>
      container
        .resolve(PrintSvc)
        .showPrintAlertByConfigs({ type: PrintBarcodeType.PRINT_PURCHASE, pk: store.id }),
  };
}
