import { container } from '@client/base/container/storeContainer';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { i18n } from '@client/base/i18n/i18n';
import type { PrintType } from '@client/contract/printTypes';
import type { CustomerBillStore } from '@/billing/sales/CustomerBillStore';
import { type CopyRoute, type CopySource, type CopyTarget, copyAs, copyTo } from '@/billing/screen/copyAs';
import type { Navigation } from '@/core/navigation/Navigation';
import type { OpenRoute } from '@/core/navigation/RouteParamList';
import { PrintSvc } from '@/core/print/PrintSvc';
import { billETicketModal } from '@/pages/bill-detail-view/e-ticket/BillETicketModalView';
import { showPrintPreview } from '@/pages/bill-detail-view/preview/PreviewPrintContent';
import { showShareDocument } from '@/pages/bill-detail-view/share/ShareDocument';

export interface ActionContext {
  navigation: Navigation;
  /** Opens the form of a copy. */
  openCopy: OpenRoute;
  /** Runs after an action has changed the bill on the server. */
  onChanged(): unknown;
}

/** What the actions on a sales bill and on a sale order differ in. */
interface SaleKind {
  form: CopyRoute;
  copyTargets: readonly CopyTarget[];
  printType: PrintType;
  finishBill(bill: { pk: string }): Promise<unknown>;
}

/** Sends a request that changes the store's bill and reports the outcome. On success it emits the change event. */
export const billChanger =
  (store: CustomerBillStore, { onChanged }: ActionContext) =>
  async (request: (pk: string) => Promise<unknown>, success = i18n.t('operateSuccess')) => {
    const pk = store.id;
    if (!(await runWithLoading(() => request(pk), { success })).ok) return;
    store.emitChanged(pk);
    await onChanged();
  };

/** The actions that a saved sales bill and a saved order share. Each reports its own outcome. */
export function savedSaleActions(store: CustomerBillStore, context: ActionContext, kind: SaleKind) {
  const { t } = i18n;
  const { navigation, openCopy } = context;
  const change = billChanger(store, context);
  const share = () => showShareDocument({ billId: store.id, billType: store.billType });
  const print = () =>
    container.resolve(PrintSvc).printBill({ printType: kind.printType, param: { pk: store.id } }, navigation);

  const copySource = (): CopySource => ({
    lines: (route, isReturn) => store.getCopySaleData(route, isReturn),
    customer: store.customer,
    origin: { isCopyFormSale: true, routeOfCopiedBill: kind.form },
    open: openCopy,
  });

  return {
    copy: () => copyTo(copySource(), kind.form),
    copyAs: () => copyAs(copySource(), kind.copyTargets),
    share,
    print,
    billETicket: () =>
      billETicketModal.show({
        billid: store.id,
        billType: store.billType,
        onPrintClick: print,
        onShareClick: share,
      }),
    printPreview: () => showPrintPreview({ pk: store.id, type: store.billType }),

    billChangeHistory: () =>
      navigation.navigate('BillChangeHistory', { billid: store.id, billType: Number(store.serverBillType) }),

    async finish() {
      if (await askToConfirm(t('/ske1A'))) await change((pk) => kind.finishBill({ pk }), t('6anenpy'));
    },

    async refund() {
      if (await askToConfirm(t('refundRemindText')))
        await change((pk) => store.api.refundAggregatePay({ pk }), t('jouwfzt'));
    },

    wmsPick() {
      const { billNo, prodate, invid, invName } = store.savedBill;
      navigation.navigate('WMSModule', { billNo, prodate, ...(invid && { invid, invName }) });
    },
  };
}

/** Runs actions for a list's row: `byId` gives the store the bill's id first, `loaded` also loads the bill. */
export function rowActionRunners(store: CustomerBillStore, id: string) {
  const byId = (action: () => unknown) => async () => {
    store.setID(id);
    await action();
  };
  const loaded = (action: () => unknown) =>
    byId(async () => (await runWithLoading(() => store.loadForm())).ok && action());
  return { byId, loaded };
}
