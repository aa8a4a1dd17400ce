import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import type { BillFormItem } from '../items/billFormItem';
import { type Amount } from '../lines/billLine';
import type { DueAmount, PayAmounts } from './payDecision';
import { isPaidAtOnce, PayKey } from './payWays';
import { round } from './rounding';

/** The verification of earlier bills, as the settlement page hands it over. */
export interface VertifyData {
  /** Above 0 a deduction, below 0 a repayment. */
  finpay_verifysum?: Amount;
  /** Joined by ",". */
  finpay_verifybillids?: string;
}

export interface PayClickOptions {
  /** Is taken off the amount due. */
  chargeMoney?: Amount;
  /** The amount is shown with the opposite sign. */
  isRefund?: boolean;
}

export const paidItems = (items: readonly BillFormItem[]) =>
  items.filter((item) => numberOf(item.paramValue));

export const payAmounts = (items: readonly BillFormItem[]): PayAmounts =>
  new Map(items.map(({ key, paramValue }) => [key, numberOf(paramValue)]));

export const filledAmounts = (amounts: PayAmounts): PayAmounts =>
  new Map([...amounts].filter(([, amount]) => amount));

export const sumAmounts = (amounts: PayAmounts): number => decimalMath.plus(0, ...amounts.values());

export const payTotal = (items: readonly BillFormItem[]): number => round(sumAmounts(payAmounts(items)), 2);

/** The total less the verified sum. A deduction above the total leaves nothing to pay. */
export function amountDue(total: number, verifiedSum: number): number {
  const due = decimalMath.minus(total, verifiedSum);
  return total < 0 ? due : Math.max(0, due);
}

/**
 * What pays the amount due as long as nobody has entered anything: the default pay way, or the one that a caller has
 * filled in. A partner is credited with a return.
 */
export function defaultPayment(
  amounts: PayAmounts,
  { due, isCredited }: DueAmount,
  defaultKey: string | undefined,
): PayAmounts {
  if (due < 0 && isCredited) return new Map();
  const filled = [...filledAmounts(amounts)];
  const usual = filled.length === 1 ? filled[0]?.[0] : defaultKey;
  if (usual === undefined) return amounts;
  // Nobody pays money back by code.
  const payer = due < 0 && !isPaidAtOnce(usual) ? PayKey.cash : usual;
  const others = filled.filter(([key]) => key !== payer && key !== usual);
  return new Map([...others, [payer, decimalMath.minus(due, ...others.map(([, amount]) => amount))]]);
}
