/*
 * Loads the department tree through a store and hands what the user picks to the opener's
 * `callback`. The load starts when the page mounts; the store's `status` then selects the
 * placeholder and its `categoryList` fills the tree. A tap on one entry and the confirmation of
 * several end in the same function, which refuses an empty choice, passes the entries on and
 * closes the page.
 */
import { useModuleStore, withModuleStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { useTranslation } from '@client/base/i18n/localization';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { LoadingRows } from '@client/vek-component/refresh-list/LoadingRows';
import { observer } from 'mobx-react-lite';
import { useCallback, useEffect } from 'react';
import type { TreeEntry } from '@/components/tree-check-list/treeItems';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { DepartmentStore } from './DepartmentStore';
import { TreePage } from './TreePage';

const DepartmentPage = observer(function DepartmentPage({
  navigation,
  route,
}: ScreenProps<'DepartmentMultiCheck'>) {
  const { selectedItems, callback, enableMultiSelect } = route.params;
  const { t } = useTranslation();
  const store = useModuleStore<DepartmentStore>();
  // The store rethrows a failed load, so the error is caught and shown here. The retry button uses
  // the same function, and `useCallback` keeps the effect below from loading again on every
  // render.
  const load = useCallback(
    () => store.getDepartmentTree().catch((error) => alertHelper.alert(error)),
    [store],
  );
  useEffect(() => {
    load();
  }, [load]);

  function goBack() {
    if (navigation.canGoBack()) navigation.goBack();
  }

  function choose(entries: TreeEntry[]) {
    if (!entries.length) {
      alertHelper.alert(t('selectedHintPrefixSomeOne', { name: t('department') }));
      return;
    }
    // The opener is called before the page closes, so an exception thrown by `callback` leaves the
    // page open.
    callback(entries);
    goBack();
  }

  const placeholders = {
    loading: <LoadingRows />,
    loaded: undefined,
    failed: <EmptyView emptyViewType="FAILED" actionTitle={t('retry')} onActionHandler={load} />,
  };

  return (
    <TreePage
      title={t('selectDepartment')}
      data={store.categoryList}
      enableSearchBar
      enableMultiSelect={enableMultiSelect}
      defaultSelectItems={selectedItems}
      selectItem={selectedItems?.[0]}
      placeholder={placeholders[store.status]}
      tapItemHandler={({ value, code }) => choose([{ value, code }])}
      onConfirm={(result) => choose(result.selectedItems)}
      onCancel={goBack}
    />
  );
});

export const DepartmentMultiCheckScreen = withModuleStore(DepartmentPage, DepartmentStore);
