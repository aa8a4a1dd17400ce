import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { showSidePanel } from '@/components/side-panel/showSidePanel';
import type { Navigation } from '@/core/navigation/Navigation';
import type { RouteAccepting } from '@/core/navigation/RouteParamList';
import type { CoreBillFormStore } from '../CoreBillFormStore';
import { NEW_BILL, type PendingBillChoice } from './BillFormParams';
import { leaveQuestion } from './useLeaveGuard';

interface PendingListParams {
  completeHandler(bill: PendingBillChoice): void;
  dwItem?: { value: string; paramValue: string };
}

/**
 * Shows a pending list in a side panel, and opens the chosen bill on the form's own route. On a phone, the list of
 * the form's partner is a page.
 */
export function showPendingBills(
  store: CoreBillFormStore,
  navigation: Navigation,
  route: RouteAccepting<PendingListParams>,
  { ofPartner = false } = {},
) {
  async function takeUp(bill: PendingBillChoice) {
    if (panel) panel.hide();
    else navigation.goBack();
    // The chosen bill replaces the form's lines. Their draft stays.
    const { canBack } = store.getAutoBackEnable();
    if (store.spus.length && !canBack && !(await askToConfirm(leaveQuestion(store)))) return;
    navigation.setParams({ ...NEW_BILL, ...bill, isFromPending: true, key: `${bill.id}_${Date.now()}` });
  }

  const dwItem = ofPartner
    ? { value: store.customer?.name ?? '', paramValue: store.customerItemValue }
    : undefined;
  const params = { completeHandler: takeUp, dwItem };
  const panel = ofPartner && !store.usertStore.horizontalMode ? undefined : showSidePanel({ route, params });
  if (!panel) navigation.navigate(route, params);
}
