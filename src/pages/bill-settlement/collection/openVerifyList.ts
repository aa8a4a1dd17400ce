/*
 * Passes the payment's customer and the ids of the bills already chosen to the list, and writes
 * the new choice back into the payment's store. Both layouts get the same params, so the route
 * behaves alike in either. Without a customer nothing opens.
 */
import { container } from '@client/base/container/storeContainer';
import { showSidePanel } from '@/components/side-panel/showSidePanel';
import type { Navigation } from '@/core/navigation/Navigation';
import { UserStore } from '@/core/session/UserStore';
import type { CollectPaymentStore } from './CollectPaymentStore';
import type { VertifyListParams } from './VertifyListParams';

/** Lets the user choose the earlier bills of a payment: in a side panel in the pad's landscape layout. */
export function openVerifyList(navigation: Pick<Navigation, 'navigate'>, store: CollectPaymentStore): void {
  const { customer, billId, isFromBill } = store.routeParam;
  if (!customer) return;
  const params: VertifyListParams = {
    dwid: customer.id,
    customer,
    verifyIds: store.vertifyData?.finpay_verifybillids,
    billId,
    isBill: isFromBill || Boolean(billId),
    // The store keeps its earlier choice until the list calls this.
    completeHanlder: (data) => store.setVertifyData(data),
  };
  if (container.resolve(UserStore).horizontalMode) showSidePanel({ route: 'VertifyListNew', params });
  else navigation.navigate('VertifyListNew', params);
}
