import { alertHelper } from '@client/base/dialogs/alertHelper';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { i18n } from '@client/base/i18n/i18n';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { fieldText } from '../billRecord';
import type { CoreBillFormStore } from '../CoreBillFormStore';
import { isPartnerId, tradeSideOf } from '../goods/billKinds';
import { type BillFormItem, sameValue } from '../items/billFormItem';
import { payTotal } from '../money/payFill';
import { PayKey } from '../money/payWays';

const isPurchase = ({ billType }: CoreBillFormStore) => tradeSideOf(billType) === 'purchase';

interface Answers {
  /** What the main button says. */
  yes: string;
  no: string;
}

/** Resolves with undefined for the back key. */
export const askEither = (question: string, { yes, no }: Answers): Promise<boolean | undefined> =>
  new Promise((resolve) =>
    alertHelper.alertConfirm(
      question,
      () => resolve(true),
      () => resolve(false),
      { confirmTitle: yes, cancleTitle: no, onBackKey: () => resolve(undefined) },
    ),
  );

/** Whether the amount is the refund that is due. Undefined for the back key. */
function askIsRefund(store: CoreBillFormStore, entered: number, due: number) {
  const { t } = i18n;
  const money = (amount: number) => store.bizParamStore.moneyText(amount);
  const [question, refund, payment] = isPurchase(store)
    ? (['supplierRefundOrPayment', 'realReceive', 'actuallyPay'] as const)
    : (['refundOrPayment', 'realRefund', 'realReceive'] as const);
  return askEither(t(question, { amount: money(entered), due: money(due) }), {
    yes: t('labelValue', { label: t(refund), value: money(entered) }),
    no: t('labelValue', { label: t(payment), value: money(entered) }),
  });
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
  if (store.dueSum >= 0 || !unsigned.length || store.payment.isNowConfirmed) return true;
  const isRefund = await askIsRefund(store, payTotal(unsigned), -store.dueSum);
  if (isRefund) {
    for (const { key, paramValue } of unsigned) store.enterPayment(key, sameValue(-numberOf(paramValue)));
  }
  return isRefund !== undefined;
}

/**
 * A pay item of a saved bill holds all that its pay way has paid. Asks whether an amount that doesn't settle the bill is
 * only the money of now, and adds it to what was paid before.
 */
async function checkTypedNow(store: CoreBillFormStore): Promise<boolean> {
  const { payment, bizParamStore } = store;
  const { unclearAmounts, openNow, receivedSum } = payment;
  if (!unclearAmounts.length) return true;
  const { t } = i18n;
  const sumOf = (field: 'amount' | 'before') =>
    decimalMath.plus(0, ...unclearAmounts.map((one) => one[field]));
  const [entered, before] = [sumOf('amount'), sumOf('before')];
  const total = (value: number) =>
    t('labelValue', {
      label: t(isPurchase(store) ? 'actuallyPay' : 'realReceive'),
      value: bizParamStore.moneyText(value),
    });
  // The sums are those of the whole bill, as the page shows them.
  const isOnlyNow =
    openNow < 0
      ? await askIsRefund(store, entered, -openNow)
      : await askEither(
          t('amountInAddition', {
            amount: bizParamStore.moneyText(entered),
            before: bizParamStore.moneyText(
              decimalMath.minus(decimalMath.plus(receivedSum, before), entered),
            ),
          }),
          { yes: total(decimalMath.plus(receivedSum, before)), no: total(receivedSum) },
        );
  if (isOnlyNow) {
    for (const { key, amount, before: received } of unclearAmounts)
      store.enterPayment(key, sameValue(decimalMath.plus(received, openNow < 0 ? -amount : amount)));
  }
  if (isOnlyNow !== undefined) payment.confirmNow();
  return isOnlyNow !== undefined;
}

/**
 * Asks about money that changes hands with the correction of a saved bill, if nobody has entered it. `isNamed`: the user
 * has seen the sum on the settlement page. Only money back to a partner is asked about then, since it can be credited.
 */
async function checkUnknownNow(store: CoreBillFormStore, isNamed: boolean): Promise<boolean> {
  const { payment, bizParamStore, customerItemValue } = store;
  const { moneyNow, isNowUnknown, receivedSum } = payment;
  const hasPartner = isPartnerId(customerItemValue);
  if (!isNowUnknown || (isNamed && (moneyNow > 0 || !hasPartner))) return true;
  const { t } = i18n;
  const question = t('changePaymentQuestion', {
    before: bizParamStore.moneyText(decimalMath.minus(receivedSum, moneyNow)),
    after: bizParamStore.moneyText(receivedSum),
  });
  const yes = t('changePayment');
  const changes = hasPartner
    ? await askEither(question, {
        yes,
        no: t('amountToBalance', { amount: bizParamStore.moneyText(Math.abs(moneyNow)) }),
      })
    : (await askToConfirm(question, { confirmTitle: yes })) || undefined;
  if (changes === false) store.clearPayWaysMoney();
  if (changes !== undefined) payment.confirmNow();
  return changes !== undefined;
}

/** Asks about the money that the next save of a saved bill books, unless it is clear. */
export async function checkMoneyNow(store: CoreBillFormStore, isNamed: boolean): Promise<boolean> {
  if (!showsPayment(store)) return true;
  return (await checkTypedNow(store)) && (await checkUnknownNow(store, isNamed));
}

/**
 * Asks before a bill without a customer or supplier is left with a balance. What a customer has paid too much in cash is
 * change: the bill books what is due, unless the user wants to keep the amount.
 */
export async function checkOpenWithoutPartner(store: CoreBillFormStore): Promise<boolean> {
  if (!showsPayment(store)) return true;
  const { finpayBalance, customerItemValue, bizParamStore, dueSum, fromItemsMap } = store;
  if (!finpayBalance || isPartnerId(customerItemValue)) return true;
  const { t } = i18n;
  const amount = bizParamStore.moneyText(Math.abs(finpayBalance));
  const cash = numberOf(fromItemsMap.get(PayKey.cash)?.paramValue);
  if (isPurchase(store) || dueSum < 0 || finpayBalance < 0 || cash < finpayBalance) {
    const question = isPurchase(store) ? 'openWithoutSupplier' : 'openWithoutCustomer';
    return askToConfirm(t(question, { amount }), { confirmTitle: t('saveAgain') });
  }
  const isChange = await askEither(t('surplusIsChange', { amount }), {
    yes: t('labelValue', { label: t('moneyChange'), value: amount }),
    no: t('labelValue', { label: t('realReceive'), value: bizParamStore.moneyText(store.receivedSum) }),
  });
  if (isChange) store.enterPayment(PayKey.cash, sameValue(decimalMath.minus(cash, finpayBalance)));
  return isChange !== undefined;
}
