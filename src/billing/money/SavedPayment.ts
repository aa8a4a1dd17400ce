import { decimalMath } from '@client/base/math/decimalMath';
import { action } from 'mobx';
import type { ItemRefusal } from '../items/BillItems';
import type { BillFormItem } from '../items/billFormItem';
import { NO_AMOUNTS, type PayEntry } from './PayEntry';
import {
  type DueAmount,
  type PayAmounts,
  type PayDecision,
  readDecision,
  takeAmounts,
  takenAmounts,
} from './payDecision';
import { filledAmounts, type PayClickOptions, sumAmounts } from './payFill';
import {
  addAmounts,
  expectedIn,
  isCorrectedTwice,
  moneyIn,
  type OwnPayment,
  payOpen,
  pickAmounts,
  smallerOf,
} from './payParts';
import { isPaidAtOnce, PayKey } from './payWays';

/** What a saved bill has to receive after a change, or below 0 to pay back, though nobody has entered it. */
export interface UnseenMoney {
  amount: number;
  /** The same by pay way. */
  amounts: PayAmounts;
  /** The pay fields hold it already. */
  isFilledIn: boolean;
  /** The money that was entered beside it. */
  entered: PayAmounts;
}

/** What is due with the part that the partner's balance has paid, which may be known only later. */
const sumDue = ({ due, fromBalance }: DueAmount) => decimalMath.plus(due, fromBalance);

/** What a draft keeps of a saved bill's payment, beside what its fields hold. */
export interface SavedState {
  /** What was received before, by key of the pay item. */
  readonly received: readonly (readonly [string, number])[];
  /** All amounts as the service has them. */
  readonly stored: readonly (readonly [string, number])[];
  /** What was due when the bill was stored. */
  readonly storedDue: number;
  readonly settledDue?: number;
  readonly enteredDue?: number;
}

/**
 * The payment of a bill that is saved for good. What it has received is a fact, which only `correct` changes. The pay fields
 * hold all else: the money of now, and what is still expected from a logistics company or by code. What was entered there
 * follows nothing. A `DueAmount` is what both have to cover.
 */
export class SavedPayment {
  private stored: PayAmounts;
  private storedDue: number;
  /** What was due that nobody has to be asked about. Absent while a part of the stored bill was left open. */
  private settledDue?: number;
  /** The `sumDue` when the user entered something last, or answered a question. */
  private enteredDue?: number;

  /** `entry` has `received` aside. */
  constructor(
    private readonly entry: PayEntry,
    private readonly isReceived: (key: string) => boolean,
    { stored, storedDue, settledDue, enteredDue }: Omit<SavedState, 'received'>,
  ) {
    this.stored = new Map(stored);
    this.storedDue = storedDue;
    this.settledDue = settledDue;
    this.enteredDue = enteredDue;
  }

  /** For a bill as it was loaded or saved. What was received is no longer in the fields of `entry`. */
  static start(entry: PayEntry, isReceived: (key: string) => boolean, storedDue: number): SavedPayment {
    const now = filledAmounts(entry.amounts);
    const stored = addAmounts(entry.aside, now);
    const settledDue = sumAmounts(stored) === storedDue ? storedDue : undefined;
    const payment = new SavedPayment(entry, isReceived, { stored: [...stored], storedDue, settledDue });
    const { due } = payment.dueNow({ due: storedDue, isCredited: false });
    entry.decision = now.size ? readDecision(now, { due, isCredited: false }) : undefined;
    return payment;
  }

  get state(): SavedState {
    const { received, stored, storedDue, settledDue, enteredDue } = this;
    return { received: [...received], stored: [...stored], storedDue, settledDue, enteredDue };
  }

  /** An earlier save, whose response was lost, has stored these amounts. The fields keep what was entered since. */
  @action noteStored(amounts: PayAmounts, whole: DueAmount) {
    const more = decimalMath.minus(sumAmounts(amounts), sumAmounts(this.stored));
    this.storedDue = decimalMath.plus(this.storedDue, more);
    this.stored = amounts;
    this.entry.start(pickAmounts(amounts, this.isReceived));
    this.noteClear(this.now, whole);
  }

