import { alertHelper } from '@client/base/dialogs/alertHelper';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { i18n } from '@client/base/i18n/i18n';
import { punctuate } from '@client/base/i18n/punctuate';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import type { CoreBillFormStore } from '../CoreBillFormStore';
import { isPartnerId, tradeSideOf } from '../goods/billKinds';
import { type BillFormItem, sameValue } from '../items/billFormItem';
import type { PayAmounts } from '../money/payDecision';
import { sumAmounts } from '../money/payFill';
import { PayKey } from '../money/payWays';

const isPurchase = ({ billType }: CoreBillFormStore) => tradeSideOf(billType) === 'purchase';

interface Answers {
  /** What the main button says. */
  yes: string;
  no: string;
}

/** Resolves with undefined for "Cancel" and the back key. */
export const askEither = (question: string, { yes, no }: Answers): Promise<boolean | undefined> =>
  new Promise((resolve) =>
    alertHelper.alertConfirm(
      question,
      () => resolve(true),
      () => resolve(false),
      {
        confirmTitle: yes,
        cancleTitle: no,
        backTitle: i18n.t('cancel'),
        onBackKey: () => resolve(undefined),
      },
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

const titlesOf = (items: readonly BillFormItem[], keys: readonly string[]) =>
  items.flatMap(({ key, title }) => (keys.includes(key) ? title : [])).join(punctuate`、`);

/** Whether the user sees and enters the money of this bill. */
const showsPayment = ({ hasMoneyRight, bizParamStore, appStore }: CoreBillFormStore): boolean =>
  hasMoneyRight && bizParamStore.isShowMoney() && !appStore.isWms;

/**
 * Refunds have a minus sign. Asks about amounts without one while a refund is due, and adds it to those refunded.
 */
export async function checkRefund(store: CoreBillFormStore): Promise<boolean> {
  const { dueNow, amountsNow } = store.payment;
  const unsigned = store.payItems.filter(({ key, disabled }) => !disabled && (amountsNow.get(key) ?? 0) > 0);
  if (!showsPayment(store) || dueNow >= 0 || !unsigned.length) return true;
  const entered = sumAmounts(new Map(unsigned.map(({ key }) => [key, amountsNow.get(key) ?? 0])));
  const isRefund = await askIsRefund(store, entered, -dueNow);
  if (isRefund) {
    for (const { key } of unsigned) store.enterPayment(key, sameValue(-(amountsNow.get(key) ?? 0)));
  }
  return isRefund !== undefined;
}

/**
 * Asks about an amount that was typed on a paid bill: it may have been paid in advance, or say how the earlier payment was
 * really made.
 */
async function checkAdvance({ payment, payItems, bizParamStore }: CoreBillFormStore): Promise<boolean> {
  const { advance } = payment;
  if (!advance) return true;
  const { t } = i18n;
  const { amounts, corrected, others } = advance;
  const amount = bizParamStore.moneyText(Math.abs(sumAmounts(amounts)));
  const [ways, otherWays] = [[...amounts.keys()], others].map((keys) => titlesOf(payItems, keys));
  const isInAdvance = await askEither(t('paidAlready', { amount }), {
    yes: t('inAdvance', { amount }),
    no: others.length
      ? t('byOtherWay', { amount, ways, others: otherWays })
      : t('labelValue', { label: t('earlierPayments'), value: payment.describe(corrected) }),
  });
  if (isInAdvance !== undefined) payment.decideAdvance(advance, isInAdvance);
  return isInAdvance !== undefined;
}

const unsigned = (amounts: PayAmounts): PayAmounts =>
  new Map([...amounts].map(([key, amount]) => [key, Math.abs(amount)]));

/** By whether the shop buys, and whether money is paid back. */
const UNSEEN_TEXTS = {
  sale: {
    forth: ['collectNow', 'realReceive', 'debtNotReceived'],
    back: ['payBackNow', 'paidBack', 'creditNotPaidBack'],
  },
  purchase: {
    forth: ['payNow', 'actuallyPay', 'debtNotPaid'],
    back: ['getBackNow', 'gotBack', 'creditNotGotBack'],
  },
} as const;

/**
 * Asks about money that changes hands with the correction of a paid bill, if nobody has entered it. `isNamed`: the user has
 * seen the sum on the settlement page. Only money back to a partner is asked about then, since he can be credited.
 */
async function checkUnseenMoney(store: CoreBillFormStore, isNamed: boolean): Promise<boolean> {
  const { payment, payItems, bizParamStore, customerItemValue } = store;
  const { unseenMoney } = payment;
  const hasPartner = isPartnerId(customerItemValue);
  if (!unseenMoney || (isNamed && (unseenMoney.amount > 0 || !hasPartner))) return true;
  const { t } = i18n;
  const isBack = unseenMoney.amount < 0;
  const amount = bizParamStore.moneyText(Math.abs(unseenMoney.amount));
  const [label, paid, open] =
    UNSEEN_TEXTS[isPurchase(store) ? 'purchase' : 'sale'][isBack ? 'back' : 'forth'];
  const { amounts } = unseenMoney;
  const question =
    amounts.size > 1
      ? t('labelValue', { label: t(label), value: payment.describe(unsigned(amounts)) })
      : t('unseenMoney', { label: t(label), amount, ways: titlesOf(payItems, [...amounts.keys()]) });
  const yes = t('labelValue', { label: t(paid), value: amount });
  const isPaid = hasPartner
    ? await askEither(question, { yes, no: t(open, { amount }) })
    : (await askToConfirm(question, { confirmTitle: yes })) || undefined;
  if (isPaid !== undefined) payment.decideUnseen(unseenMoney, isPaid);
  return isPaid !== undefined;
}

/** Asks about the money that the next save of a saved bill books, unless it is clear. A correction ends with the save. */
export async function checkMoneyNow(store: CoreBillFormStore, isNamed: boolean): Promise<boolean> {
  store.endCorrection();
  if (!showsPayment(store)) return true;
  return (await checkAdvance(store)) && (await checkUnseenMoney(store, isNamed));
}

/**
 * Asks before a bill without a customer or supplier is left with a balance. What a customer has paid too much in cash is
 * change: the bill books what is due, unless the user wants to keep the amount.
 */
export async function checkOpenWithoutPartner(store: CoreBillFormStore): Promise<boolean> {
  if (!showsPayment(store)) return true;
  const { finpayBalance, customerItemValue, bizParamStore, dueSum, payment, fromItemsMap } = store;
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
  const now = decimalMath.minus(payment.amountsNow.get(PayKey.cash), finpayBalance);
  if (isChange) store.enterPayment(PayKey.cash, sameValue(now));
  return isChange !== undefined;
}
