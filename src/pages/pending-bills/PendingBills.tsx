/*
 * Renders the rows of the nearest `PendingBillListStore` and connects them with resuming,
 * printing, sharing and voiding a bill. A tap resumes the bill, while a swipe action first asks
 * for confirmation. The list loads on opening, for another partner, and after actions or bill
 * changes that may have altered the rows.
 */
import { useGlobalData, useLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { useTranslation } from '@client/base/i18n/localization';
import { useEffect, useLayoutEffect } from 'react';
import type { purchaseKind } from '@/billing/kinds/purchase';
import type { saleKind } from '@/billing/kinds/sale';
import type { saleOrderKind } from '@/billing/kinds/saleOrder';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import { PageTableView } from '@/components/page-tableview/PageTableView';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import { useNavigation } from '@/core/navigation/useNavigation';
import { PrintSvc } from '@/core/print/PrintSvc';
import type { PendingBillListStore } from './PendingBillListStore';
import type { PendingListParams, ResumedBill } from './pendingParams';

export interface PendingBillsProps {
  params?: PendingListParams;
  /**
   * Has to belong to the same kind of bill as the store, since it supplies the form and the print
   * type for the store's rows.
   */
  kind: typeof saleKind | typeof saleOrderKind | typeof purchaseKind;
  underFloatingBar?: boolean;
}

/** The rows of a `PendingBillListStore`, with what can be done with them. */
export function PendingBills({ params, kind, underFloatingBar }: PendingBillsProps) {
  const { printType } = kind;
  const { form } = kind.routes;
  const { t } = useTranslation();
  const store = useLocalStore<PendingBillListStore>();
  const navigation = useNavigation();
  const printSvc = useGlobalData(PrintSvc);
  const load = useListLoad(store);
  // Both are optional: `completeHandler` takes over resuming, and `dwItem` narrows the list to one
  // partner.
  const { completeHandler, dwItem } = params ?? {};

  // A layout effect runs before the plain effect below, so the partner is already in the filter
  // when the first page is requested.
  useLayoutEffect(() => {
    if (dwItem) store.defaultFilterUpdate({ dwid: { value: dwItem.value, paramValue: dwItem.paramValue } });
  }, [store, dwItem]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another partner needs another first page
  useEffect(() => void load(true), [load, dwItem]);
  // Reloads from the first page when `useBillChanges` reports a change for this kind.
  useBillChanges(kind, () => load(true));

  // Hands the bill to whoever opened the list, or else opens the form itself. Only the sale form
  // gets the extra `isFromPending` mark.
  function resume(id: string) {
    const bill: ResumedBill = {
      id,
      pendingBill: true,
      ...(form === 'SaleBillForm' && { isFromPending: true }),
    };
    // The time makes the key differ between visits, so resuming the same bill later doesn't reuse
    // the key of an earlier form.
    if (completeHandler) completeHandler(bill);
    else navigation.navigate(form, { ...bill, key: `${id}_${Date.now()}` });
  }

  // Reloads through the callback, as printing can change the print tag and count of the row.
  function print(pk: string) {
    printSvc.printBill(
      { printType, param: { pk }, callback: () => load(true), navigateCallBack: modalPortal.hide },
      navigation,
    );
  }

  async function share(pk: string) {
    // `runWithLoading` reports the outcome as `ok`. The list is reloaded only on success, to bring
    // in the shared note.
    const { ok } = await runWithLoading(() => store.share(pk));
    if (ok) await load(true);
  }

  // Needs no reload, since `disableBill` takes the row out itself.
  const disable = (pk: string) => runWithLoading(() => store.disableBill(pk), { success: t('voided') });

  // Each action waits for the user's consent. Any key other than print or share ends in voiding,
  // so a new action needs its own branch before the last one.
  function confirmAction(pk: string, action: string | undefined) {
    if (action === 'print') alertHelper.alertConfirm(t('_bill.askToPrint'), () => print(pk));
    else if (action === 'share') alertHelper.alertConfirm(t('_bill.askToShare'), () => share(pk));
    else alertHelper.alertConfirm(t('confirmVoidBill'), () => disable(pk));
  }

  // The handlers pass on only the id of the original row, which serves as the `pk` of the store's
  // methods.
  return (
    <PageTableView
      store={store}
      subCompLoad
      underFloatingBar={underFloatingBar}
      onItemClick={({ originData }) => resume(originData.id)}
      onSwipeItemClick={({ originData }, { key }) => confirmAction(originData.id, key)}
    />
  );
}
