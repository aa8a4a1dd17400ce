import { decimalMath } from '@client/base/math/decimalMath';
import { action } from 'mobx';
import type { ItemRefusal } from '../items/BillItems';
import type { BillFormItem } from '../items/billFormItem';
import { NO_AMOUNTS, type PayEntry } from './PayEntry';
import { type DueAmount, type PayAmounts, readDecision } from './payDecision';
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
import { isPaidAtOnce } from './payWays';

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

/**
 * The payment of a bill that is saved for good. What it has received is a fact, which only `correct` changes. The pay fields
 * hold all else, by the code of a new bill: the money of now, and what is still expected from a logistics company or by code.
 * A `DueAmount` is what both have to cover.
 */
export class SavedPayment {
  /** All amounts as the service has them. */
  private stored: PayAmounts;
  /** What is due that nobody has to be asked about. Absent while a part of the stored bill was left open. */
  private settledDue?: number;

  /** What was received is no longer in the fields of `entry`. `storedDue` was due when the bill was stored. */
  constructor(
    private readonly entry: PayEntry,
    private readonly isReceived: (key: string) => boolean,
    private storedDue: number,
  ) {
    this.stored = addAmounts(this.received, this.now);
    if (sumAmounts(this.stored) === storedDue) this.settledDue = storedDue;
    const { now } = this;
    const { due } = this.dueNow({ due: storedDue, isCredited: false });
    entry.decision = now.size ? readDecision(now, { due, isCredited: false }) : undefined;
  }

  /** An earlier save, whose response was lost, has stored these amounts. The fields keep what was entered since. */
  @action noteStored(amounts: PayAmounts, whole: DueAmount) {
    const more = decimalMath.minus(sumAmounts(amounts), sumAmounts(this.stored));
    this.storedDue = decimalMath.plus(this.storedDue, more);
    this.stored = amounts;
    this.entry.start(pickAmounts(amounts, this.isReceived));
    this.noteTaken(this.now, whole);
  }

