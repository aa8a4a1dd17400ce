/*
 * Turns presses on a row into navigation, dialogs and calls of the list's store. `open` picks
 * where a bill is shown, and `run` looks a key up among the actions defined here before it asks
 * the store's `Operator`. The actions share the store's kind and rights, and they announce changes
 * through the kind's events rather than touching rows themselves.
 */
import { container, useGlobalData } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { printParamOf } from '@/billing/kinds/printParamOf';
import { openListDetail, shouldUseListSplit } from '@/components/split-view/listSplit';
import { useSplitPane } from '@/components/split-view/useSplitPane';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { useNavigation } from '@/core/navigation/useNavigation';
import { PrintSvc } from '@/core/print/PrintSvc';
import { billETicketModal } from '@/pages/bill-detail-view/e-ticket/BillETicketModalView';
import { showBillDetailPanel } from '@/pages/bill-detail-view/panel/BillDetailModalView';
import { shareBill } from '@/pages/bill-detail-view/share/shareBill';
import { hasKindRight } from '../hasKindRight';
import type { ByBillListStore, ListedBill } from './ByBillListStore';

type Row = TableListCellItem<ListedBill>;

/** What a user can do with the bill of a row. Each action reports its own outcome. */
export function useBillActions(store: ByBillListStore<ListedBill>) {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const printSvc = useGlobalData(PrintSvc);
  const split = useSplitPane();
  const { kind, userStore, appStore } = store;
  const { type: billType, printType } = kind;

  // Needs no rights check of its own for a swipe, as the store leaves the item out of rows whose
  // kind lacks the right.
  const share = (id: string) => shareBill(id, billType);

  function print(pk: string) {
    // The panel and the ticket also offer it where the kind alone can't tell who may print.
    if (!store.mayUse('print')) return toast.show(t('noPermission'));
    // Handed to the print service as its callback, so nothing is announced when the question is
    // declined. Kinds with a `printEvent` have one row marked as printed; the others use the event
    // that also reports changed bills.
    const announce = () => (kind.printEvent ?? kind.event).emit({ pk });
    alertHelper.alertConfirm(t('_bill.askToPrint'), () =>
      printSvc.printBill({ printType, param: printParamOf(kind, pk), callback: announce }, navigation),
    );
  }

  // The question comes first and the loading indicator covers only the request. `disableBill`
  // emits the kind's event after the request succeeds, so a failed request leaves the lists as
  // they are.
  async function disable(id: string) {
    if (await store.askToDisable(id))
      await runWithLoading(() => store.disableBill(id), { success: t('voided') });
  }

  const edit = (id: string) => store.openForm(navigation, id);

  function showPanel(bill: ListedBill) {
    const { id } = bill;
    // The panel takes the same infos under another name, hence the renaming; the other fields pass
    // through unchanged.
    const { salesBillInfos, ...detail } = store.detailOf(bill);
    showBillDetailPanel({
      ...detail,
      deliverSaleBillInfos: salesBillInfos,
      navigation,
      // After "discard" the kind's event has updated the row already.
      async onBtnClick(key) {
        // Sharing leaves the panel open. Editing and printing wait until it is hidden, so that the
        // form or the print question doesn't appear while the panel is still up.
        if (key === 'share') return share(id);
        if (key === 'discard') return;
        await modalPortal.hide();
        if (key === 'edit') edit(id);
        else print(id);
      },
    });
  }

  // The order of the checks decides the target: the right to see details, then the split view, the
  // panel, the form and last the detail page. For example, with `isWms` on, `hasPanel` is false,
  // so a bill that isn't shown in the split goes to the form if the user can edit bills and to the
  // detail page otherwise.
  function open({ originData: bill }: Row) {
    const { id } = bill;
    if (!hasKindRight(kind, 'detail')) return toast.show(t('noPermission'));
    const isSplit = shouldUseListSplit({
      horizontalMode: userStore.horizontalMode,
      listSplitOn: userStore.isLandscapeListSplit,
      kind: 'bill-editable',
      canEditBill: userStore.isCanEditBill,
      extraBlock: appStore.isWms,
    });
    const detail = store.detailOf(bill);
    if (openListDetail(split, navigation, isSplit, 'NewBillDetail', detail, id)) return;
    if (store.hasPanel) showPanel(bill);
    else if (userStore.isCanEditBill) edit(id);
    else navigation.navigate('NewBillDetail', detail);
  }

  // Keys found here win over the same keys of an `Operator`. Each function takes just the bill's
  // id.
  const byKey: Partial<Record<string, (id: string) => unknown>> = {
    share,
    print,
    disable,
    billETicket: (billid) =>
      billETicketModal.show({
        billid,
        billType,
        onPrintClick: () => print(billid),
        onShareClick: () => share(billid),
      }),
  };

  /** Carries out an action or an operation of the row. */
  function run({ originData: bill }: Row, key = '') {
    const { id } = bill;
    // A key that is neither here nor offered by the `Operator` does nothing, and neither does the
    // default empty key. The `Operator` is resolved only after this lookup fails, which spares
    // creating its bill form for sharing, printing and voiding.
    const action = byKey[key];
    if (action) return action(id);
    if (!store.Operator) return;
    return container
      .resolve(store.Operator)
      .getOperator({ key: id, invdisflag: bill.invdisflag }, navigation, () => store.reloadShown())
      ?.[key]?.();
  }

  return { open, run };
}
