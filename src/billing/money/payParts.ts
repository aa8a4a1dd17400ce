import { decimalMath } from '@client/base/math/decimalMath';
import type { PayAmounts, PayDecision } from './payDecision';
import { filledAmounts, sumAmounts } from './payFill';
import { isPaidAtOnce } from './payWays';

/** What a user has made of a payment since the bill was loaded, or sent without a response. */
export interface OwnPayment {
  loaded: PayAmounts;
  /** What was due then. */
  loadedDue: number;
  /** What he has corrected of it. */
  corrections: PayAmounts;
  /** What he has taken, or below 0 handed out. */
  money: PayAmounts;
  /** See `expectedIn`. Absent if he has not changed it. */
  expected?: PayAmounts;
  /** What he has left open. */
  open: number;
}

export const addAmounts = (one: PayAmounts, other: PayAmounts, sign = 1): PayAmounts =>
  filledAmounts(
    new Map(
      [...one.keys(), ...other.keys()].map((key) => [
        key,
        decimalMath.plus(one.get(key), sign * (other.get(key) ?? 0)),
      ]),
    ),
  );

export const pickAmounts = (amounts: PayAmounts, isPicked: (key: string) => boolean): PayAmounts =>
  new Map([...amounts].filter(([key]) => isPicked(key)));

/** The amounts that change hands with a save. */
export const moneyIn = (amounts: PayAmounts): PayAmounts => pickAmounts(amounts, isPaidAtOnce);

/** What a logistics company is to collect, and what is to be paid by code. */
export const expectedIn = (amounts: PayAmounts): PayAmounts =>
  pickAmounts(amounts, (key) => !isPaidAtOnce(key));

/**
 * Pays what is open with the pay way `payer`. What is paid back comes from all pay ways that have received money, before
 * one of them pays out more.
 */
export function payOpen(received: PayAmounts, open: number, payer: string): PayAmounts {
  const amounts = new Map<string, number>();
  let left = open;
  for (const key of open * sumAmounts(received) < 0 ? new Set([payer, ...received.keys()]) : []) {
    const amount = received.get(key) ?? 0;
    const back = amount * open < 0 ? Math.sign(open) * Math.min(Math.abs(left), Math.abs(amount)) : 0;
    amounts.set(key, back);
    left = decimalMath.minus(left, back);
  }
  return filledAmounts(amounts.set(payer, decimalMath.plus(amounts.get(payer), left)));
}

/** The smaller one of two amounts that go the same way, or else 0. */
export function smallerOf(one: number, other: number): number {
  if (one * other <= 0) return 0;
  return Math.abs(one) < Math.abs(other) ? one : other;
}

/** What was typed, as far as it was not made more by a change of what is due. `amounts` are those of the fields. */
export const typedAmounts = (decision: PayDecision | undefined, amounts: PayAmounts): PayAmounts =>
  filledAmounts(
    new Map(decision?.fixed.map(({ key, amount }) => [key, smallerOf(amount, amounts.get(key) ?? 0)])),
  );

/**
 * What was received before, if the amounts that were `entered` correct it. One in a pay way that has received money takes the
 * place of that money. Any other one was noted in the wrong pay way, so it is taken off the others. If money was paid out, 50
 * means the same as -50.
 */
export function correctBy(received: PayAmounts, entered: PayAmounts): PayAmounts {
  const amounts = new Map(received);
  const take = (key: string, amount: number) => amounts.set(key, decimalMath.plus(amounts.get(key), amount));
  const isRefund = sumAmounts(received) < 0;
  for (const [key, typed] of entered) {
    const amount = isRefund && isPaidAtOnce(key) ? 0 - Math.abs(typed) : typed;
    const isPayment = amount * sumAmounts(received) > 0;
    if (isPayment && received.has(key)) amounts.set(key, amount);
    else if (isPaidAtOnce(key)) take(key, amount);
    if (!isPayment || received.has(key)) continue;
    let left = amount;
    // The one of the same size was most likely meant.
    const rank = ([, before]: [string, number]) => Number(before !== amount);
    const others = [...moneyIn(received)].filter(([other]) => !entered.has(other));
    for (const [other, before] of others.sort((one, next) => rank(one) - rank(next))) {
      const part = smallerOf(left, before);
      take(other, -part);
      left = decimalMath.minus(left, part);
    }
  }
  return filledAmounts(amounts);
}

/**
 * Whether a change of a stored payment corrects it. Further money, and money that is paid back because less is due, does
 * not. `dueChange` is how much more is due.
 */
export function isCorrection(change: PayAmounts, dueChange: number): boolean {
  const amounts = [...change.values()];
  const isMoved = amounts.some((amount) => amount > 0) && amounts.some((amount) => amount < 0);
  return isMoved || sumAmounts(change) < Math.min(0, dueChange);
}

/**
 * Whether somebody has corrected the same money as the user. He has stored `payment` in place of the one that the user had
 * loaded, and `due` was due then.
 */
export function isCorrectedTwice(own: OwnPayment, payment: PayAmounts, due: number): boolean {
  const theirs = addAmounts(payment, own.loaded, -1);
  const dueChange = decimalMath.minus(due, own.loadedDue);
  return (
    isCorrection(moneyIn(theirs), dueChange) &&
    [...own.corrections].some(([key, amount]) => (theirs.get(key) ?? 0) * amount > 0)
  );
}
