import type { ServiceSlot } from '@client/base/container/ServiceSlot';
import { container } from '@client/base/container/storeContainer';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { EventTypes } from '@client/base/events/EventTypes';
import { i18n } from '@client/base/i18n/i18n';
import { ServerBillType } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import { BillType } from '@/billing/BillType';
import { labelSections } from '@/billing/lines/labelSections';
import { shareDocument, ticketWindows } from '@/billing/sales/billSharing';
import { type CopySource, type CopyTarget, copyAs, copyTo } from '@/billing/screen/copyAs';
import type { Navigation } from '@/core/navigation/Navigation';
import type { OpenRoute } from '@/core/navigation/RouteParamList';
import { openBillLabels } from '@/core/print/openBillLabels';
import { PrintBarcodeType } from '@/core/print/PrintBarcodeType';
import { PrintSvc } from '@/core/print/PrintSvc';
import { PrintType } from '@/core/print/PrintType';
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

function using<Service>({ service }: ServiceSlot<Service>, work: (service: Service) => void) {
  if (service) work(service);
  else toast.show(i18n.t('pageNotBuilt'));
}

interface ActionContext {
  navigation: Navigation;
  /** Opens the form of a copy. */
  openCopy: OpenRoute;
  /** Runs after an action has changed the bill on the server. */
  onChanged(): unknown;
}

/** What can be done with the saved bill in the store, on its form or from a list. Each action reports its own outcome. */
export function savedBillActions(
  store: SaleBillFormStore,
  { navigation, openCopy, onChanged }: ActionContext,
) {
  const { t } = i18n;
  const { api } = store;
  const printSvc = container.resolve(PrintSvc);

  async function change(request: (pk: string) => Promise<unknown>, success = t('operateSuccess')) {
    const pk = store.id;
    if (!(await runWithLoading(() => request(pk), { success })).ok) return;
    DeviceEventEmitter.emit(EventTypes.saleBillDidChangedSuccessEvent, { pk });
    await onChanged();
  }

  const copySource = (): CopySource => ({
    lines: (route, isReturn) => store.getCopySaleData(route, isReturn),
    customer: store.customer,
    origin: { isCopyFormSale: true, routeOfCopiedBill: 'SaleBillForm' },
    open: openCopy,
  });

  const bill = () => ({ billId: store.id, billType: store.billType });

  return {
    copy: () => copyTo(copySource(), 'SaleBillForm'),
    copyAs: () => copyAs(copySource(), COPY_TARGETS),
    share: () => using(shareDocument, (sharing) => sharing.showShareDocument(bill())),
    billETicket: () => using(ticketWindows, (windows) => windows.showETicket(bill())),
    printPreview: () => using(ticketWindows, (windows) => windows.showPrintPreview(bill())),

    print: () => printSvc.printBill({ printType: PrintType.Sale, param: { pk: store.id } }, navigation),
    /** Opens the page that sets how many labels each line gets. */
    printBarcode: () =>
      openBillLabels(printSvc, navigation, {
        skus: labelSections(store.spus),
        billType: BillType.transterIn,
      }),
    /** Prints the labels of the whole bill at once. */
    printAllBarcodes: () =>
      printSvc.showPrintAlertByConfigs({ type: PrintBarcodeType.PRINT_SALE, pk: store.id }),

    billChangeHistory: () =>
      navigation.navigate('BillChangeHistory', { billid: store.id, billType: Number(ServerBillType.sale) }),

    async finish() {
      if (await askToConfirm(t('/ske1A'))) await change((pk) => api.finishBill({ pk }), t('6anenpy'));
    },

    setInvdisflag: () =>
      change(async () => {
        const { error } = await store.setInvdisflag();
        if (error) throw new Error(error);
      }),

    async refund() {
      if (await askToConfirm(t('refundRemindText')))
        await change((pk) => api.refundAggregatePay({ pk }), t('jouwfzt'));
    },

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

    wmsPick() {
      const { billno: billNo, prodate, shopid: invid, show_shopid: invName } = store.getModel();
      navigation.navigate('WMSModule', { billNo, prodate, ...(invid && { invid, invName }) });
    },
  };
}
