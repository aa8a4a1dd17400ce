import { container } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { i18n } from '@client/base/i18n/i18n';
import type { DecimalValue } from '@client/base/math/decimalMath';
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

/** By whether the money was paid as usual, or the other way, as for a return. */
const MONEY_QUESTIONS = {
  sale: { paid: 'confirmVoidPayCustomer', paidOut: 'confirmVoidCustomerPays' },
  purchase: { paid: 'confirmVoidSupplierPays', paidOut: 'confirmVoidPaySupplier' },
} as const;

/**
 * Asks whether to void a bill. Says who gets back the money that was paid with it, unless the user may not see it. `paid` is
 * what a customer has paid, or a supplier has been paid.
 */
export function voidQuestion(paid: DecimalValue, side: 'sale' | 'purchase' | 'stock'): string {
  const amount = numberOf(paid);
  const bizParams = container.resolve(BizParamsStore);
  if (!amount || side === 'stock' || !bizParams.isShowMoney()) return i18n.t('confirmVoidBill');
  const question = MONEY_QUESTIONS[side][amount > 0 ? 'paid' : 'paidOut'];
  return i18n.t(question, { amount: bizParams.moneyText(Math.abs(amount)) });
}
