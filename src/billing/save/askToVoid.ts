import { container } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import type { Id } from '@client/contract/session';
import { voidQuestion } from '@/components/void-question/voidQuestion';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import type { BillKind } from '../kinds/defineKind';
import { paymentsOn } from '../money/receivedOn';
import type { SavedBill } from '../SavedBill';
import { emitChange } from './voidBill';
import { voidRefusal } from './voidRefusal';

/**
 * Asks whether to void a bill, or says why that is not possible. Loads the bill first: a colleague may have taken money, and
 * the rows of lists don't tell whether later bills depend on theirs. A page that shows the bill passes its own `load`.
 */
export async function askToVoid(
  kind: BillKind,
  pk: Id,
  load = async (): Promise<SavedBill | undefined> => kind.detail?.load({ jsonparam: { pk }, doc_sign: 1 }),
): Promise<boolean> {
  const { ok, value } = await runWithLoading(async () => {
    const bill = (await load()) ?? {};
    return { bill, refusal: await voidRefusal(bill) };
  });
  if (!ok) return false;
  if (value.refusal) {
    // A list that offered it may be outdated.
    emitChange(kind, pk);
    alertHelper.alert(value.refusal);
    return false;
  }
  const showsMoney = kind.moneyRight?.(container.resolve(BizParamsStore)) ?? true;
  return askToConfirm(voidQuestion(showsMoney ? paymentsOn(value.bill) : [], kind.side));
}
