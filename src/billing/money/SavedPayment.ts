import { decimalMath } from '@client/base/math/decimalMath';
import { action, computed, makeObservable, observable } from 'mobx';
import type { ItemRefusal } from '../items/BillItems';
import type { BillFormItem } from '../items/billFormItem';
import { NO_AMOUNTS, type PayEntry } from './PayEntry';
import { type DueAmount, type PayAmounts, type PayDecision, readDecision, readReceived } from './payDecision';
import { filledAmounts, type PayClickOptions, sumAmounts } from './payFill';
import {
  addAmounts,
  correctWith,
  isCorrectedTwice,
  isPaidAtOnce,
  lowerBy,
  type OwnPayment,
  payOpen,
  pickAmounts,
  type TypedCorrection,
} from './payParts';

interface StoredPayment {
  offset: number;
  /** Pay ways whose money is still to come: that of a logistics company, and a payment by code that was not made. */
  expected: readonly string[];
}

/** What a paid bill has to receive after a change, or below 0 to pay back, though nobody has entered it. */
export interface UnseenMoney {
  amount: number;
  /** The same by pay way. */
  amounts: PayAmounts;
}

/** What was typed while nothing is open: a payment in advance, or the real pay way of the earlier payment. */
export interface Advance extends TypedCorrection {
  amounts: PayAmounts;
}

/**
 * The payment of a bill that is saved for good. It has two parts: the earlier payment, which the service has stored, and the
 * new one, which the next save adds. The new one pays the difference to what is due, by the same code as on a new bill. The
 * pay fields hold the new payment, or the earlier one while the user corrects it. A `DueAmount` is what the whole payment has
 * to cover.
 */
export class SavedPayment {
  /** The fields hold the earlier payment. */
  @observable isCorrecting = false;
  /** As the service has it, and what was due then. */
  private stored: PayAmounts;
  private storedDue = 0;
  /** The sum that has paid the bill in full. Absent after a merge with a colleague's change that has left a part open. */
  private fullSum?: number;
  /** What corrections have taken off the earlier payment. It stays open until the user enters a new payment. */
  @observable private missing = 0;
  /** The part of the earlier payment that was received with a save which a colleague's change has refused. */
  private unsaved = NO_AMOUNTS;
  /** What was decided about the part that is not in the fields. */
  private decisionAside?: PayDecision;
  /** The earlier payment before the correction that is under way. */
  private uncorrected = NO_AMOUNTS;

  /** The fields of `entry` hold the whole payment. */
  constructor(
    private readonly entry: PayEntry,
    private readonly before: StoredPayment,
  ) {
    makeObservable(this);
    this.stored = filledAmounts(entry.amounts);
    entry.start(this.stored);
  }

  /** Call it first, with what the whole payment had to cover when it was stored. */
  noteDue(due: number) {
    this.storedDue = due;
    this.fullSum = due;
  }

  /** An earlier save, whose response was lost, has stored these amounts. */
  @action noteStored(amounts: PayAmounts) {
    this.endCorrection();
    const { entry } = this;
    const due = decimalMath.plus(this.storedDue, sumAmounts(amounts), -sumAmounts(this.stored));
    this.stored = amounts;
    this.noteDue(due);
    this.missing = 0;
    entry.start(amounts);
    if (this.now.size) entry.decision = readReceived(this.now, sumAmounts(this.now));
  }

  @computed get earlier(): PayAmounts {
    return this.isCorrecting ? filledAmounts(this.entry.amounts) : this.entry.aside;
  }

  @computed get now(): PayAmounts {
    return this.isCorrecting ? this.entry.aside : filledAmounts(this.entry.amounts);
  }

  /** The part of the earlier payment that has changed hands. */
  get received(): PayAmounts {
    return pickAmounts(this.earlier, isPaidAtOnce);
  }

  /** What was decided about the new payment. */
  get decision(): PayDecision | undefined {
    return this.isCorrecting ? this.decisionAside : this.entry.decision;
  }

  isExpected = (key: string): boolean => this.before.expected.includes(key);

  /**
   * What is due beside the earlier payment. A partner is credited with what was paid too much only once nothing is due any
   * more, or if the bill had paid money out.
   */
  dueNow({ due, isCredited }: DueAmount): DueAmount {
    const earlier = sumAmounts(this.earlier);
    return {
      due: lowerBy(this.missing, decimalMath.minus(due, earlier)),
      isCredited: isCredited && (!earlier || due <= 0 || earlier < 0),
    };
  }

  // The two parts

  /** Puts the earlier payment into the fields, until `endCorrection` or the save. Its sum is divided among the pay ways. */
  @action correct() {
    if (this.isCorrecting) return;
    this.uncorrected = this.earlier;
    this.exchange();
    this.readEarlier(sumAmounts(this.entry.amounts));
  }

