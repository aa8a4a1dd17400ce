import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { useTranslation } from '@client/base/i18n/localization';
import { numberOf } from '@client/base/math/numberOf';
import { isRefusal } from '@client/base/request/KWError';
import { BILL_DISABLED } from '@client/contract/bills';
import type { CollectedAmounts } from '@client/contract/collections';
import { kindOfServerType } from '@/billing/kinds/allKinds';
import { saleKind } from '@/billing/kinds/sale';
import { paymentsOnCollection } from '@/billing/money/receivedOn';
import { moneyGoingBack } from '@/components/void-question/voidQuestion';
import { useNavigation } from '@/core/navigation/useNavigation';
import type { CollectedBillData } from './collectionRecordParams';
import type { RecordListStore } from './RecordListStore';

interface Disabling {
  pk: string;
  /** What the customer owes again; negative for a refund. */
  amount: number | string | undefined;
  /** The question, short of the amount. */
  question: string;
  /** The collection. */
  payments: CollectedAmounts;
  billData?: CollectedBillData;
  onDisabled?(): void;
}

/** Asks before a collection is disabled. Afterwards the page closes, and the bill's pages load again. */
export function useDisableCollection(store: Pick<RecordListStore<object>, 'disable' | 'money'>) {
  const { t } = useTranslation();
  const navigation = useNavigation();

  async function disable({ pk, billData, onDisabled }: Disabling) {
    const outcome = await runWithLoading(() => store.disable(pk), { success: t('operateSuccess') });
    // A colleague may have disabled it, which these pages do not know yet.
    const isDisabled = outcome.ok || (isRefusal(outcome.error) && outcome.error.msgId === BILL_DISABLED);
    if (!isDisabled) return;
    const { pk: billId, type } = billData ?? {};
    const change = billId ? { pk: billId } : undefined;
    saleKind.event.emit(change);
    const { event } = kindOfServerType(type) ?? saleKind;
    if (event !== saleKind.event) event?.emit(change);
    navigation.goBack();
    onDisabled?.();
  }

  return (disabling: Disabling) => {
    const amount = numberOf(disabling.amount);
    const word = t(amount > 0 ? 'debt' : 'balance');
    const text = `${disabling.question}${store.money(Math.abs(amount))}${t('ofSuffix')}${word.toLowerCase()}`;
    const money = moneyGoingBack(paymentsOnCollection(disabling.payments), 'sale');
    // Without an amount, the collection has only offset bills.
    const question = [amount ? text : t('confirmVoidPayment'), money].filter(Boolean).join('\n');
    alertHelper.alertConfirm(question, () => void disable(disabling));
  };
}
