/*
 * Shows the collections as a table in which a click opens the record's detail and the swipe action
 * voids it. The component works on the store that `withLocalStore` provides, and the filter
 * parameters of the bill centre are fed into that same store. Voiding runs in a fixed order:
 * question, request, then the sale event that tells the lists to read again.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { useTranslation } from '@client/base/i18n/localization';
import type { CollectionListRow } from '@client/contract/collections';
import { saleKind } from '@/billing/kinds/sale';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import { paymentsOnCollection } from '@/billing/money/receivedOn';
import { PageTableExtView } from '@/components/page-tableview/PageTableExtView';
import { useOpenRowDetail } from '@/components/split-view/useOpenRowDetail';
import { voidQuestion } from '@/components/void-question/voidQuestion';
import type { BillCenterTabProps } from '../BillCenterTab';
import { useFilterParams } from '../useFilterParams';
import { BillCenterCollectListStore } from './BillCenterCollectListStore';

function CollectList({ filterParams }: BillCenterTabProps) {
  const { t } = useTranslation();
  const store = useLocalStore<BillCenterCollectListStore>();
  const openDetail = useOpenRowDetail();
  // A failed reload ends in an alert here instead of reaching whoever triggered it.
  const reload = () => store.reloadShown().catch(alertHelper.alert);

  useFilterParams(store, filterParams);
  useBillChanges('customers', reload);

  async function disable(collection: CollectionListRow) {
    // The payments named in the question come from the row itself. Declining ends here, before any
    // request is sent.
    if (!(await askToConfirm(voidQuestion(paymentsOnCollection(collection), 'sale')))) return;
    // `ok` guards the event below: after a failed request nothing has changed, so no list has a
    // reason to reload.
    const { ok } = await runWithLoading(() => store.disableCollectBill(collection.id), {
      success: t('voided'),
    });
    // The bills that it settled are open again. This list hears the event, too.
    if (ok) saleKind.event.emit();
  }

  return (
    <PageTableExtView
      store={store}
      onItemClick={({ originData: { id } }) => openDetail('CollectionRecordDetail', { id }, id)}
      onSwipeItemClick={({ originData }) => void disable(originData)}
    />
  );
}

export const BillCenterCollectListView = withLocalStore(CollectList, BillCenterCollectListStore);
