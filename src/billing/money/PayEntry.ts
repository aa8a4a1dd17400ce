import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { action, makeObservable } from 'mobx';
import type { ItemRefusal } from '../items/BillItems';
import type { BillFormItem } from '../items/billFormItem';
import {
  correctReceived,
  type DueAmount,
  decidedAmounts,
  followDue,
  isPaidInFull,
  type PayAmounts,
  type PayDecision,
  readDecision,
  readReceived,
  typeAmount,
} from './payDecision';
import { type PayClickOptions, payAmounts, setAmount } from './payFill';

export interface PayEntryHost {
  readonly payItems: readonly BillFormItem[];
  /** The pay way that takes what is due as long as nobody has entered anything. */
  getDefaultPayWayItem?(): BillFormItem | undefined;
  /** Refunds are shown without their sign. */
  readonly hidesRefundSign?: boolean;
}

const NOTHING: PayAmounts = new Map();

const sumOf = (amounts: PayAmounts) => decimalMath.plus(0, ...amounts.values());

const filled = (amounts: PayAmounts) => [...amounts].filter(([, amount]) => amount);

/**
 * The amounts of a form's pay items, and what the user has decided about them. While more or less is due than a saved bill
 * has received, a decision is about the difference. Otherwise it corrects the whole payment.
 */
export class PayEntry {
  /** Absent as long as nobody has entered anything. */
  decision?: PayDecision;
  /** What was received before, by key of the pay item. */
  private received = NOTHING;
  /** The same, as the user has corrected it. */
  private corrected = NOTHING;
  /** What the decision leaves alone: what was received, or nothing. */
  private base = NOTHING;
  /** Nobody has entered what the amounts change of the received ones. */
  isAutomatic = true;

  constructor(private readonly form: PayEntryHost) {
    makeObservable(this);
  }

  get amounts(): PayAmounts {
    return payAmounts(this.form.payItems);
  }

  get defaultKey(): string | undefined {
    return this.form.getDefaultPayWayItem?.()?.key;
  }

  get receivedSum(): number {
    return sumOf(this.received);
  }

  receivedWith(key: string): number {
    return this.received.get(key) ?? 0;
  }

  /** Starts with a payment that was received, or with none. */
  start(received = NOTHING, decision?: PayDecision) {
    const amounts = filled(received);
    this.received = amounts.length ? new Map(amounts) : NOTHING;
    this.corrected = this.received;
    this.base = NOTHING;
    this.isAutomatic = true;
    this.decision = decision;
  }

  /** What is due beside the base, and the part of the amounts that pays it. */
  private beside(now: DueAmount, base = this.base): { now: DueAmount; amounts: PayAmounts } {
    const { amounts } = this;
    return {
      now: {
        due: decimalMath.minus(now.due, ...base.values()),
        isCredited: now.isCredited && (!base.size || now.due <= 0),
      },
      amounts: new Map(
        [...amounts].map(([key, amount]) => [key, decimalMath.minus(amount, base.get(key) ?? 0)]),
      ),
    };
  }

  private baseFor({ due }: DueAmount): PayAmounts {
    return due === this.receivedSum ? NOTHING : this.corrected;
  }

  /** Call it after the user has entered something. */
  private noteEntry({ due }: DueAmount) {
    this.isAutomatic = false;
    this.markRest();
    if (!this.received.size || due !== this.receivedSum) return;
    const amounts = filled(this.amounts);
    this.corrected = amounts.length ? new Map(amounts) : NOTHING;
  }

  /** Takes an amount that `change` writes into the pay item `key`. The rest gives way to it. */
  @action enter(
    key: string,
    whole: DueAmount,
    change: () => ItemRefusal | undefined,
  ): ItemRefusal | undefined {
    const base = this.baseFor(whole);
    if (base !== this.base) this.decision = undefined;
    this.base = base;
    const { now, amounts } = this.beside(whole);
    const isCorrection = this.received.size > 0 && (!this.base.size || !now.due);
    const before =
      this.decision ??
      (isCorrection
        ? readReceived(amounts, now.due, this.defaultKey)
        : readDecision(amounts, now, this.defaultKey));
    const refusal = change();
    if (refusal) return refusal;
    const amount = this.beside(whole).amounts.get(key) ?? 0;
    const isCredited = now.isCredited && !this.received.size;
    this.decision = typeAmount(before, amounts, { ...now, isCredited }, { key, amount });
    if (this.decision) this.write(decidedAmounts(this.decision));
    this.noteEntry(whole);
    return undefined;
  }

