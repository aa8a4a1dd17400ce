import { decimalMath } from '@client/base/math/decimalMath';
import type { BillLine } from '../lines/billLine';
import { type ChargeItem, shareOfCharge, toChargeItem } from '../lines/chargeLines';

interface ReturnForm {
  readonly specialSKUs: readonly BillLine[];
  /** Of the returned goods. */
  readonly totalNegativeAmount: number;
  setSpecialGoods(charges: readonly ChargeItem[]): void;
}

/**
 * What was deducted from a copied bill belongs to all of its goods. If fewer come back, the return deducts only their share,
 * until the user changes a charge.
 */
export class ReturnDeductions {
  private readonly copied: readonly ChargeItem[];
  private readonly copiedAmount: number;
  private current: string;

  constructor(private readonly form: ReturnForm) {
    this.copied = form.specialSKUs.map(toChargeItem);
    this.copiedAmount = form.totalNegativeAmount;
    this.current = this.describe();
  }

  private describe(): string {
    return JSON.stringify(this.form.specialSKUs.map(toChargeItem));
  }

  /** Call it after the goods have changed. */
  follow() {
    const { form, copied, copiedAmount, current } = this;
    if (!copied.length || !copiedAmount || this.describe() !== current) return;
    const share = Math.min(1, decimalMath.divide(form.totalNegativeAmount, copiedAmount));
    const charges = copied.map((charge) => ({ ...charge, value: shareOfCharge(charge.value, share) }));
    form.setSpecialGoods(charges.filter(({ value }) => value));
    this.current = this.describe();
  }
}
