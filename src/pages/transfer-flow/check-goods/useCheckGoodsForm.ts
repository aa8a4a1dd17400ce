import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { toast } from '@client/base/dialogs/toast';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { i18n } from '@client/base/i18n/i18n';
import { useEffect } from 'react';
import { checkCounted } from '@/billing/counting/checkCounted';
import { useCounting } from '@/billing/counting/useCounting';
import { checkQuantities } from '@/billing/save/saveChecks';
import type { BillFormConfig } from '@/billing/screen/BillFormConfig';
import { useBillOpening } from '@/billing/screen/useBillOpening';
import { useSaveRoad } from '@/billing/screen/useSaveRoad';
import { useNavigation } from '@/core/navigation/useNavigation';
import type { CheckGoodsFormStore } from './CheckGoodsFormStore';
import type { CheckGoodsParams } from './CheckGoodsParams';

/** A delivery is always asked about, a transfer only if a count differs from the bill. */
function confirmCounts({ type, counter, skus }: CheckGoodsFormStore): boolean | Promise<boolean> {
  if (type === 'delivery') return askToConfirm(i18n.t('confirmQuantitiesCorrect'));
  return (
    counter.isAllChecked(skus) ||
    askToConfirm(i18n.t(type === 'transferIn' ? 'receiveDespiteDifferences' : 'saveDespiteDifferences'))
  );
}

/** Everything that the page does on which the goods of a bill are counted. */
export function useCheckGoodsForm(
  store: CheckGoodsFormStore,
  { id, type }: CheckGoodsParams,
): BillFormConfig {
  const { t } = i18n;
  const navigation = useNavigation();
  // Declared before the opening, whose effect loads the bill of this type.
  useEffect(() => store.setType(type), [store, type]);
  useBillOpening(store, { id });
  const road = useSaveRoad(store, {
    checks: [checkQuantities, (form) => form.hasStoredCounts || checkCounted(form.counter), confirmCounts],
    skipsSettlement: true,
    openSuccess({ pk = '' }) {
      toast.success(t('recordSaved'), 2);
      navigation.goBack();
      DeviceEventEmitter.emit('CheckGoodsSuccess', { pk });
    },
  });
  return useCounting(store, store.counter, {
    confirmTitle: t(type === 'transferIn' ? 'confirmReceipt' : 'confirmGoodsCheck'),
    confirm: road.confirm,
    typingDisabled: store.bizParamStore.wmsOnlyScanInput(),
  });
}