  /** The stored bill left nothing open. */
  get wasSettled(): boolean {
    return this.settledDue !== undefined;
  }

  /** The money that has changed hands before. */
  get received(): PayAmounts {
    return this.entry.aside;
  }

  /** The part of `received` that no correction has moved to another pay way. */
  get unmoved(): PayAmounts {
    const { received, stored } = this;
    return new Map([...received].map(([key, amount]) => [key, smallerOf(amount, stored.get(key) ?? 0)]));
  }

  /** What the fields hold. */
  get now(): PayAmounts {
    return filledAmounts(this.entry.amounts);
  }

  /**
   * What the fields have to cover. A partner is credited with what was paid too much only once nothing is due any more, or if
   * the bill had paid money out.
   */
  dueNow({ due, isCredited }: DueAmount): DueAmount {
    const received = sumAmounts(this.received);
    return {
      due: decimalMath.minus(due, received),
      isCredited: isCredited && (!received || due <= 0 || received < 0),
    };
  }

  /** Nothing is open, and nothing was entered or is expected. */
  isSettled(whole: DueAmount): boolean {
    return !this.now.size && !this.dueNow(whole).due;
  }

  // What the user enters

  /** The decision for what is due now. What was entered before stays. */
  private keepEntered(due: number): PayDecision | undefined {
    const { decision } = this.entry;
    if (!decision || decision.due === due) return decision;
    const { now } = this;
    // What was entered while money was to be received is no refund.
    const clear = decision.due > 0 ? [...now.keys()] : decision.clear;
    const expected = sumAmounts(now) === due ? [...expectedIn(now).keys()][0] : undefined;
    return takeAmounts(now, due, expected, clear);
  }

  /** As long as nobody has entered anything, a typed amount takes the place of all that was filled in. */
  enter(key: string, whole: DueAmount, change: () => ItemRefusal | undefined) {
    const { entry } = this;
    const due = this.dueNow(whole);
    const before = entry.decision;
    const kept = this.keepEntered(due.due);
    entry.decision = kept;
    const refusal = entry.enter(key, due, change, { due: due.due, fixed: [] });
    if (entry.decision === kept) entry.decision = before;
    else this.enteredDue = entry.decision && sumDue(whole);
    return refusal;
  }

  /** What has become due since the last entry is taken beside what was entered. */
  tap(item: BillFormItem, whole: DueAmount, options: PayClickOptions) {
    const { entry, now } = this;
    const { decision } = entry;
    const { due } = this.dueNow(whole);
    const open = decimalMath.minus(due, sumAmounts(now));
    const isLater = decision && decision.due !== due && moneyIn(now).size > 0;
    const kept = isLater && open ? this.keepEntered(due) : undefined;
    if (kept) {
      const others = kept.fixed.filter(({ key }) => key !== item.key);
      const amount = decimalMath.plus(now.get(item.key), open);
      entry.decide({ ...kept, fixed: [...others, { key: item.key, amount }] });
    } else entry.tap(item, this.dueNow(whole), options);
    if (entry.decision !== decision) this.enteredDue = sumDue(whole);
  }

  leaveUnpaid(whole: DueAmount) {
    this.entry.leaveUnpaid(this.dueNow(whole));
    this.enteredDue = sumDue(whole);
  }

  /**
   * Replaces what was received before. Nobody is asked about what that leaves open. `isDropped`: the money in the fields was
   * the correction.
   */
  @action correct(received: PayAmounts, isDropped: boolean) {
    const { entry } = this;
    const { decision } = entry;
    const expected = expectedIn(this.now);
    entry.correctAside(received);
    if (!isDropped) return;
    entry.decide(decision && expected.size ? takeAmounts(expected, decision.due) : undefined);
    if (!expected.size) this.enteredDue = undefined;
  }

  // What follows the amount due

