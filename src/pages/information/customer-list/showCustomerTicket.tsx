import { modalPortal } from '@client/base/dialogs/modalPortal';
import { toast } from '@client/base/dialogs/toast';
import { isTicketBound } from '@/components/customer-ticket/CustomerTicket';
import { CustomerTicketDialog } from '@/components/customer-ticket/CustomerTicketDialog';
import type { CustomerItemModel, CustomerStore } from './CustomerStore';

/** Shows how a customer gets electronic receipts, once the server has told. */
export async function showCustomerTicket(store: CustomerStore, row: CustomerItemModel): Promise<void> {
  toast.loading();
  store.clearTicketInfo();
  try {
    await store.loadTicketInfo({ dwid: String(row.key), shopid: row.originData.shopId });
  } catch (error) {
    toast.dismiss();
    toast.show((error as Error).message);
    return;
  }
  toast.dismiss();
  const wasBound = isTicketBound(store.customerTicketInfo);
  const modal = modalPortal.show(<CustomerTicketDialog store={store} onClose={() => modal.hide()} />, {
    onModalDidHidden() {
      // The row tells whether the customer is bound.
      if (isTicketBound(store.customerTicketInfo) === wasBound) return;
      store.load(true, row.originData.id).catch((error) => kwlog(`customer row: ${error}`));
    },
  });
}
