import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { isIdSet } from '@client/base/util/isIdSet';
import type { OpenRoute } from '@/core/navigation/RouteParamList';
import { fieldText } from '../billRecord';
import type { CoreBillFormStore } from '../CoreBillFormStore';
import { isPurchaseKind } from '../goods/billKinds';
import type { BillFormItem } from '../items/billFormItem';
import { type ItemForm, pickAnyShop, pickCharges, pickShop } from '../items/itemPickers';
import { otherCharges } from '../landscape/landscapeBillOps';
import { openVerification } from '../save/openVerification';

/** Charges that the system has made cannot be changed. */
export function pickOwnCharges(store: CoreBillFormStore) {
  if (store.hasContainSystemSpecialMat()) return;
  if (store.usertStore.horizontalMode) otherCharges(store);
  else pickCharges(undefined, store);
}

/**
 * The shop whose stock changes, unless the user's shop is bound to one. Any shop can deliver a sale, but only the user's
 * own shops receive a purchase.
 */
export function pickStockShop(
  item: BillFormItem,
  store: CoreBillFormStore,
  form: ItemForm,
  afterPick: () => void = () => {},
) {
  const { user, isProProductMode } = store.usertStore;
  const { bindinvid, show_bindinvid: name = '' } = user?.shopDetailsMessage ?? {};
  if (Number(bindinvid) && !isProProductMode) {
    return toast.show(i18n.t('_tips.noNeedChooseInvWhenBindToOther', { name }), 2);
  }
  const pick = isPurchaseKind(store.billType) ? pickShop : pickAnyShop;
  pick(item, {
    updateFormItemPropsForKey(key, fields) {
      const refusal = form.updateFormItemPropsForKey(key, fields);
      if (form.afterCommit) form.afterCommit(afterPick);
      else afterPick();
      return refusal;
    },
  });
}

/** Opens the partner's earlier bills. `billId` is the bill being edited, which cannot verify itself. */
export function billVertify(store: CoreBillFormStore, open: OpenRoute, billId?: string) {
  const buys = isPurchaseKind(store.billType);
  if (!isIdSet(store.customerItemValue))
    return toast.show(i18n.t(buys ? 'selectSupplier' : 'selectCustomerFirst'), 2);
  store.buryingPointSvc.sendBuyingPointMessage(
    buys ? { event: 'vek-purchase', key: 'purchase-verify' } : { event: 'vek-sales', key: 'sales-verify' },
  );
  openVerification(open, {
    dwid: store.customerItemValue,
    billId: billId || fieldText(store.storedAttempt, 'pk') || undefined,
    billType: store.billType,
    vertifyData: store.vertifyData,
    completeHanlder: (data) => store.saveVertifyData(data),
  });
}