  /**
   * The pay way that was entered last, or has paid the bill, or else the default one. A payment by code that was made can't
   * change.
   */
  private payerOf(entered = NO_AMOUNTS): string | undefined {
    const { defaultKey } = this.entry;
    const ways = [...this.received.keys()].filter(isPaidAtOnce);
    const isFixed = defaultKey !== undefined && !isPaidAtOnce(defaultKey) && this.received.has(defaultKey);
    const usual = isFixed ? PayKey.cash : defaultKey;
    return [...entered.keys()].at(-1) ?? (ways.includes(usual ?? '') ? usual : (ways.at(-1) ?? usual));
  }

  /**
   * Makes the fields show what is due. As long as nobody has entered anything, `isFilledIn` says whether they pay for a change
   * of a bill that was paid in full. `isFollowed`: what is expected may become more.
   */
  follow(whole: DueAmount, { isFilledIn, isFollowed }: { isFilledIn: boolean; isFollowed: boolean }) {
    const { entry } = this;
    const { decision } = entry;
    const { due } = this.dueNow(whole);
    if (decision) entry.decide(decision, takenAmounts(decision, this.now, due, isFollowed));
    else entry.write(isFilledIn ? this.payChange(whole) : NO_AMOUNTS);
  }

  private payChange(whole: DueAmount): PayAmounts {
    const { received } = this;
    const { due, isCredited } = this.dueNow(whole);
    const payer = this.payerOf();
    const sum = sumAmounts(received);
    if (!payer || sum !== this.settledDue || (isCredited && (due < 0 || sum < 0))) return NO_AMOUNTS;
    return payOpen(moneyIn(received), due, payer);
  }

  // Questions before the next save

  /** What changes hands with the next save. Below 0 it is paid back. */
  get moneyNow(): number {
    return sumAmounts(moneyIn(this.now));
  }

  /** What has become due since the last entry or answer, and is still open. `fromBalance`: see `unseenMoney`. */
  private amountUnseen(whole: DueAmount, fromBalance: number): number {
    const { now, entry, enteredDue, settledDue, stored, storedDue } = this;
    const { decision } = entry;
    const paid = sumAmounts(stored);
    const isPaid = decimalMath.plus(paid, fromBalance) === storedDue;
    const entered = enteredDue === undefined ? undefined : decimalMath.minus(enteredDue, whole.fromBalance);
    const known = entered ?? settledDue ?? (isPaid ? paid : undefined);
    const { due } = this.dueNow(whole);
    // "Leave unpaid" also holds for what is added.
    const isLeftUnpaid = decision && !decision.clear && !decision.fixed.length && decision.rest === undefined;
    if (known === undefined || (isLeftUnpaid && decision.due * due > 0)) return 0;
    const open = decision ? decimalMath.minus(due, sumAmounts(now)) : due;
    return smallerOf(decimalMath.minus(whole.due, known), open);
  }

  /**
   * Undefined if the bill was not paid in full, or its user has decided about the amount. `credited` is the part that goes to
   * the partner's balance, below 0 of a surplus. `fromBalance` is what the balance has paid of the stored bill.
   */
  unseenMoney(whole: DueAmount, credited: number, fromBalance = 0): UnseenMoney | undefined {
    const { now, received, entry } = this;
    const { decision } = entry;
    const money = moneyIn(now);
    // A tap may have paid out by mistake what a deduction leaves over.
    if (decision?.paysLeftOver && money.size)
      return { amount: sumAmounts(money), amounts: money, isFilledIn: true, entered: NO_AMOUNTS };
    const unseen = this.amountUnseen(whole, fromBalance);
    const payable = decimalMath.minus(this.dueNow(whole).due, credited, sumAmounts(now));
    const amount = credited ? smallerOf(unseen, payable) : unseen;
    const isFilledIn = !decision && now.size > 0;
    const entered = isFilledIn ? NO_AMOUNTS : money;
    const payer = this.payerOf(entered);
    if (!amount || !payer) return undefined;
    const paid = addAmounts(moneyIn(received), entered);
    const amounts = isFilledIn ? now : payOpen(paid, amount, payer);
    return [...amounts.keys()].every(isPaidAtOnce) ? { amount, amounts, isFilledIn, entered } : undefined;
  }