  /** A tap on a pay item's title: it takes the amount due, or the amount of the only pay item in use. */
  @action tap({ key }: BillFormItem, whole: DueAmount, { chargeMoney, isRefund }: PayClickOptions = {}) {
    const tapped = this.form.payItems.find((item) => item.key === key);
    const base = this.baseFor(whole);
    const { now, amounts } = this.beside(whole, base);
    // What is paid back by itself may come from several pay ways.
    const [source, ...others] = base.size && this.isAutomatic ? [] : filled(amounts);
    if (others.length || !tapped) return;
    this.base = base;
    const { due } = now;
    const entered = source?.[1] ?? decimalMath.minus(due, chargeMoney);
    const isInFull = isPaidInFull(new Map([[key, entered]]), due);
    // An amount that was typed without its sign is known to be paid back now.
    const amount = isInFull && base.size ? due : entered;
    const taken = new Map([[key, amount]]);
    this.decision = isInFull ? { due, fixed: [], rest: key } : { due, fixed: [{ key, amount }] };
    this.write(taken, '0');
    if (isRefund) setAmount(tapped, tapped.paramValue, true);
    this.noteEntry(whole);
  }

  /** Nothing is paid, also once another amount is due. */
  @action leaveUnpaid(whole: DueAmount) {
    this.base = this.baseFor(whole);
    this.decision = { due: this.beside(whole).now.due, fixed: [] };
    for (const item of this.form.payItems) setAmount(item, this.base.get(item.key) ?? '');
    this.noteEntry(whole);
  }

  /** Makes the amounts follow what is due now, where the decision says so. */
  @action follow(whole: DueAmount) {
    const amounts = this.decision && followDue(this.decision, this.beside(whole).now);
    if (amounts) this.write(amounts);
    this.markRest();
  }

  /**
   * The same for a saved bill. If it was paid in full, its payment follows as well, as long as nobody has entered
   * anything. A partner is credited with what was received once nothing is due any more.
   */
  @action followReceived(whole: DueAmount, wasInFull: boolean) {
    const { decision, corrected, receivedSum, defaultKey } = this;
    const before = sumOf(corrected);
    const open = decimalMath.minus(whole.due, before);
    const isCredited = corrected.size > 0 && whole.isCredited && (whole.due <= 0 || receivedSum < 0);
    const isInFull = decision !== undefined && sumOf(decidedAmounts(decision)) === decision.due;
    if (decision && this.base === NOTHING) {
      if (isCredited) return this.write(decidedAmounts(decision));
      // What corrects the earlier payment says nothing about the money of now.
      this.isAutomatic = isInFull && corrected.size > 0 && whole.due !== decision.due;
      return this.follow(whole);
    }
    if (decision && !isInFull) return;
    this.isAutomatic = !decision || open * decision.due <= 0;
    if (!this.isAutomatic) return this.follow(whole);
    this.base = corrected;
    const payer = readReceived(corrected, 0, defaultKey).fixed.at(-1)?.key;
    const follows = payer !== undefined && wasInFull && before === receivedSum && !isCredited;
    this.write(follows ? correctReceived(corrected, open, payer) : NOTHING);
  }

  /** Reads the decision from the amounts of a merged payment. The user has not seen yet how they differ from the received ones. */
  @action readAmounts(whole: DueAmount) {
    this.base = this.baseFor(whole);
    const { now, amounts } = this.beside(whole);
    this.decision = readDecision(amounts, now, this.defaultKey);
    this.isAutomatic = true;
  }

  /** Writes the amounts that are paid beside the base. Leaves a typed text alone if it means the amount. */
  @action write(amounts: PayAmounts, none = '') {
    for (const item of this.form.payItems) {
      const amount = decimalMath.plus(this.base.get(item.key) ?? 0, amounts.get(item.key) ?? 0);
      const isUnsigned = Boolean(this.form.hidesRefundSign) && amount < 0;
      if (numberOf(item.paramValue) !== amount) setAmount(item, amount || none, isUnsigned);
    }
  }

  private markRest() {
    for (const item of this.form.payItems) item.takesRest = item.key === this.decision?.rest || undefined;
  }
}
