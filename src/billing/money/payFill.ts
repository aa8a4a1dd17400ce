import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { type BillFormItem, itemText } from '../items/billFormItem';
import { type Amount } from '../lines/billLine';
import { PayKey } from './payWays';
import { round } from './rounding';

/** The verification of earlier bills, as the settlement page hands it over. */
export interface VertifyData {
  /** Above 0 a deduction, below 0 a repayment. */
  finpay_verifysum?: Amount;
  /** Joined by ",". */
  finpay_verifybillids?: string;
}

/** What becomes of a payment when the amount due changes. A draft keeps it. */
export interface PaymentNote {
  readonly follows: PaymentFollows;
  /** The user has made nothing of the payment since the bill was started, loaded or last saved. */
  readonly isUntouched: boolean;
}

export enum PaymentFollows {
  /** Nothing was entered: the default pay way takes the amount due. */
  byDefault = 'byDefault',
  /** A payment in full: the pay ways in use go on paying all of it. */
  inFull = 'inFull',
  /** The same for a refund that was entered. It stays while the partner is credited with the rest of a return. */
  asRefund = 'asRefund',
  /** A part payment, or an unpaid bill: the amounts stay. */
  never = 'never',
}

export interface PayClickOptions {
  /** Is taken off the amount due. */
  chargeMoney?: Amount;
  /** The amount is shown with the opposite sign. */
  isRefund?: boolean;
}

/** The functions below change its items in place: call them inside an action. */
export interface PayState {
  readonly payItems: readonly BillFormItem[];
  readonly totalsum: number;
  readonly finpayVerifySum: number;
  /** A partner is credited with a return. Without one it is paid back at once. */
  readonly hasPartner: boolean;
  getDefaultPayWayItem(): BillFormItem | undefined;
}

/** Writes an amount that the user has not typed. */
export function setAmount(item: BillFormItem, amount: Amount, isRefund = false) {
  item.paramValue = amount;
  item.value = isRefund ? String(0 - numberOf(amount)) : amount;
  item.typedText = undefined;
}

const isTyped = (item: BillFormItem) => item.typedText === itemText(item);

export const paidItems = (items: readonly BillFormItem[]) =>
  items.filter((item) => numberOf(item.paramValue));

export const payTotal = (items: readonly BillFormItem[]): number =>
  round(decimalMath.plus(0, ...items.map((item) => numberOf(item.paramValue))), 2);

export function clearPayItems(items: readonly BillFormItem[]) {
  endRest(items);
  for (const item of items) setAmount(item, '');
}

export function endRest(items: readonly BillFormItem[]) {
  for (const item of items) item.takesRest = undefined;
}

/** In a refund, 50 means the same as -50. */
const amountFor = (due: number, { paramValue }: BillFormItem) =>
  due < 0 ? 0 - Math.abs(numberOf(paramValue)) : numberOf(paramValue);

interface RestOptions extends Pick<PayClickOptions, 'isRefund'> {
  /** What was received before, by key of the pay item. The rest keeps at least that much. */
  received?: ReadonlyMap<string, number>;
}

/** Gives the item that `payRest` has chosen what the others leave open. Returns false without such an item. */
export function fillRest(
  items: readonly BillFormItem[],
  due: number,
  { isRefund, received }: RestOptions = {},
): boolean {
  const rest = items.find(({ takesRest }) => takesRest);
  if (!rest) return false;
  const typed = items.filter((item) => item !== rest).map((item) => amountFor(due, item));
  const open = decimalMath.minus(due, ...typed);
  const least = received?.get(rest.key) ?? 0;
  setAmount(rest, due < 0 ? Math.min(0, least, open) : Math.max(0, least, open), isRefund);
  return true;
}

/**
 * Call it after an amount was typed into the item `typedKey`. If one other item paid all that is due, and its amount
 * was not typed, it pays from then on what the typed amounts leave open, until it is typed itself. An agency's amount
 * is never changed.
 */
export function payRest(
  items: readonly BillFormItem[],
  due: number,
  typedKey: string,
  options: RestOptions = {},
) {
  const [payer, ...more] = paidItems(items).filter(({ key }) => key !== typedKey);
  const mayGiveWay = payer && !more.length && payer.key !== PayKey.agency && !isTyped(payer);
  if (mayGiveWay && amountFor(due, payer) === due) {
    endRest(items);
    payer.takesRest = true;
  }
  const typed = items.find(({ key }) => key === typedKey);
  if (typed) {
    typed.takesRest = undefined;
    // An agency's amount is entered on a page that may hide it, so it doesn't count as known to the user.
    if (typedKey !== PayKey.agency) typed.typedText = itemText(typed);
  }
  fillRest(items, due, options);
}

/** The total less the verified sum. A deduction above the total leaves nothing to pay. */
export function amountDue(total: number, verifiedSum: number): number {
  const due = decimalMath.minus(total, verifiedSum);
  return total < 0 ? due : Math.max(0, due);
}

/** Makes the pay items add up to `due`. An edited bill that was left unpaid stays unpaid. */
export function fillPayItems(
  { payItems, getDefaultPayWayItem }: Pick<PayState, 'payItems' | 'getDefaultPayWayItem'>,
  due: number,
  isEdit: boolean,
) {
  if (fillRest(payItems, due)) return;
  const filled = paidItems(payItems);
  const byDefault = getDefaultPayWayItem();
  if (filled.length === 1) {
    setAmount(filled[0]!, due);
    // While the only piece is replaced, nothing is due. The same pay way takes the next amount.
    if (!due) filled[0]!.takesRest = true;
  } else if (byDefault && (filled.length > 1 || !isEdit)) {
    const others = filled.filter((item) => item !== byDefault).map((item) => numberOf(item.paramValue));
    setAmount(byDefault, decimalMath.minus(due, ...others));
  }
}

/** Empties the pay items while the partner is credited. A pay way in use takes the next amount that is due. */
export function creditPartner(items: readonly BillFormItem[]) {
  const payer = items.find(({ takesRest }) => takesRest) ?? paidItems(items)[0];
  clearPayItems(items);
  if (payer) payer.takesRest = true;
}

/** A tap on a pay item's title: it takes the amount due, or the amount of the only pay item in use. */
export function movePayment(
  state: Pick<PayState, 'payItems' | 'totalsum' | 'finpayVerifySum'>,
  tapped: BillFormItem,
  { chargeMoney, isRefund }: PayClickOptions,
) {
  const [source, ...others] = paidItems(state.payItems);
  if (others.length) return;
  const amount = source?.paramValue ?? decimalMath.minus(state.totalsum, state.finpayVerifySum, chargeMoney);
  endRest(state.payItems);
  if (source) setAmount(source, '0');
  setAmount(tapped, amount, isRefund);
}
