import { decimalMath } from '@client/base/math/decimalMath';
import type { PayAmounts } from './payDecision';
import { filledAmounts, sumAmounts } from './payFill';
import { PayKey } from './payWays';

/** What a user has made of a payment since the bill was loaded, or sent without a response. */
export interface OwnPayment {
  loaded: PayAmounts;
  /** What was due then. */
  loadedDue: number;
  /** What he has corrected of it. */
  corrections: PayAmounts;
  /** The new payment. */
  now: PayAmounts;
  /** Nothing was left open. */
  isInFull: boolean;
}

/** Money that a logistics company collects, or that is paid by code, never changes hands with a save. */
export const isPaidAtOnce = (key: string): boolean => key !== PayKey.agency && key !== PayKey.aggregate;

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

/** `open` without the part `missing` of it. */
export function lowerBy(missing: number, open: number): number {
  if (missing * open <= 0) return open;
  return Math.abs(missing) < Math.abs(open) ? decimalMath.minus(open, missing) : 0;
}

export interface TypedCorrection {
  /** The earlier payment as it was typed. */
  corrected: PayAmounts;
  /** Keys of the pay items from which a part of it moves to the typed ones. Empty if all of it was typed. */
  others: readonly string[];
}

/**
 * Reads `typed` as a correction of the earlier payment. In pay ways that have received nothing it may be a part of it,
 * otherwise it is all that was received. Undefined for money that was handed out.
 */
export function correctWith(earlier: PayAmounts, typed: PayAmounts): TypedCorrection | undefined {
  const received = pickAmounts(earlier, isPaidAtOnce);
  const sign = Math.sign(sumAmounts(received));
  const made = new Map([...typed].map(([key, amount]) => [key, sign * Math.abs(amount)]));
  const amount = sumAmounts(made);
  if (!amount || (sign > 0 && sumAmounts(typed) <= 0)) return undefined;
  const [payer] = received.keys();
  const isPart =
    sign * amount <= sign * sumAmounts(received) && ![...typed.keys()].some((key) => received.has(key));
  if (isPart && payer) {
    const moved = payOpen(received, -amount, payer);
    return { corrected: addAmounts(addAmounts(earlier, made), moved), others: [...moved.keys()] };
  }
  const expected = pickAmounts(earlier, (key) => !isPaidAtOnce(key));
  return { corrected: addAmounts(expected, made), others: [] };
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
  return [...own.corrections].some(([key, amount]) => {
    const their = theirs.get(key) ?? 0;
    // What is expected follows the total, unless somebody changes it.
    if (!isPaidAtOnce(key)) return their !== 0 && their !== dueChange;
    return their * amount > 0 && isCorrection(theirs, dueChange);
  });
}
