/*
 * Turns rights, parameters and values of the bill into one ordered list of candidates, and hands
 * it to billMenu together with the bill. A condition that fails leaves false in the entry's place.
 * The helpers saved and unsaved mark which kind of bill an entry is meant for, so the conditions
 * here deal with the rest.
 */
import { i18n } from '@client/base/i18n/i18n';
import { numberOf } from '@client/base/math/numberOf';
import { PayState } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import type { SaleBillRecord } from '@client/contract/saleBills';
import type { MenuEntry } from '@/billing/CoreBillFormStore';
import type { CustomerBillStore } from '@/billing/sales/CustomerBillStore';
import { billMenu, saved, unsaved } from '@/billing/screen/billMenu';

const rights = permissionMap.sale;

/**
 * The model is partial: restNum, invdisflag and finpay_paystat may be missing, and the conditions
 * below have to cope with that.
 */
type MenuForm = Pick<CustomerBillStore, 'bizParamStore' | 'appStore' | 'hasRight'> & {
  getModel(): Partial<SaleBillRecord>;
};

/** The entries of the form's "more" menu that the user's rights and the bill's state allow. */
export function saleBillMenu(store: MenuForm): MenuEntry[] {
  const { t } = i18n;
  const bill = store.getModel();
  const params = store.bizParamStore;
  const may = (right: { id: string }) => store.hasRight(right);
  // With isWms set, both copy entries are absent even if the user has the right to copy.
  const mayCopy = may(rights.copy) && !store.appStore.isWms;
  const isSeparate = params.getUseSaleSeparate();
  // Guards finish, deleteOweReopen and wmsPick: a restNum of 3 lets them through if the user has
  // the right, 0 does not, and without separate delivery the number is not even read.
  const owesGoods = isSeparate && numberOf(bill.restNum) > 0;

  return billMenu(
    [
      may(rights.pending) && unsaved('pending', t('holdBill')),
      may(rights.pending) && unsaved('loadPending', t('_billing.loadPendingBill')),
      may(rights.verify) && { key: 'vertify', title: t('_billing.offset'), pageMode: '0' },
      may(rights.printer) && saved('print', t('print')),
      may(rights.share) && saved('share', t('share')),
      mayCopy && saved('copy', t('copy')),
      mayCopy && saved('copyAs', t('copyas')),
      saved('billETicket', t('_billing.viewTicket')),
      params.isOn('enable_ticket_share_by_image') && saved('printPreview', t('printPreview')),
      may(rights.printer) && saved('printBarcode', t('printBarcode')),
      saved('billChangeHistory', t('_billing.editHistory')),
      owesGoods && may(rights.finish) && saved('finish', t('_billing.end')),
      owesGoods &&
        may(rights.deleteOweReopen) &&
        saved('deleteOweReopen', t('sale_bill_split_owe_confirm_title')),
      owesGoods && may(permissionMap.saleOrder.pick) && saved('wmsPick', t('billToPick')),
      isSeparate &&
        params.isShowDistribute() &&
        saved('setInvdisflag', bill.invdisflag === '1' ? t('unmarkAllocated') : t('markAllocated')),
      bill.finpay_paystat === PayState.paid && may(rights.refund) && saved('refund', t('refund')),
    ],
    bill,
  );
}
