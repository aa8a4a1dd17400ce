import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { action, makeObservable } from 'mobx';
import type { ItemRefusal } from '../items/BillItems';
import type { BillFormItem } from '../items/billFormItem';
import {
  type DueAmount,
  decidedAmounts,
  followDue,
  isPaidInFull,
  type PayAmounts,
  type PayDecision,
  readDecision,
  typeAmount,
} from './payDecision';
import { type PayClickOptions, paidItems, payAmounts, setAmount } from './payFill';

export interface PayEntryHost {
  readonly payItems: readonly BillFormItem[];
  /** The pay way that takes what is due as long as nobody has entered anything. */
  getDefaultPayWayItem?(): BillFormItem | undefined;
  /** Refunds are shown without their sign. */
  readonly hidesRefundSign?: boolean;
}

/** The amounts of a form's pay items, and what the user has decided about them. */
export class PayEntry {
  /** Absent as long as nobody has entered anything. */
  decision?: PayDecision;

  constructor(private readonly form: PayEntryHost) {
    makeObservable(this);
  }

  get amounts(): PayAmounts {
    return payAmounts(this.form.payItems);
  }

  get defaultKey(): string | undefined {
    return this.form.getDefaultPayWayItem?.()?.key;
  }

  /** Takes an amount that `change` writes into the pay item `key`. The rest gives way to it. */
  @action enter(key: string, now: DueAmount, change: () => ItemRefusal | undefined): ItemRefusal | undefined {
    const { amounts } = this;
    const before = this.decision ?? readDecision(amounts, now, this.defaultKey);
    const refusal = change();
    if (refusal) return refusal;
    this.decision = typeAmount(before, amounts, now, { key, amount: this.amounts.get(key) ?? 0 });
    if (this.decision) this.write(decidedAmounts(this.decision));
    this.markRest();
    return undefined;
  }

  /** A tap on a pay item's title: it takes the amount due, or the amount of the only pay item in use. */
  @action tap({ key }: BillFormItem, now: DueAmount, { chargeMoney, isRefund }: PayClickOptions = {}) {
    const { payItems } = this.form;
    const [source, ...others] = paidItems(payItems);
    const tapped = payItems.find((item) => item.key === key);
    if (others.length || !tapped) return;
    const { due } = now;
    const amount = source ? numberOf(source.paramValue) : decimalMath.minus(due, chargeMoney);
    if (source) setAmount(source, '0');
    setAmount(tapped, amount, isRefund ?? this.hidesSignOf(amount));
    const takesAll = isPaidInFull(new Map([[key, amount]]), due);
    this.decision = takesAll ? { due, fixed: [], rest: key } : { due, fixed: [{ key, amount }] };
    this.markRest();
  }

  /** Nothing is paid, also once another amount is due. */
  @action leaveUnpaid({ due }: DueAmount) {
    for (const item of this.form.payItems) setAmount(item, '');
    this.decision = { due, fixed: [] };
    this.markRest();
  }

  /** Makes the amounts follow what is due now, where the decision says so. */
  @action follow(now: DueAmount) {
    const amounts = this.decision && followDue(this.decision, now);
    if (amounts) this.write(amounts);
    this.markRest();
  }

  /** Leaves a typed text alone if it means the amount. */
  @action write(amounts: PayAmounts) {
    for (const item of this.form.payItems) {
      const amount = amounts.get(item.key) ?? 0;
      if (numberOf(item.paramValue) !== amount) setAmount(item, amount || '', this.hidesSignOf(amount));
    }
  }

  private hidesSignOf(amount: number): boolean {
    return Boolean(this.form.hidesRefundSign) && amount < 0;
  }

  private markRest() {
    for (const item of this.form.payItems) item.takesRest = item.key === this.decision?.rest || undefined;
  }
}
