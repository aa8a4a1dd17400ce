import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { useEvent } from '@client/base/events/useEvent';
import { useTranslation } from '@client/base/i18n/localization';
import type { CountHandlingRow } from '@client/contract/inventory';
import { PageTableScreen } from '@/components/page-tableview/PageTableScreen';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import type { CellAction, TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { announceHandling } from './announceHandling';
import { InventoryHandleListStore } from './InventoryHandleListStore';

function InventoryHandleList() {
  const { t } = useTranslation();
  const store = useLocalStore<InventoryHandleListStore>();
  const load = useListLoad(store);
  const reload = () => void load(true);
  useEvent(EventBus, EventTypes.InventoryHandleListDataDidChangeEvent, reload);
  useEvent(EventBus, EventTypes.ChangeWithoutAnswer, reload);

  async function remove({ originData: { id } }: TableListCellItem<CountHandlingRow>, { key }: CellAction) {
    if (key !== 'delete' || !(await askToConfirm(t('_stock.removeQuestion')))) return;
    const { ok } = await runWithLoading(() => store.deleteInventory(id), { success: t('operateSuccess') });
    if (ok) announceHandling();
  }

  return <PageTableScreen title={t('_table.inventoryRecord')} store={store} onSwipeItemClick={remove} />;
}

export const InventoryHandleListScreen = withLocalStore(InventoryHandleList, InventoryHandleListStore);