  @action endCorrection() {
    if (!this.isCorrecting) return;
    this.exchange();
    this.decisionAside = undefined;
    this.noteCorrection(this.uncorrected);
  }

  /** A correction leaves the new payment as it is. */
  private noteCorrection(before: PayAmounts) {
    const received = sumAmounts(pickAmounts(before, isPaidAtOnce));
    const change = decimalMath.minus(sumAmounts(this.received), received);
    const wasInFull = this.fullSum === sumAmounts(before);
    if (wasInFull) this.fullSum = decimalMath.plus(this.fullSum, change);
    // More that was received covers what was open.
    if (wasInFull || change * received < 0) this.missing = decimalMath.minus(this.missing, change);
  }

  private exchange() {
    this.decisionAside = this.entry.swap(this.decisionAside);
    this.isCorrecting = !this.isCorrecting;
  }

  private readEarlier(due: number) {
    const { entry } = this;
    entry.decision = readDecision(entry.amounts, { due, isCredited: false }, entry.defaultKey);
  }

  private setEarlier(amounts: PayAmounts) {
    const { isCorrecting, entry } = this;
    if (!isCorrecting) this.exchange();
    entry.write(amounts);
    this.readEarlier(sumAmounts(amounts));
    if (!isCorrecting) this.exchange();
  }

  private correctTo(amounts: PayAmounts) {
    const { earlier } = this;
    this.setEarlier(amounts);
    this.noteCorrection(earlier);
  }

  /** Changes the money that was received, while it is in the fields. What is expected stays. */
  private changeReceived(change: (received: DueAmount) => void) {
    const { entry } = this;
    const { aside, decision } = entry;
    const due = decision?.due ?? 0;
    const expected = pickAmounts(entry.amounts, this.isExpected);
    entry.setAside(addAmounts(aside, expected));
    change({ due: decimalMath.minus(due, sumAmounts(expected)), isCredited: false });
    entry.setAside(aside);
    if (entry.decision !== decision) this.readEarlier(due);
  }

  private changeNow(change: () => void) {
    const { isCorrecting } = this;
    if (isCorrecting) this.exchange();
    change();
    if (isCorrecting) this.exchange();
  }

  // What the user enters

  @action enter(key: string, whole: DueAmount, change: () => ItemRefusal | undefined) {
    const { entry, isCorrecting, missing } = this;
    const { decision } = entry;
    if (isCorrecting && decision) return entry.enter(key, { due: decision.due, isCredited: false }, change);
    this.missing = 0;
    const refusal = entry.enter(key, this.dueNow(whole), change);
    if (entry.decision === decision) this.missing = missing;
    return refusal;
  }

  /**
   * Makes `change` in the part that the user means: the new payment, or the earlier one while it is in the fields. If nothing
   * is open, the earlier payment was made as `madeBefore` says. What is still expected stays.
   */
  private decide(whole: DueAmount, madeBefore: PayAmounts, change: (due: DueAmount) => void) {
    if (this.isCorrecting) return this.changeReceived(change);
    const { now, earlier, received } = this;
    if (!now.size) this.missing = 0;
    const due = this.dueNow(whole);
    if (now.size || due.due || !received.size) change(due);
    else this.correctTo(addAmounts(pickAmounts(earlier, this.isExpected), madeBefore));
  }

  /** A tap on a pay item's title. */
  @action tap(item: BillFormItem, whole: DueAmount, options: PayClickOptions) {
    const { entry, isCorrecting, received } = this;
    const allThisWay = new Map([[item.key, sumAmounts(received)]]);
    this.decide(whole, allThisWay, (due) => entry.tap(item, due, isCorrecting ? {} : options));
  }

  /** Nothing is received now, or nothing was received earlier. */
  @action leaveUnpaid(whole: DueAmount) {
    this.decide(whole, NO_AMOUNTS, (due) => this.entry.leaveUnpaid(due));
  }

  /** A logistics company collects this amount, in place of a new payment. */
  @action expect(key: string, amount: number, whole: DueAmount) {
    this.clearNow();
    this.setEarlier(new Map(this.earlier).set(key, amount));
    if (!this.dueNow(whole).due) this.fullSum = sumAmounts(this.earlier);
  }

  private clearNow() {
    this.changeNow(() => {
      this.entry.decision = undefined;
      this.entry.write(NO_AMOUNTS);
    });
  }

  // What follows the amount due

  private get wasInFull(): boolean {
    return this.fullSum === sumAmounts(this.earlier);
  }

