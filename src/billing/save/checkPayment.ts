import { alertHelper } from '@client/base/dialogs/alertHelper';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { i18n } from '@client/base/i18n/i18n';
import { punctuate } from '@client/base/i18n/punctuate';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { isIdSet } from '@client/base/util/isIdSet';
import type { CoreBillFormStore } from '../CoreBillFormStore';
import { tradeSideOf } from '../goods/billKinds';
import { type BillFormItem, sameValue } from '../items/billFormItem';
import { amountText } from '../money/amountText';
import type { PayAmounts } from '../money/payDecision';
import { sumAmounts } from '../money/payFill';
import { PayKey } from '../money/payWays';
import { earlierLabel } from '../money/receivedOn';
import { showCorrectPayments } from '../widgets/pay/CorrectPaymentsDialog';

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

/** "Received: ¥10", or "Refunded: ¥10" for an amount below 0. */
function enteredText(store: CoreBillFormStore, amount: number): string {
  const [payment, refund] = isPurchase(store)
    ? (['actuallyPay', 'realReceive'] as const)
    : (['realReceive', 'realRefund'] as const);
  const value = amountText(Math.abs(amount), store.bizParamStore);
  return i18n.t('labelValue', { label: i18n.t(amount < 0 ? refund : payment), value });
}

/** Whether the amount is the refund that is due. Undefined for the back key. */
function askIsRefund(store: CoreBillFormStore, entered: number, due: number) {
  const { bizParamStore } = store;
  const question = i18n.t(isPurchase(store) ? 'supplierRefundOrPayment' : 'refundOrPayment', {
    amount: amountText(entered, bizParamStore),
    due: amountText(due, bizParamStore),
  });
  return askEither(question, { yes: enteredText(store, -entered), no: enteredText(store, entered) });
}

const titlesOf = (items: readonly BillFormItem[], keys: readonly string[]) =>
  items.flatMap(({ key, title }) => (keys.includes(key) ? title : [])).join(punctuate`、`);

/** Whether the user takes the money of this bill. Who may not see amounts is asked about "***". */
const takesMoney = ({ hasMoneyRight, appStore }: CoreBillFormStore): boolean =>
  hasMoneyRight && !appStore.isWms;

/**
 * Refunds have a minus sign. Asks about amounts without one while a refund is due, and adds it to those refunded. Amounts
 * that the user has confirmed are clear.
 */
export async function checkRefund(store: CoreBillFormStore): Promise<boolean> {
  const { dueNow, amountsNow, saved } = store.payment;
  const unsigned = store.payItems.filter(
    ({ key, disabled }) => !disabled && (amountsNow.get(key) ?? 0) > 0 && !saved?.isClear(key),
  );
  if (!takesMoney(store) || dueNow >= 0 || !unsigned.length) return true;
  const entered = sumAmounts(new Map(unsigned.map(({ key }) => [key, amountsNow.get(key) ?? 0])));
  const isRefund = await askIsRefund(store, entered, -dueNow);
  if (isRefund) {
    for (const { key } of unsigned) store.enterPayment(key, sameValue(-(amountsNow.get(key) ?? 0)));
  }
  return isRefund !== undefined;
}

/**
 * Asks about an amount that was typed though nothing is open: it was paid in advance, or the user means a payment that the
 * bill has received before, and corrects that one in a dialog of its own.
 */
async function checkInAdvance(store: CoreBillFormStore): Promise<boolean> {
  const { payment, bizParamStore, earlierPayments: earlier, mayCorrectPayments, billType } = store;
  if (!payment.isUnclear) return true;
  const { t } = i18n;
  const sum = payment.moneyNow;
  const amount = bizParamStore.moneyText(Math.abs(sum));
  const label = t(earlierLabel(billType));
  const [inAddition, inAdvance] = isPurchase(store)
    ? (['paidInAddition', 'inAdvance'] as const)
    : (['receivedInAddition', 'receivedInAdvance'] as const);
  const question = t(sum < 0 ? 'paidBackInAddition' : inAddition, { label, earlier, amount });
  const yes =
    sum < 0
      ? t('labelValue', { label: t(isPurchase(store) ? 'gotBack' : 'paidBack'), value: amount })
      : t(inAdvance, { amount });
  const isInAdvance = mayCorrectPayments
    ? await askEither(question, { yes, no: t('correctEarlierPayments', { label }) })
    : (await askToConfirm(question, { confirmTitle: yes })) || undefined;
  if (isInAdvance) payment.takeInAdvance();
  if (isInAdvance === false) showCorrectPayments(store, { takesEntered: true });
  return isInAdvance === true;
}

