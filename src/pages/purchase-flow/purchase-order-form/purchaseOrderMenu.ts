/*
 * Turns the user's rights, and for the print preview a parameter, into menu entries and hands them
 * to `billMenu` with the store's model. An entry whose condition fails arrives there as a falsy
 * value in its place, so the order written here is the order of the menu.
 */
import { i18n } from '@client/base/i18n/i18n';
import { permissionMap } from '@client/contract/permissions';
import type { MenuEntry } from '@/billing/CoreBillFormStore';
import { billMenu, saved } from '@/billing/screen/billMenu';
import type { PurchaseOrderBillFormStore } from './PurchaseOrderBillFormStore';

const rights = permissionMap.purchaseOrder;

/** The entries of the form's "more" menu that the user's rights allow. A new order has none. */
export function purchaseOrderMenu(store: PurchaseOrderBillFormStore): MenuEntry[] {
  const { t } = i18n;
  // Goes through the store so that `hasRight` keeps its `this`.
  const may = (right: { id: string }) => store.hasRight(right);
  return billMenu(
    [
      may(rights.printer) && saved('print', t('print')),
      may(rights.finish) && saved('finish', t('_billing.end')),
      may(rights.copy) && saved('copy', t('copy')),
      may(rights.copy) && saved('copyAs', t('copyas')),
      store.bizParamStore.isOn('enable_ticket_share_by_image') && saved('printPreview', t('printPreview')),
      may(rights.changeHistory) && saved('billChangeHistory', t('_billing.editHistory')),
    ],
    store.getModel(),
  );
}
