import { container } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { i18n } from '@client/base/i18n/i18n';
import { sameId } from '@client/base/util/sameId';
import { BillState } from '@client/contract/bills';
import type { PrintType } from '@client/contract/printTypes';
import { BillType } from '@/billing/BillType';
import type { CoreBillFormStore } from '@/billing/CoreBillFormStore';
import type { BillFormRoute, BillKind } from '@/billing/kinds/defineKind';
import { labelSections } from '@/billing/lines/labelSections';
import { type CopySource, type CopyTarget, copyAs, copyOriginOf, copyTo } from '@/billing/screen/copyAs';
import { mayLoadAgain, mayUseSaved } from '@/billing/screen/useLeaveGuard';
import type { Navigation } from '@/core/navigation/Navigation';
import type { OpenRoute } from '@/core/navigation/RouteParamList';
import { openBillLabels } from '@/core/print/openBillLabels';
import { PrintSvc } from '@/core/print/PrintSvc';
import { billETicketModal } from './e-ticket/BillETicketModalView';
import { changeHistoryOf } from './history/changeHistoryOf';
import { showPrintPreview } from './preview/PreviewPrintContent';
import { shareBill } from './share/shareBill';

export interface ActionContext {
  navigation: Navigation;
  /** Opens the form of a copy. */
  openCopy: OpenRoute;
  /** Runs after an action has changed the bill on the server. */
  onChanged(): unknown;
}

/** What the actions differ in from one kind of bill to another. */
export interface SharedActionOptions {
  kind: BillKind & { routes: { form: BillFormRoute }; printType: PrintType };
  copyTargets: readonly CopyTarget[];
}

/** Sends a request that changes the store's bill and reports the outcome. On success it emits the change event. */
export const billChanger =
  (store: CoreBillFormStore, { onChanged }: ActionContext) =>
  async (request: (pk: string) => Promise<unknown>, success = i18n.t('operateSuccess')) => {
    const pk = store.id;
    if (!(await mayLoadAgain(store))) return;
    if (!(await runWithLoading(() => request(pk), { success })).ok) return;
    store.emitChanged(pk);
    await onChanged();
  };

/**
 * Loads the bill again, so that a copy takes what is stored, without unsaved changes of the form. If the bill was voided
 * meanwhile, the changes stay: only a copy can save them. Resolves with false if the user keeps editing.
 */
async function mayCopy(store: CoreBillFormStore): Promise<boolean> {
  const isChanged = !store.getAutoBackEnable().canBack;
  if (!(await mayLoadAgain(store))) return false;
  const { ok } = await runWithLoading(async () => {
    const stored = isChanged ? await store.requestStored(store.id) : undefined;
    if (!sameId(stored?.invalidflag, BillState.disabled)) await store.loadForm();
  });
  return ok;
}

/** The actions that all saved bills share, on their form or from a list. Each reports its own outcome. */
export function sharedBillActions(
  store: CoreBillFormStore,
  context: ActionContext,
  { kind, copyTargets }: SharedActionOptions,
) {
  const { navigation, openCopy } = context;
  const { form } = kind.routes;
  const sells = kind.side === 'sale';

  const copySource = (): CopySource => ({
    // A copied purchase keeps the discounts that were agreed with the provider.
    lines: (route, isReturn) =>
      kind.side === 'purchase' ? store.getCopyData().skus : store.getCopySaleData(route, isReturn),
    customer: sells ? store.customer : undefined,
    editOwedGoods: () =>
      navigation.navigate('OweEditor', { dwId: store.customer?.id, dwName: store.customer?.name }),
    origin: { ...copyOriginOf(kind), routeOfCopiedBill: form },
    open: openCopy,
  });

  const printSvc = container.resolve(PrintSvc);
  const share = () => shareBill(store.id, store.billType);
  const print = () =>
    printSvc.printBill(
      {
        printType: kind.printType,
        param: { pk: store.id },
        // Lists show whether a bill was printed.
        callback: () => store.emitChanged(store.id),
      },
      navigation,
    );

  const asSaved = (action: () => unknown) => async () => (await mayUseSaved(store)) && action();

  return {
    copy: async () => (await mayCopy(store)) && copyTo(copySource(), form),
    copyAs: async () => (await mayCopy(store)) && copyAs(copySource(), copyTargets),
    share: asSaved(share),
    print: asSaved(print),
    billETicket: asSaved(() =>
      billETicketModal.show({
        billid: store.id,
        billType: store.billType,
        onPrintClick: print,
        onShareClick: share,
      }),
    ),
    printPreview: asSaved(() => showPrintPreview({ pk: store.id, type: store.billType })),
    billChangeHistory: () => navigation.navigate('BillChangeHistory', changeHistoryOf(kind, store.id)),
    /** Opens the page that sets how many labels each line gets. */
    printBarcode: () =>
      openBillLabels(printSvc, navigation, {
        skus: labelSections(store.spus),
        // Intended: the label page treats the lines of all bills like those of a transfer in.
        billType: BillType.transterIn,
      }),
  };
}

/** Runs actions for a list's row: `byId` gives the store the bill's id first, `loaded` also loads the bill. */
export function rowActionRunners(store: CoreBillFormStore, id: string) {
  const byId = (action: () => unknown) => async () => {
    store.setID(id);
    await action();
  };
  const loaded = (action: () => unknown) =>
    byId(async () => (await runWithLoading(() => store.loadForm())).ok && action());
  return { byId, loaded };
}
