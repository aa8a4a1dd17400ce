import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { punctuate } from '@client/base/i18n/punctuate';
import { type DecimalValue, decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { BizParamsStore } from '@/core/params/BizParamsStore';

export interface NamedPayment {
  /** The pay way, if it is known. */
  title?: string;
  /** What a customer has paid, or a supplier has been paid. Below 0 it was paid the other way, as for a return. */
  amount: DecimalValue;
  /** It was paid with credit from earlier bills. */
  isDeduction?: boolean;
}

/** Who gets the money that was paid as usual, and the money that was paid the other way. */
const MONEY_TEXTS = {
  sale: ['goesBackToCustomer', 'customerPaysBack'],
  purchase: ['supplierPaysBack', 'goesBackToSupplier'],
} as const;

/** `payments` all went the same way. */
function describe(text: TextKey, payments: readonly NamedPayment[]): string {
  const { t } = i18n;
  const bizParams = container.resolve(BizParamsStore);
  const amountText = (amount: DecimalValue) => bizParams.moneyText(Math.abs(numberOf(amount)));
  const sum = decimalMath.plus(0, ...payments.map(({ amount }) => amount));
  const money = t(text, { amount: amountText(sum) });
  const [first, ...others] = payments;
  if (!others.length) return first?.title ? t('moneyByWay', { money, way: first.title }) : money;
  const parts = payments.map(({ title = t('_collect.later'), amount }) => `${title} ${amountText(amount)}`);
  return t('labelValue', { label: money, value: parts.join(punctuate`，`) });
}

/**
 * Says who gets back the money that was paid with a bill, and by which pay ways, unless the user may not see it. Money that
 * went both ways is named for each of them, also if it adds up to 0.
 */
export function moneyGoingBack(payments: readonly NamedPayment[], side: 'sale' | 'purchase'): string {
  const bizParams = container.resolve(BizParamsStore);
  if (!bizParams.isShowMoney()) return '';
  const money = MONEY_TEXTS[side].flatMap((text, index) => {
    const sign = index ? -1 : 1;
    const moved = payments.filter(({ amount, isDeduction }) => !isDeduction && numberOf(amount) * sign > 0);
    return moved.length ? describe(text, moved) : [];
  });
  const deductions = payments
    .filter(({ isDeduction }) => isDeduction)
    .map(({ amount }) => i18n.t('deductionGoesBack', { amount: bizParams.moneyText(amount) }));
  return [...money, ...deductions].join('\n');
}

/** Asks whether to void a bill, and names the money that goes back. */
export function voidQuestion(payments: readonly NamedPayment[], side: 'sale' | 'purchase' | 'stock'): string {
  const { t } = i18n;
  const money = side === 'stock' ? '' : moneyGoingBack(payments, side);
  return money ? t('confirmVoidMoney', { money }) : t('confirmVoidBill');
}
