import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { hasUnclearComma } from '@client/base/math/typedNumber';
import { action, makeObservable, observable } from 'mobx';
import type { ItemRefusal } from '../items/BillItems';
import type { BillFormItem } from '../items/billFormItem';
import {
  type DueAmount,
  decidedAmounts,
  followDue,
  isPaidInFull,
  limitExpected,
  type PayAmounts,
  type PayDecision,
  readDecision,
  typeAmount,
} from './payDecision';
import { filledAmounts, type PayClickOptions, payAmounts } from './payFill';

export interface PayEntryHost {
  readonly payItems: readonly BillFormItem[];
  /** The pay way that takes what is due as long as nobody has entered anything. */
  getDefaultPayWayItem?(): BillFormItem | undefined;
  /** Refunds are shown without their sign. */
  readonly hidesRefundSign?: boolean;
}

export const NO_AMOUNTS: PayAmounts = new Map();

/**
 * The pay fields of a form, and what the user has decided about their amounts. What was received before is no part of them:
 * of a pay item, `value` is what its field shows, and `paramValue` the whole. Amounts due are those that the fields have to
 * cover.
 */
export class PayEntry {
  /** Absent as long as nobody has entered anything. */
  decision?: PayDecision;
  /** What was received before. */
  @observable.ref aside = NO_AMOUNTS;

  constructor(private readonly form: PayEntryHost) {
    makeObservable(this);
  }

  /** The amounts in the fields. */
  get amounts(): PayAmounts {
    const whole = payAmounts(this.form.payItems);
    if (!this.aside.size) return whole;
    return new Map([...whole].map(([key, amount]) => [key, decimalMath.minus(amount, this.aside.get(key))]));
  }

  get defaultKey(): string | undefined {
    return this.form.getDefaultPayWayItem?.()?.key;
  }

  /** Takes the payment of another bill. The fields show what it has beside `aside`. */
  @action start(aside = NO_AMOUNTS, decision?: PayDecision) {
    this.decision = decision;
    if (!aside.size && !this.aside.size) return;
    this.aside = filledAmounts(aside);
    for (const [key, amount] of this.amounts) this.show(key, amount);
  }

  /** Corrects what was received before. The fields stay. */
  @action correctAside(aside: PayAmounts) {
    const { amounts } = this;
    this.aside = filledAmounts(aside);
    for (const [key, amount] of amounts) this.store(key, amount);
  }

  /**
   * Takes an amount that `change` writes into the pay item `key`. The rest gives way to it. As long as nobody has entered
   * anything, the typed amount is added to `filledIn`.
   */
  @action enter(
    key: string,
    now: DueAmount,
    change: () => ItemRefusal | undefined,
    filledIn = readDecision(this.amounts, now, this.defaultKey),
  ): ItemRefusal | undefined {
    const { amounts } = this;
    const before = this.decision ?? filledIn;
    const refusal = change();
    if (refusal) return refusal;
    const item = this.itemOf(key);
    const amount = numberOf(item?.paramValue);
    const aside = this.aside.get(key);
    // A save refuses an unclear text.
    if (item && aside && !hasUnclearComma(item.paramValue)) item.paramValue = decimalMath.plus(aside, amount);
    // An empty field that stays empty decides nothing.
    if (!amount && !amounts.get(key)) return undefined;
    this.decision = typeAmount(before, amounts, now, { key, amount });
    if (this.decision) this.write(decidedAmounts(this.decision));
    this.markRest();
    return undefined;
  }

  /** A tap on a pay item's title: it takes the amount due, or the amount of the only pay item in use. */
  @action tap({ key }: BillFormItem, { due }: DueAmount, { chargeMoney, isRefund }: PayClickOptions = {}) {
    const tapped = this.itemOf(key);
    // What is paid back by itself may come from several pay ways.
    const isAutomatic = !this.decision && this.aside.size > 0;
    const [source, ...others] = isAutomatic ? [] : filledAmounts(this.amounts).values();
    if (others.length || !tapped) return;
    const amount = source ?? decimalMath.minus(due, chargeMoney);
    const taken = new Map([[key, amount]]);
    this.decision = {
      due,
      ...(isPaidInFull(taken, due) ? { fixed: [], rest: key } : { fixed: [{ key, amount }] }),
      ...(this.decision?.balanceFirst && { balanceFirst: true }),
    };
    this.write(taken, '0');
    if (isRefund) this.show(key, amount, { isUnsigned: true });
    this.markRest();
  }

  /** Nothing is paid, also once another amount is due. */
  @action leaveUnpaid({ due }: DueAmount) {
    this.decision = { due, fixed: [] };
    for (const { key } of this.form.payItems) this.set(key, 0);
    this.markRest();
  }

  /** Makes the amounts follow what is due now, where the decision says so. */
  @action follow(now: DueAmount) {
    const { amounts, decision } = this;
    // A refund that has followed the total stays once its partner is known, who would be credited with the rest.
    const hasFollowed =
      decision && isPaidInFull(amounts, now.due) && !isPaidInFull(decidedAmounts(decision), now.due);
    if (hasFollowed && decision.due < 0 && now.due < 0 && now.isCredited)
      this.decision = readDecision(amounts, now, this.defaultKey);
    if (this.decision) this.write(followDue(this.decision, now));
    this.markRest();
  }

  /** Lowers what is only expected to what is open now. All other amounts stay. */
  @action limit({ due }: DueAmount) {
    if (this.decision) this.write(limitExpected(this.decision, this.amounts, due));
  }

  /** Decides on amounts that no field has taken. */
  @action decide(
    decision: PayDecision | undefined,
    amounts = decision ? decidedAmounts(decision) : NO_AMOUNTS,
  ) {
    this.decision = decision;
    this.write(amounts);
    this.markRest();
  }

  /** Leaves a typed text alone if it means the amount. */
  @action write(amounts: PayAmounts, none = '') {
    for (const [key, before] of this.amounts) {
      const amount = amounts.get(key) ?? 0;
      if (amount !== before) this.set(key, amount, none);
    }
  }

  private itemOf(key: string) {
    return this.form.payItems.find((item) => item.key === key);
  }

  private store(key: string, amount: number, none = '') {
    const item = this.itemOf(key);
    if (item) item.paramValue = decimalMath.plus(this.aside.get(key), amount) || none;
  }

  private set(key: string, amount: number, none = '') {
    this.store(key, amount, none);
    this.show(key, amount, { none, isUnsigned: Boolean(this.form.hidesRefundSign) && amount < 0 });
  }

  private show(key: string, amount: number, { none = '', isUnsigned = false } = {}) {
    const item = this.itemOf(key);
    if (!item) return;
    item.value = isUnsigned ? String(0 - amount) : amount || none;
    item.typedText = undefined;
  }

  private markRest() {
    for (const item of this.form.payItems) item.takesRest = item.key === this.decision?.rest || undefined;
  }
}
