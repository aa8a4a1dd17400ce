/*
 * Works out the "more" menu from the user's rights, the business parameters and the state of the
 * order. Each entry is a chain of conditions that ends in `saved` or `unsaved`, and a condition
 * that fails leaves `false` in its place. `billMenu` gets this list together with the order and
 * returns the entries to show.
 */
import { i18n } from '@client/base/i18n/i18n';
import { PayState } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import { DeliverStatus, type SaleOrderRecord } from '@client/contract/saleOrders';
import type { MenuEntry } from '@/billing/CoreBillFormStore';
import type { CustomerBillStore } from '@/billing/sales/CustomerBillStore';
import { billMenu, saved, unsaved } from '@/billing/screen/billMenu';

const rights = permissionMap.saleOrder;

/** The entries of the form's "more" menu that the user's rights and the order's state allow. */
export function saleOrderMenu(store: CustomerBillStore<SaleOrderRecord>): MenuEntry[] {
  const { t } = i18n;
  const order = store.getModel();
  const params = store.bizParamStore;
  const may = (right: { id: string }) => store.hasRight(right);
  // In warehouse mode both copy entries are missing, even for a user with the right to copy.
  const mayCopy = may(rights.copy) && !store.appStore.isWms;

  // The order here is the order on screen. Finishing is not offered once everything is delivered,
  // a refund needs the paid state as well as the right, and picking disappears when sales and
  // delivery are separate. The ticket and the print preview ask for no right.
  return billMenu(
    [
      may(rights.pending) && unsaved('pending', t('holdBill')),
      may(rights.share) && saved('share', t('share')),
      may(rights.printer) && saved('print', t('print')),
      may(rights.finish) && order.flag !== DeliverStatus.complete && saved('finish', t('_billing.end')),
      may(rights.pending) && unsaved('loadPending', t('_billing.loadPendingBill')),
      saved('billETicket', t('_billing.viewTicket')),
      mayCopy && saved('copy', t('copy')),
      mayCopy && saved('copyAs', t('copyas')),
      may(rights.changeHistory) && saved('billChangeHistory', t('_billing.editHistory')),
      params.isOn('enable_ticket_share_by_image') && saved('printPreview', t('printPreview')),
      order.finpay_paystat === PayState.paid && may(rights.refund) && saved('refund', t('refund')),
      may(rights.pick) && !params.getUseSaleSeparate() && saved('wmsPick', t('billToPick')),
    ],
    order,
  );
}
