import { alertHelper } from '@client/base/dialogs/alertHelper';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { i18n } from '@client/base/i18n/i18n';
import { numberOf } from '@client/base/math/numberOf';
import { fieldText } from '../billRecord';
import type { CoreBillFormStore } from '../CoreBillFormStore';
import { isPartnerId, tradeSideOf } from '../goods/billKinds';
import { type BillFormItem, sameValue } from '../items/billFormItem';
import { payTotal } from '../money/payFill';

const isPurchase = ({ billType }: CoreBillFormStore) => tradeSideOf(billType) === 'purchase';

/** Whether the amount is the refund that is due. Undefined for the back key. */
function askIsRefund(store: CoreBillFormStore, entered: number): Promise<boolean | undefined> {
  const { bizParamStore, dueSum } = store;
  const { t } = i18n;
  const amount = bizParamStore.moneyText(entered);
  const due = bizParamStore.moneyText(-dueSum);
  const [question, refund, payment] = isPurchase(store)
    ? (['supplierRefundOrPayment', 'realReceive', 'actuallyPay'] as const)
    : (['refundOrPayment', 'realRefund', 'realReceive'] as const);
  return new Promise((resolve) =>
    alertHelper.alertConfirm(
      t(question, { amount, due }),
      () => resolve(true),
      () => resolve(false),
      {
        confirmTitle: t('labelValue', { label: t(refund), value: amount }),
        cancleTitle: t('labelValue', { label: t(payment), value: amount }),
        onBackKey: () => resolve(undefined),
      },
    ),
  );
}

/** Whether the user sees and enters the money of this bill. */
const showsPayment = ({ hasMoneyRight, bizParamStore, appStore }: CoreBillFormStore): boolean =>
  hasMoneyRight && bizParamStore.isShowMoney() && !appStore.isWms;

/**
 * Refunds have a minus sign. Asks about new amounts without one while a refund is due, and adds it to those refunded.
 */
export async function checkRefund(store: CoreBillFormStore): Promise<boolean> {
  if (!showsPayment(store)) return true;
  const saved = store.isEdit && !store.isFromPending ? store.getModel() : undefined;
  const isNew = ({ key, paramValue, disabled }: BillFormItem) =>
    !disabled && numberOf(paramValue) !== numberOf(fieldText(saved, key));
  const unsigned = store.payItems.filter((item) => numberOf(item.paramValue) > 0 && isNew(item));
  if (store.dueSum >= 0 || !unsigned.length) return true;
  const isRefund = await askIsRefund(store, payTotal(unsigned));
  if (isRefund) {
    for (const { key, paramValue } of unsigned) store.enterPayment(key, sameValue(-numberOf(paramValue)));
  }
  return isRefund !== undefined;
}

/** Asks before a bill without a customer or supplier is left with a balance, which nobody could settle later. */
export async function checkOpenWithoutPartner(store: CoreBillFormStore): Promise<boolean> {
  if (!showsPayment(store)) return true;
  const { finpayBalance, customerItemValue, bizParamStore } = store;
  if (!finpayBalance || isPartnerId(customerItemValue)) return true;
  const question = isPurchase(store) ? 'openWithoutSupplier' : 'openWithoutCustomer';
  const amount = bizParamStore.moneyText(Math.abs(finpayBalance));
  return askToConfirm(i18n.t(question, { amount }), { confirmTitle: i18n.t('saveAgain') });
}
