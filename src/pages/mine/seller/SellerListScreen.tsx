/*
 * Shows the staff list and connects its gestures to the store and the other staff pages. Pressing
 * a row opens that person's detail, the add button starts a new one, and the row's action enables
 * or disables the person while a loading indicator is shown. The list is loaded again from the
 * start when the staff pages call back or when the hook for unclear changes fires.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { useUnclearChanges } from '@client/base/events/useUnclearChanges';
import { useTranslation } from '@client/base/i18n/localization';
import type { StaffRecord } from '@client/contract/staff';
import { PageTableScreen } from '@/components/page-tableview/PageTableScreen';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import { withListSplit } from '../organization/withListSplit';
import { SellerListViewStore } from './SellerListViewStore';
import { useStaffPages } from './useStaffPages';

function SellerList() {
  const { t } = useTranslation();
  const store = useLocalStore<SellerListViewStore>();
  const load = useListLoad(store);
  const staffPages = useStaffPages(() => load(true));
  useUnclearChanges(() => store.load(true));
  return (
    <PageTableScreen<StaffRecord>
      title={t('_org.staff')}
      store={store}
      onItemClick={({ originData: staff }) => staffPages.openDetail(String(staff.id), staff.show_depid)}
      onMoreActionItemClick={(_, row) =>
        runWithLoading(() => store.disableSeller(row), { success: t('success').trim() })
      }
      onAddBtnClick={() => staffPages.add()}
    />
  );
}

/**
 * withLocalStore is the inner wrapper, so SellerList finds its store through useLocalStore.
 */
export const SellerListScreen = withListSplit(withLocalStore(SellerList, SellerListViewStore));
