import { container } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { punctuate } from '@client/base/i18n/punctuate';
import { type DecimalValue, decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { BizParamsStore } from '@/core/params/BizParamsStore';

/**
 * The row as it is now, since a colleague may have taken money after the list was loaded. Undefined if the list can't be
 * loaded, which the user is told.
 */
export async function currentRow<Row extends { id: string }>(
  list: { reloadShown(): Promise<Row[]> },
  row: Row,
): Promise<Row | undefined> {
  const { ok, value = [] } = await runWithLoading(() => list.reloadShown());
  return ok ? (value.find(({ id }) => id === row.id) ?? row) : undefined;
}

export interface NamedPayment {
  /** The pay way, if it is known. */
  title?: string;
  /** What a customer has paid, or a supplier has been paid. Below 0 it was paid the other way, as for a return. */
  amount: DecimalValue;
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
 * Asks whether to void a bill. Says who gets back the money that was paid with it, and by which pay ways, unless the user may
 * not see it. Money that went both ways is named for each of them, also if it adds up to 0.
 */
export function voidQuestion(payments: readonly NamedPayment[], side: 'sale' | 'purchase' | 'stock'): string {
  const { t } = i18n;
  if (side === 'stock' || !container.resolve(BizParamsStore).isShowMoney()) return t('confirmVoidBill');
  const money = MONEY_TEXTS[side].flatMap((text, index) => {
    const sign = index ? -1 : 1;
    const moved = payments.filter(({ amount }) => numberOf(amount) * sign > 0);
    return moved.length ? describe(text, moved) : [];
  });
  return money.length ? t('confirmVoidMoney', { money: money.join('\n') }) : t('confirmVoidBill');
}
