/*
 * Loads one customer's binding into the shared ticket store, then opens a dialog on that same
 * store. Nothing opens if the load fails. When the dialog has closed, the binding is compared with
 * the one before, and a difference reloads the row.
 */
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { isTicketBound } from '@/components/customer-ticket/CustomerTicket';
import { CustomerTicketDialog } from '@/components/customer-ticket/CustomerTicketDialog';
import type { CustomerItemModel, CustomerStore } from './CustomerStore';

/** Loads a customer's electronic receipt binding and shows it. */
export async function showCustomerTicket(store: CustomerStore, row: CustomerItemModel): Promise<void> {
  // Without this, a previous customer's data could remain in the shared store.
  store.ticket.clearTicketInfo();
  const { ok } = await runWithLoading(
    () => store.ticket.loadTicketInfo({ dwid: String(row.key), shopid: row.originData.shopId }),
    { failure: 'toast' },
  );
  if (!ok) return;
  const wasBound = isTicketBound(store.ticket.customerTicketInfo);
  const modal = modalPortal.show(<CustomerTicketDialog store={store.ticket} onClose={() => modal.hide()} />, {
    onModalDidHidden() {
      // The row shows whether the customer is bound.
      if (isTicketBound(store.ticket.customerTicketInfo) === wasBound) return;
      // Nobody awaits this reload, so its failure has to be caught here.
      store.load(true, row.originData.id).catch((error) => kwlog(`customer row: ${error}`));
    },
  });
}
