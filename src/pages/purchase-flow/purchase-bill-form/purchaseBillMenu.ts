/*
 * Decides what the "more" menu of the purchase form offers. Each entry first passes a check of a
 * right, the app mode or a parameter, and `billMenu` then picks by the state of the bill.
 */
import { i18n } from '@client/base/i18n/i18n';
import { permissionMap } from '@client/contract/permissions';
import type { MenuEntry } from '@/billing/CoreBillFormStore';
import { billMenu, saved, unsaved } from '@/billing/screen/billMenu';
import type { PurchaseBillFormStore } from './PurchaseBillFormStore';

const rights = permissionMap.purchase;

/** The entries of the form's "more" menu that the user's rights and the bill's state allow. */
export function purchaseBillMenu(store: PurchaseBillFormStore): MenuEntry[] {
  const { t } = i18n;
  const may = (right: { id: string }) => store.hasRight(right);
  // A failed check leaves false in the list. The order here is the order on screen, and the tests
  // compare it. Offsetting depends on the right and the app mode, and is offered for new, held and
  // saved bills alike.
  return billMenu(
    [
      may(rights.pending) && unsaved('pending', t('holdBill')),
      may(rights.verify) &&
        store.appStore.isVEK && { key: 'vertify', title: t('_billing.offset'), pageMode: '0' },
      may(rights.share) && saved('share', t('share')),
      may(rights.printer) && saved('print', t('print')),
      may(rights.printCode) && saved('printBarCode', t('printBarcode')),
      may(rights.pending) && unsaved('loadPending', t('_billing.loadPendingBill')),
      may(rights.copy) && saved('copy', t('copy')),
      may(rights.copy) && saved('copyAs', t('copyas')),
      may(rights.changeHistory) && saved('billChangeHistory', t('_billing.editHistory')),
      store.bizParamStore.isOn('enable_ticket_share_by_image') && saved('printPreview', t('printPreview')),
    ],
    store.getModel(),
  );
}
