/*
 * Shows the stored batches as a paged list and hands the id of the pressed one to whoever opened
 * the screen. The list draws its rows from a local store, which also carries out the voiding of a
 * row. Loading a batch is left to the opener's onLoad callback, and no navigation happens here.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { BillState } from '@client/contract/bills';
import type { BatchTempRow } from '@client/contract/purchaseBills';
import { PageTableScreen } from '@/components/page-tableview/PageTableScreen';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { BatchTempListStore } from './BatchTempListStore';

/** A form shows it as a page, or beside itself on a pad. */
function PurchaseBatchTempList({ route }: ScreenProps<'PurchaseBatchTempList'>) {
  // Only a type is given here; the class behind it is the one passed to withLocalStore below.
  const store = useLocalStore<BatchTempListStore>();
  const { t } = useTranslation();

  async function disable({ originData: { id } }: TableListCellItem<BatchTempRow>) {
    // Without a confirmation nothing is sent, and the row stays as it is.
    if (!(await askToConfirm(t('confirmVoidBill')))) return;
    await runWithLoading(() => store.disable(id), { success: t('operateSuccess') });
  }

  return (
    <PageTableScreen
      store={store}
      onItemClick={({ originData: { id, invalidflag } }) => {
        // A disabled row gets only a message, so onLoad is not called with its id.
        if (invalidflag === BillState.disabled) toast.show(t('batch_temp_legacy_unsupported'));
        else route.params.onLoad(id);
      }}
      onSwipeItemClick={disable}
    />
  );
}

export const PurchaseBatchTempListScreen = withLocalStore(PurchaseBatchTempList, BatchTempListStore);
