/*
 * Draws shops as section headers with their staff as rows, for both the organisation page and the
 * staff search. The caller picks the sections and draws the header, while the store supplies the
 * loading state and carries out changes of staff. A staff member saved on a page opened from here
 * goes through staffChangeHandler back to the store, which reloads just the shops concerned.
 * Enabling or disabling goes through a check of rights first.
 */
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { useTranslation } from '@client/base/i18n/localization';
import { permissionMap } from '@client/contract/permissions';
import type { ShopStaff } from '@client/contract/shops';
import { DividerLineH } from '@client/vek-component/layout/dividers';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { LoadingRows } from '@client/vek-component/refresh-list/LoadingRows';
import { RefreshListView } from '@client/vek-component/refresh-list/RefreshListView';
import { RefreshState } from '@client/vek-component/refresh-list/RefreshState';
import { observer } from 'mobx-react-lite';
import { type ReactNode, useState } from 'react';
import { View } from 'react-native';
import { useTheme } from '@/theme/useTheme';
import { useStaffPages } from '../seller/useStaffPages';
import { checkRight } from './checkRight';
import type { Operation } from './enabling';
import type { OrganizationStore, OrgSection } from './OrganizationStore';
import { OrgStaffItem } from './OrgStaffItem';

/**
 * The sections are passed apart from the store because the callers show different ones: `sections`
 * with collapsed shops, or `foundSections` with matches.
 */
interface OrgListProps {
  store: OrganizationStore;
  sections: readonly OrgSection[];
  renderListHeader(section: OrgSection): ReactNode;
  /**
   * The pull indicator waits for this promise, so it should resolve when the data has arrived and
   * not when the request is sent.
   */
  onRefresh(): Promise<unknown>;
}

/**
 * The gap between two shops is two such bars in different colours, 20 high in total.
 */
const BAR_HEIGHT = 10;

/** Returns the callback for a staff member who was saved on another page. */
export const staffChangeHandler = (store: OrganizationStore) => (staff: { id: string; depid: string }) =>
  void store.followStaffChange(staff).catch((error) => alertHelper.alert(error));

/** Staff rows under a header for each shop. */
export const OrgList = observer(function OrgList({
  store,
  sections,
  renderListHeader,
  onRefresh,
}: OrgListProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const staffPages = useStaffPages(staffChangeHandler(store));
  // Kept apart from the store's state, which is also 'loading' for reloads that the user didn't
  // pull for. Those show no pull indicator.
  const [isPulled, setPulled] = useState(false);

  async function pull() {
    setPulled(true);
    await onRefresh();
    setPulled(false);
  }

  // The right is checked before the request. checkRight itself tells the user about a refusal, so
  // returning is enough.
  function onOperateStaffClick(staff: ShopStaff, operation: Operation) {
    if (!checkRight(permissionMap.basicMessage.staff.edit)) return;
    // The store puts the new state into the row, so no reload follows.
    runWithLoading(() => store.operateStaff(staff, operation), { success: t('success').trim() });
  }

  // Has one entry for each value of the store's state. The list uses it only when there are no
  // sections, so after a failed reload the earlier shops stay in view.
  const empty = {
    loading: <LoadingRows />,
    loaded: <EmptyView emptyViewType={store.searchText ? 'SEARCH' : 'NODATA'} />,
    failed: <EmptyView emptyViewType="FAILED" actionTitle={t('retry')} onActionHandler={onRefresh} />,
  };

  // The gap belongs to the header and is left out at index 0. Sections must therefore be numbered
  // in the order shown, after any filtering. A collapsed shop has no rows but keeps its header.
  return (
    <RefreshListView<ShopStaff, OrgSection>
      mode="SectionList"
      sections={sections}
      keyExtractor={({ id }) => String(id)}
      keyboardShouldPersistTaps="handled"
      refreshState={isPulled ? RefreshState.HeaderRefreshing : RefreshState.Idle}
      onHeaderRefresh={pull}
      ListEmptyComponent={empty[store.state]}
      renderSectionHeader={({ section }) => (
        <View>
          {section.index > 0 && (
            <View>
              <View style={{ height: BAR_HEIGHT, backgroundColor: colors.primaryBackgroundColor }} />
              <View style={{ height: BAR_HEIGHT, backgroundColor: colors.primaryGroupBackgroundColor }} />
            </View>
          )}
          {renderListHeader(section)}
        </View>
      )}
      renderItem={({ item: staff }) => (
        <View>
          <DividerLineH />
          <OrgStaffItem
            data={staff}
            onClick={() => staffPages.openDetail(String(staff.id), staff.depName)}
            onEditClick={() => staffPages.edit(String(staff.id))}
            onOperateClick={(operation) => onOperateStaffClick(staff, operation)}
          />
        </View>
      )}
    />
  );
});