/** Refuses money that a logistics company or a payment by code is to bring, although nothing is open. */
async function checkExpected(store: CoreBillFormStore): Promise<boolean> {
  const { payment, earlierPayments, mayCorrectPayments, billType } = store;
  if (!payment.needless.size) return true;
  const { t } = i18n;
  const [label, value] = mayCorrectPayments
    ? [t(earlierLabel(billType)), earlierPayments]
    : [t('paymentMethod'), payment.describe(payment.amountsNow)];
  const question = `${t('labelValue', { label, value })}\n${t('nothingOpen')}`;
  if (!mayCorrectPayments) alertHelper.alert(question);
  else if (await askToConfirm(question, { confirmTitle: t('correctEarlierPayments', { label }) }))
    showCorrectPayments(store, { takesEntered: true });
  return false;
}

/** Asks before a chosen account takes earlier money with it. */
async function checkAccounts({ payment, bizParamStore }: CoreBillFormStore): Promise<boolean> {
  payment.dropUnusedAccounts();
  for (const { title, amount, before, after } of payment.movedAccounts) {
    const question = i18n.t('accountMoves', {
      way: title,
      amount: bizParamStore.moneyText(amount),
      before,
      after,
    });
    if (!(await askToConfirm(question, { confirmTitle: i18n.t('saveAgain') }))) return false;
  }
  return true;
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
 * seen the filled in amounts on the settlement page. Only money back to a partner is asked about then, since he can be
 * credited.
 */
async function checkUnseenMoney(store: CoreBillFormStore, isNamed: boolean): Promise<boolean> {
  const { payment, payItems, bizParamStore, customerItemValue, showsMoney } = store;
  const { unseenMoney } = payment;
  const hasPartner = isIdSet(customerItemValue);
  if (!unseenMoney) return true;
  const { amount: sum, amounts, entered, isFilledIn } = unseenMoney;
  if (isNamed && isFilledIn && (sum > 0 || !hasPartner)) return true;
  const { t } = i18n;
  const amount = amountText(Math.abs(sum), bizParamStore);
  const [title, paid, open] =
    UNSEEN_TEXTS[isPurchase(store) ? 'purchase' : 'sale'][sum < 0 ? 'back' : 'forth'];
  const label = entered.size
    ? t('besidesEntered', { label: t(title), entered: enteredText(store, sumAmounts(entered)) })
    : t(title);
  const question =
    amounts.size > 1 && showsMoney
      ? t('labelValue', { label, value: payment.describe(unsigned(amounts)) })
      : t('unseenMoney', { label, amount, ways: titlesOf(payItems, [...amounts.keys()]) });
  const yes = t('labelValue', { label: t(paid), value: amount });
  // Without amounts, the form of a saved bill has no pay fields in which the user could leave the money open, or enter it later.
  const isPaid =
    hasPartner || !showsMoney
      ? await askEither(question, { yes, no: t(open, { amount }) })
      : (await askToConfirm(question, { confirmTitle: yes })) || undefined;
  if (isPaid || (isPaid === false && showsMoney)) payment.decideUnseen(unseenMoney, isPaid);
  return isPaid !== undefined;
}

/** Asks about the money that the next save of a saved bill books, unless it is clear. */
export async function checkMoneyNow(store: CoreBillFormStore, isNamed: boolean): Promise<boolean> {
  if (!takesMoney(store)) return true;
  if (!store.showsMoney) return checkUnseenMoney(store, isNamed);
  return (
    (await checkExpected(store)) &&
    (await checkInAdvance(store)) &&
    (await checkUnseenMoney(store, isNamed)) &&
    checkAccounts(store)
  );
}

/**
 * Asks before a bill without a customer or supplier is left with a balance. What a customer has paid too much in cash is
 * change: the bill books what is due, unless the user wants to keep the amount.
 */
export async function checkOpenWithoutPartner(store: CoreBillFormStore): Promise<boolean> {
  if (!takesMoney(store)) return true;
  const { finpayBalance, customerItemValue, bizParamStore, dueSum, payment, fromItemsMap } = store;
  if (!finpayBalance || isIdSet(customerItemValue)) return true;
  const { t } = i18n;
  const amount = amountText(Math.abs(finpayBalance), bizParamStore);
  const cash = numberOf(fromItemsMap.get(PayKey.cash)?.paramValue);
  if (isPurchase(store) || dueSum < 0 || finpayBalance < 0 || cash < finpayBalance) {
    const question = isPurchase(store) ? 'openWithoutSupplier' : 'openWithoutCustomer';
    return askToConfirm(t(question, { amount }), { confirmTitle: t('saveAgain') });
  }
  // The user knows what he has taken now.
  const received = amountText(sumAmounts(payment.amountsNow) || store.receivedSum, bizParamStore);
  const isChange = await askEither(t('surplusIsChange', { amount }), {
    yes: t('labelValue', { label: t('moneyChange'), value: amount }),
    no: t('labelValue', { label: t('realReceive'), value: received }),
  });
  const now = decimalMath.minus(payment.amountsNow.get(PayKey.cash), finpayBalance);
  if (isChange) store.enterPayment(PayKey.cash, sameValue(now));
  return isChange !== undefined;
}