  /** The pay way that has paid the bill, or else the default one. Money that was not saved yet is taken back first. */
  private payerOf(due: number): string | undefined {
    const { defaultKey } = this.entry;
    const unsaved = [...this.unsaved].findLast(([, amount]) => amount * due < 0);
    if (unsaved) return unsaved[0];
    const ways = [...this.earlier.keys()];
    const received = ways.filter(isPaidAtOnce);
    const last = received.includes(defaultKey ?? '') ? defaultKey : received.at(-1);
    return last ?? ways.findLast(this.isExpected) ?? defaultKey;
  }

  /**
   * Makes the new payment follow what is due. As long as nobody has entered anything, `isFilledIn` says whether a payment in
   * full is.
   */
  @action follow(whole: DueAmount, offset: number, isFilledIn: boolean) {
    const { entry } = this;
    this.changeNow(() => {
      if (entry.decision) entry.follow(this.dueNow(whole));
      else entry.write(isFilledIn ? this.followInFull(whole, offset) : NO_AMOUNTS);
    });
  }

  private followInFull(whole: DueAmount, offset: number): PayAmounts {
    const { earlier } = this;
    const { due, isCredited } = this.dueNow(whole);
    const payer = this.payerOf(due);
    if (!payer || !this.wasInFull || (isCredited && (due < 0 || earlier.size))) return NO_AMOUNTS;
    if (isPaidAtOnce(payer)) return payOpen(this.received, due, payer);
    // What is expected does not change with the offset.
    return payOpen(earlier, decimalMath.plus(due, offset, -this.before.offset), payer);
  }

  // Questions before the next save

  /** What changes hands with the next save. Below 0 it is paid back. */
  get moneyNow(): number {
    return sumAmounts(pickAmounts(this.now, isPaidAtOnce));
  }

  /** Undefined if the bill was not paid in full, or its user has decided about the amount. */
  unseenMoney(whole: DueAmount): UnseenMoney | undefined {
    const { now } = this;
    const { decision } = this.entry;
    const { due: amount } = this.dueNow(whole);
    const payer = this.payerOf(amount);
    const paid = sumAmounts(now);
    if (!amount || !this.wasInFull || (paid && paid !== amount)) return undefined;
    // "Leave unpaid" also holds for what is added.
    if (decision && (decision.due === amount || (!paid && decision.due * amount > 0))) return undefined;
    const amounts = paid || !payer ? now : payOpen(this.received, amount, payer);
    return amounts.size && [...amounts.keys()].every(isPaidAtOnce) ? { amount, amounts } : undefined;
  }

  /** Books the unseen money, or leaves it open. */
  @action decideUnseen({ amount, amounts }: UnseenMoney, isPaid: boolean) {
    const { entry } = this;
    if (!isPaid) return entry.leaveUnpaid({ due: amount, isCredited: false });
    entry.write(amounts);
    entry.decision = readReceived(amounts, amount, entry.defaultKey);
  }

  advance(whole: DueAmount): Advance | undefined {
    const { now, earlier, received, entry } = this;
    if (!now.size || !received.size || this.dueNow(whole).due || entry.decision?.isInAdvance)
      return undefined;
    const correction = correctWith(earlier, now);
    return correction && { amounts: now, ...correction };
  }

  @action decideAdvance({ corrected }: Advance, isInAdvance: boolean) {
    const { entry } = this;
    if (isInAdvance) entry.decision = entry.decision && { ...entry.decision, isInAdvance };
    else {
      this.clearNow();
      this.correctTo(corrected);
    }
  }

  // "Save mine"

  private get corrections(): PayAmounts {
    return addAmounts(addAmounts(this.earlier, this.stored, -1), this.unsaved, -1);
  }

  /** The user has corrected the earlier payment. */
  get isCorrected(): boolean {
    return this.corrections.size > 0;
  }

  ownPayment(isInFull: boolean): OwnPayment {
    const { corrections, now, stored, storedDue, unsaved } = this;
    return {
      loaded: stored,
      loadedDue: storedDue,
      corrections,
      now: addAmounts(now, unsaved),
      isInFull,
    };
  }

  /** Adds the user's money to that of the bill, as a colleague has stored it. His correction stays. */
  @action addOwn(own: OwnPayment) {
    const { stored, storedDue } = this;
    const isInFull = this.wasInFull && own.isInFull;
    const corrections = isCorrectedTwice(own, stored, storedDue) ? NO_AMOUNTS : own.corrections;
    this.unsaved = own.now;
    this.setEarlier(addAmounts(addAmounts(stored, corrections), own.now));
    this.missing = 0;
    this.fullSum = isInFull ? sumAmounts(this.earlier) : undefined;
  }
}