  /** Books the unseen money, or leaves it open. */
  @action decideUnseen({ amounts, isFilledIn }: UnseenMoney, isPaid: boolean, whole: DueAmount) {
    const entered = isFilledIn ? expectedIn(this.now) : this.now;
    this.noteClear(isPaid ? addAmounts(entered, amounts) : entered, whole);
  }

  /** Takes `amounts` as entered, without a further question. Of a payment in full, what is expected follows what is due. */
  @action private noteClear(
    amounts: PayAmounts,
    whole: DueAmount,
    isInFull = sumAmounts(amounts) === this.dueNow(whole).due,
  ) {
    const { entry } = this;
    const { due } = this.dueNow(whole);
    const expected = [entry.decision?.rest, ...amounts.keys()].find((key) => key && !isPaidAtOnce(key));
    entry.decide(takeAmounts(amounts, due, isInFull ? expected : undefined, [...amounts.keys()]));
    this.enteredDue = sumDue(whole);
  }

  /** Whether the user has confirmed the amount, or has entered it while money was to be received. */
  isClear(key: string): boolean {
    const { decision } = this.entry;
    return Boolean(decision && (decision.due > 0 || decision.clear?.includes(key)));
  }

  /** Money was typed, though nothing is open. `isExact`: it is also asked about beside another amount that is open. */
  isUnclear(whole: DueAmount, isExact: boolean): boolean {
    const { decision } = this.entry;
    const { due } = this.dueNow(whole);
    const money = moneyIn(this.now);
    const amount = sumAmounts(money);
    if (!decision || !amount || [...money.keys()].every((key) => decision.clear?.includes(key))) return false;
    return isExact ? amount !== due : !decision.due && amount !== due;
  }

  takeInAdvance() {
    const { decision } = this.entry;
    this.entry.decision = decision && { ...decision, clear: [...this.now.keys()] };
  }

  // "Save mine"

  private get corrections(): PayAmounts {
    return addAmounts(this.received, pickAmounts(this.stored, this.isReceived), -1);
  }

  /** The user has corrected what was received. */
  get isCorrected(): boolean {
    return this.corrections.size > 0;
  }

  /** `isUntouched`: the user has entered nothing. */
  ownPayment(whole: DueAmount, isUntouched: boolean): OwnPayment {
    const { stored, storedDue, corrections, now } = this;
    const expected = expectedIn(now);
    const hadExpected = [...expectedIn(stored).keys()].some((key) => !this.isReceived(key));
    return {
      loaded: stored,
      loadedDue: storedDue,
      corrections,
      money: moneyIn(now),
      expected: isUntouched || !(hadExpected || expected.size) ? undefined : expected,
      open: decimalMath.minus(this.dueNow(whole).due, sumAmounts(now)),
    };
  }

  /**
   * Adds the user's payment to that of the bill, as a colleague has stored it. What both have left open is not asked about.
   */
  @action addOwn(own: OwnPayment, whole: DueAmount) {
    const { stored, storedDue, entry } = this;
    const open = decimalMath.minus(storedDue, sumAmounts(stored));
    const isCorrected = own.corrections.size > 0 && !isCorrectedTwice(own, stored, storedDue);
    if (isCorrected) entry.correctAside(addAmounts(this.received, own.corrections));
    // What was expected brings no more money once it was received.
    const expected = pickAmounts(own.expected ?? expectedIn(this.now), (key) => !this.isReceived(key));
    if (own.money.size || own.expected) this.noteClear(addAmounts(expected, own.money), whole, !own.open);
    const paid = decimalMath.plus(sumAmounts(this.received), sumAmounts(this.now));
    const isKnown = (amount: number) => amount * decimalMath.minus(whole.due, paid) > 0;
    this.settledDue = decimalMath.plus(paid, ...[own.open, open].filter(isKnown));
    this.enteredDue = undefined;
  }
}
