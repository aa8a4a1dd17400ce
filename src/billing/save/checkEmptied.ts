import { alertHelper } from '@client/base/dialogs/alertHelper';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { i18n } from '@client/base/i18n/i18n';
import { isIdSet } from '@client/base/util/isIdSet';
import { sameId } from '@client/base/util/sameId';
import { voidQuestion } from '@/components/void-question/voidQuestion';
import type { Navigation } from '@/core/navigation/Navigation';
import type { LoadedBill } from '../billRecord';
import type { CoreBillFormStore } from '../CoreBillFormStore';
import type { BillKind } from '../kinds/defineKind';
import { mayUseAction } from '../kinds/mayUseAction';
import type { BillPayment } from '../money/BillPayment';
import { paymentsOn, receivedOn } from '../money/receivedOn';
import { askEither } from './checkPayment';
import { voidBill } from './voidBill';
import { voidRefusal } from './voidRefusal';

interface Choices {
  mayVoid: boolean;
  /** The bill may keep its payment, as money on the partner's balance, or pay it back in another way. */
  mayKeepPayment: boolean;
  /** The title of the button for that. */
  keep: string;
}

async function askWhatToDo(question: string, { mayVoid, mayKeepPayment, keep }: Choices) {
  const { t } = i18n;
  if (mayVoid) {
    const isVoided = mayKeepPayment
      ? await askEither(question, { yes: t('void'), no: keep })
      : (await askToConfirm(question, { confirmTitle: t('void') })) || undefined;
    if (isVoided === undefined) return undefined;
    return isVoided ? 'void' : 'keep';
  }
  if (mayKeepPayment) return (await askToConfirm(question, { confirmTitle: keep })) ? 'keep' : undefined;
  alertHelper.alert(question);
  return undefined;
}

/** Money was entered that would not go back the way it came if the bill was voided. */
function isRepaidOtherwise({ amountsNow, received, note }: BillPayment): boolean {
  if (note.isUntouched || !amountsNow.size) return false;
  const isSame = ([key, amount]: [string, number]) => {
    const now = amountsNow.get(key) ?? 0;
    // A refund may be typed without its sign.
    return (amount > 0 ? Math.abs(now) : now) === Math.abs(amount);
  };
  return amountsNow.size !== received.size || ![...received].every(isSame);
}

/** Somebody has added lines since the bill was loaded. */
const hasNewLines = (bill: LoadedBill, { version, details: loaded = [] }: Partial<LoadedBill>): boolean =>
  !sameId(bill.version, version) &&
  (bill.details ?? []).some((line) => !loaded.some(({ pk }) => sameId(pk, line.pk)));

/**
 * Offers to void a saved bill from which all lines were removed, and leaves its form. Resolves with whether the save may go
 * on: "kept" if the user has answered that the bill stays. `kind` is that of the saved bill. `isSettledNext`: the pay fields
 * are on the page that follows.
 */
export async function checkEmptied(
  store: CoreBillFormStore,
  kind: BillKind | undefined,
  navigation: Navigation,
  isSettledNext = false,
): Promise<boolean | 'kept'> {
  if (!store.isEmptied || !kind?.detail?.disable || isRepaidOtherwise(store.payment)) return true;
  const { t } = i18n;
  const { id } = store;
  const { detail } = kind;
  // A colleague may have taken money since the form was opened.
  const { ok, value } = await runWithLoading(async () => {
    const bill = await detail.load({ jsonparam: { pk: id }, doc_sign: 1 });
    const mayVoid = mayUseAction(detail, 'discard');
    return { bill, refusal: mayVoid ? await voidRefusal(bill) : t('noPermissionToVoid') };
  });
  if (!ok) return false;
  const { bill, refusal } = value;
  // The save names what a colleague has changed. After "Save mine" the bill may have goods.
  if (hasNewLines(bill, store.getModel())) return true;
  const received = receivedOn(bill);
  const question = refusal ?? voidQuestion(store.showsMoney ? paymentsOn(bill) : [], kind.side);
  const answer = await askWhatToDo(`${t('noGoodsLeft')}\n${question}`, {
    mayVoid: !refusal,
    mayKeepPayment: received !== 0 && (isSettledNext || isIdSet(store.customerItemValue)),
    keep: t(isSettledNext ? 'settleOtherwise' : 'leaveOnBalance'),
  });
  if (answer === 'keep' && !isSettledNext) store.clearPayWaysMoney();
  if (answer !== 'void') return answer === 'keep' && 'kept';
  if (!(await runWithLoading(() => voidBill(kind, id), { success: t('voided') })).ok) return false;
  // In the right pane the form can be the first page.
  if (navigation.canGoBack()) navigation.goBack();
  else navigation.replace('NewBillDetail', { id, billType: kind.type });
  return false;
}
