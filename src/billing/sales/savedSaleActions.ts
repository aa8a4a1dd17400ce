import type { ServiceSlot } from '@client/base/container/ServiceSlot';
import { container } from '@client/base/container/storeContainer';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import type { Navigation } from '@/core/navigation/Navigation';
import type { OpenRoute } from '@/core/navigation/RouteParamList';
import { PrintSvc } from '@/core/print/PrintSvc';
import type { PrintType } from '@/core/print/PrintType';
import { type CopyRoute, type CopySource, type CopyTarget, copyAs, copyTo } from '../screen/copyAs';
import { shareDocument, ticketWindows } from './billSharing';
import type { CustomerBillStore } from './CustomerBillStore';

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

function using<Service>({ service }: ServiceSlot<Service>, work: (service: Service) => void) {
  if (service) work(service);
  else toast.show(i18n.t('pageNotBuilt'));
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
  const bill = () => ({ billId: store.id, billType: store.billType });

  const copySource = (): CopySource => ({
    lines: (route, isReturn) => store.getCopySaleData(route, isReturn),
    customer: store.customer,
    origin: { isCopyFormSale: true, routeOfCopiedBill: kind.form },
    open: openCopy,
  });

  return {
    copy: () => copyTo(copySource(), kind.form),
    copyAs: () => copyAs(copySource(), kind.copyTargets),
    share: () => using(shareDocument, (sharing) => sharing.showShareDocument(bill())),
    billETicket: () => using(ticketWindows, (windows) => windows.showETicket(bill())),
    printPreview: () => using(ticketWindows, (windows) => windows.showPrintPreview(bill())),

    print: () =>
      container
        .resolve(PrintSvc)
        .printBill({ printType: kind.printType, param: { pk: store.id } }, navigation),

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
      const { billno: billNo, prodate, shopid: invid, show_shopid: invName } = store.getModel();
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
