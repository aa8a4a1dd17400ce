/*
 * Connects the store for sent goods to the form: it opens the bill, asks about differences before
 * saving, and returns the settings that the frame shows. The store holds the counts, while this
 * code adds the dialogs, the navigation and the answer to a scan.
 */
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import type { Id } from '@client/contract/session';
import { useCounting } from '@/billing/counting/useCounting';
import type { BillFormConfig } from '@/billing/screen/BillFormConfig';
import { useBillOpening } from '@/billing/screen/useBillOpening';
import { useSaveRoad } from '@/billing/screen/useSaveRoad';
import { useNavigation } from '@/core/navigation/useNavigation';
import { refuseScan } from '../picking-goods/refuseScan';
import type { DeliverBillVerifyStore } from './DeliverBillVerifyStore';
import { nameDifferences } from './nameDifferences';

/** A check is saved once, so the user is told what differs. */
async function confirmDifferences(store: DeliverBillVerifyStore): Promise<boolean> {
  const differences = nameDifferences(store);
  // When every count fits there is nothing to warn about, so the bill is saved without a question.
  if (!differences.length) return true;
  return askToConfirm([...differences, i18n.t('checkGoods.saveQuestion')].join('\n'));
}

/** Everything that the page does on which sent goods are counted again. */
export function useDeliverBillVerify(
  store: DeliverBillVerifyStore,
  { id, refresh }: { id: Id; refresh?(): void },
): BillFormConfig {
  const { t } = i18n;
  const navigation = useNavigation();
  useBillOpening(store, { id: String(id) });
  const road = useSaveRoad(store, {
    checks: [confirmDifferences],
    skipsSettlement: true,
    // The list behind is refreshed before the page closes, if the caller passed a refresh.
    openSuccess() {
      toast.success(t('recordSaved'), 2);
      refresh?.();
      navigation.goBack();
    },
  });
  const config = useCounting(store, store.counter, {
    confirmTitle: t('confirmGoodsCheck'),
    confirm: road.confirm,
    typingDisabled: store.bizParamStore.wmsOnlyScanInput(),
    isReadOnly: store.isReadOnly,
  });
  // The spread comes first, so the refusing handler replaces the one from useCounting, and a scan
  // on a verified bill gets an explanation.
  return store.isVerified ? { ...config, onScannerCode: () => refuseScan(t('alreadyChecked')) } : config;
}