  /** The money that has changed hands before. */
  get received(): PayAmounts {
    return this.entry.aside;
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

  /** As long as nobody has entered anything, a typed amount takes the place of all that was filled in. */
  enter(key: string, whole: DueAmount, change: () => ItemRefusal | undefined) {
    const due = this.dueNow(whole);
    return this.entry.enter(key, due, change, { due: due.due, fixed: [] });
  }

  tap(item: BillFormItem, whole: DueAmount, options: PayClickOptions) {
    this.entry.tap(item, this.dueNow(whole), options);
  }

  leaveUnpaid(whole: DueAmount) {
    this.entry.leaveUnpaid(this.dueNow(whole));
  }

  /** Replaces what was received before. What that leaves open stays open, and what was entered stays as it is. */
  @action correct(received: PayAmounts, whole: DueAmount) {
    const { entry } = this;
    const isSameSum = sumAmounts(received) === sumAmounts(this.received);
    entry.correctAside(received);
    const { decision } = entry;
    if (isSameSum || !decision || decision.isTaken) return;
    const due = this.dueNow(whole);
    entry.decision = { due: due.due, fixed: [...this.now].map(([key, amount]) => ({ key, amount })) };
    entry.follow(due);
  }

  // What follows the amount due

  /** The pay way that has paid the bill, or else the default one. Money that was entered now is taken back first. */
  private payerOf(due: number, entered = NO_AMOUNTS): string | undefined {
    const { defaultKey } = this.entry;
    const latest = [...entered].findLast(([key, amount]) => isPaidAtOnce(key) && amount * due < 0);
    const ways = [...this.received.keys()].filter(isPaidAtOnce);
    return latest?.[0] ?? (ways.includes(defaultKey ?? '') ? defaultKey : (ways.at(-1) ?? defaultKey));
  }

  /**
   * Makes the fields follow what is due. As long as nobody has entered anything, `isFilledIn` says whether they pay for a
   * change of a bill that was paid in full.
   */
  follow(whole: DueAmount, isFilledIn: boolean) {
    const { entry } = this;
    if (entry.decision) entry.follow(this.dueNow(whole));
    else entry.write(isFilledIn ? this.payChange(whole) : NO_AMOUNTS);
  }

  private payChange(whole: DueAmount): PayAmounts {
    const { received } = this;
    const { due, isCredited } = this.dueNow(whole);
    const payer = this.payerOf(due);
    const wasInFull = sumAmounts(received) === this.settledDue;
    if (!payer || !wasInFull || (isCredited && (due < 0 || received.size))) return NO_AMOUNTS;
    return payOpen(moneyIn(received), due, payer);
  }

  // Questions before the next save

  /** What changes hands with the next save. Below 0 it is paid back. */
  get moneyNow(): number {
    return sumAmounts(moneyIn(this.now));
  }

  /**
   * The money that the user has not decided about. As long as nothing was entered, or what was entered stays as it is, that
   * is the change of what is due. Other amounts follow it, so all of them are unseen until the user enters them again.
   */
  private amountUnseen(whole: DueAmount): number {
    const { now, settledDue, entry } = this;
    const { decision } = entry;
    const { due } = this.dueNow(whole);
    if (settledDue === undefined) return 0;
    if (!decision || decision.isTaken) {
      const open = decision ? decimalMath.minus(due, sumAmounts(now)) : due;
      return smallerOf(decimalMath.minus(whole.due, settledDue), open);
    }
    // "Leave unpaid" also holds for what is added.
    const isOpen = now.size ? sumAmounts(now) === due : decision.due * due <= 0;
    return isOpen && decision.due !== due ? due : 0;
  }

  /** What the fields hold, if it stays whatever is due. */
  private get taken(): PayAmounts {
    return this.entry.decision?.isTaken ? this.now : NO_AMOUNTS;
  }

  /** Undefined if the bill was not paid in full, or its user has decided about the amount. */
  unseenMoney(whole: DueAmount): UnseenMoney | undefined {
    const { now, received, taken } = this;
    const amount = this.amountUnseen(whole);
    const entered = moneyIn(taken);
    const payer = this.payerOf(amount, entered);
    if (!amount || !payer) return undefined;
    const isFilledIn = !taken.size && now.size > 0;
    const paid = addAmounts(moneyIn(received), entered);
    const amounts = isFilledIn ? now : payOpen(paid, amount, payer);
    return [...amounts.keys()].every(isPaidAtOnce) ? { amount, amounts, isFilledIn, entered } : undefined;
  }

  /** Books the unseen money, or leaves it open. */
  @action decideUnseen({ amounts }: UnseenMoney, isPaid: boolean, whole: DueAmount) {
    this.noteTaken(isPaid ? addAmounts(this.taken, amounts) : this.taken, whole);
  }

  /** Takes `amounts` as entered, whatever is due. Of a payment in full, what is expected follows it. */
  @action private noteTaken(
    amounts: PayAmounts,
    whole: DueAmount,
    isInFull = sumAmounts(amounts) === this.dueNow(whole).due,
  ) {
    const { entry } = this;
    const now = this.dueNow(whole);
    const expected = [entry.decision?.rest, ...amounts.keys()].find((key) => key && !isPaidAtOnce(key));
    const rest = isInFull ? expected : undefined;
    const fixed = [...amounts].flatMap(([key, amount]) => (key === rest ? [] : { key, amount }));
    this.settledDue = whole.due;
    entry.decision = { due: now.due, fixed, ...(rest && { rest }), isTaken: true };
    entry.follow(now);
  }

  /** An amount was typed, though nothing is open. `isExact`: it is also asked about beside another one that is open. */
  isUnclear(whole: DueAmount, isExact: boolean): boolean {
    const { now, entry } = this;
    const { due } = this.dueNow(whole);
    const amount = sumAmounts(now);
    return Boolean(amount) && !entry.decision?.isTaken && (isExact ? amount !== due : !due);
  }

  takeInAdvance(whole: DueAmount) {
    this.noteTaken(this.now, whole);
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
    const expected = own.expected ?? expectedIn(this.now);
    if (own.money.size || own.expected) this.noteTaken(addAmounts(expected, own.money), whole, !own.open);
    const paid = decimalMath.plus(sumAmounts(this.received), sumAmounts(this.now));
    const isKnown = (amount: number) => amount * decimalMath.minus(whole.due, paid) > 0;
    this.settledDue = decimalMath.plus(paid, ...[own.open, open].filter(isKnown));
  }
}
