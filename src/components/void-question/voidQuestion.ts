import { container } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { i18n } from '@client/base/i18n/i18n';
import { type DecimalValue, decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import type { PaidAmounts } from '@client/contract/bills';
import { BizParamsStore } from '@/core/params/BizParamsStore';

/** The money that was paid on the bill of a row. A bill with later payments can't be voided. */
export const paidOnRow = (row: { id: string } & Partial<PaidAmounts>): number =>
  decimalMath.plus(
    row.cash,
    row.card,
    row.remit,
    row.weixinpay,
    row.alipay,
    row.mobilepay,
    row.distribretsum,
  );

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

/** Asks whether to void a bill. Names the money that was paid with it, unless the user may not see it. */
export function voidQuestion(paid: DecimalValue): string {
  const amount = Math.abs(numberOf(paid));
  const bizParams = container.resolve(BizParamsStore);
  if (!amount || !bizParams.isShowMoney()) return i18n.t('confirmVoidBill');
  return i18n.t('confirmVoidPaidBill', { amount: bizParams.moneyText(amount) });
}
