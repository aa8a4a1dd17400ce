import { container } from '@client/base/container/storeContainer';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { permissionMap } from '@client/contract/permissions';
import { saleKind } from '@/billing/kinds/sale';
import { type CopyTarget } from '@/billing/screen/copyAs';
import { PrintBarcodeType } from '@/core/print/PrintBarcodeType';
import { PrintSvc } from '@/core/print/PrintSvc';
import { type ActionContext, billChanger } from '@/pages/bill-detail-view/sharedBillActions';
import { savedSaleActions } from '../savedSaleActions';
import type { SaleBillFormStore } from './SaleBillFormStore';

const COPY_TARGETS: CopyTarget[] = [
  'sale',
  'saleReturn',
  'saleOrder',
  'purchase',
  'purchaseOrder',
  'transferOut',
  'inventory',
];

/** What can be done with the saved bill in the store, on its form or from a list. Each action reports its own outcome. */
export function savedBillActions(store: SaleBillFormStore, context: ActionContext) {
  const { t } = i18n;
  const { api } = store;
  const printSvc = container.resolve(PrintSvc);
  const change = billChanger(store, context);

  return {
    ...savedSaleActions(store, context, {
      kind: saleKind,
      copyTargets: COPY_TARGETS,
      finishBill: api.finishBill,
    }),

    /** Prints the labels of the whole bill at once. */
    printAllBarcodes: () =>
      printSvc.showPrintAlertByConfigs({ type: PrintBarcodeType.PRINT_SALE, pk: store.id }),

    setInvdisflag: (isMarked?: boolean) =>
      change(async () => {
        const { error } = await store.setInvdisflag(isMarked);
        if (error) throw new Error(error);
      }),

    async deleteOweReopen() {
      const refused = t('sale_bill_split_owe_no_permission');
      if (!store.hasRight(permissionMap.sale.deleteOweReopen)) return toast.show(refused);
      const title = t('sale_bill_split_owe_confirm_title');
      if (!store.isEdit || !(await askToConfirm(t('sale_bill_split_owe_confirm_message'), { title }))) return;
      await change(async (pk) => {
        const { code, data, msg } = await api.deleteOweAndReopen({ pk });
        if (Number(code) !== 0 || !data) throw new Error(msg || refused);
      }, t('sale_bill_split_owe_success'));
    },
  };
}
