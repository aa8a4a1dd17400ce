/*
 * Shows the goods list and connects its store to navigation, events and the batch menu. The store
 * holds the search, the rows and the checks; the page decides when to load again: one style after
 * a simple change, the shown rows after a stock bill, everything after a new filter. A chosen
 * batch action switches the page to checking, which changes what a row press does, the header's
 * word and the bottom bar. State that a request depends on is set before the refresh that sends
 * it.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { EventTypes } from '@client/base/events/EventTypes';
import { useEvent } from '@client/base/events/useEvent';
import { useTranslation } from '@client/base/i18n/localization';
import { logFailure } from '@client/base/log/logFailure';
import { useLatestCallback } from '@client/base/util/useLatestCallback';
import type { Id } from '@client/contract/session';
import { showBottomModalMenus } from '@client/vek-component/bottom-menus/showBottomModalMenus';
import { HeaderWord } from '@client/vek-component/navigation/HeaderWord';
import type { ListHandle } from '@client/vek-component/refresh-list/RefreshListView';
import { reaction } from 'mobx';
import { observer } from 'mobx-react-lite';
import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import { showFilterDrawer } from '@/components/list-filter/showFilterDrawer';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import { FastAddButton } from '@/components/page-tableview/FastAddButton';
import { useSplitListSync } from '@/components/page-tableview/splitListSync';
import { usePageLoading } from '@/components/page-tableview/usePageLoading';
import { PaneSafeAreaView } from '@/components/split-view/PaneSafeAreaView';
import { withReportSplit } from '@/components/split-view/reportSplit';
import { useOpenRowDetail } from '@/components/split-view/useOpenRowDetail';
import { useSplitPane } from '@/components/split-view/useSplitPane';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { UploadHint } from '../upload-queue/UploadHint';
import { UploadQueueIcon } from '../upload-queue/UploadQueueIcon';
import { batchHandlers } from './batchHandlers';
import { GoodsGrid } from './GoodsGrid';
import { GoodsListBars } from './GoodsListBars';
import { GoodsListSelectBottomBar } from './GoodsListSelectBottomBar';
import { GoodsListStore } from './GoodsListStore';
import { ALL_CLASSES, showClassTreeSelect } from './showClassTreeSelect';

const GoodsList = observer(function GoodsList({ navigation, route }: ScreenProps<'GoodsList'>) {
  const { t } = useTranslation();
  const store = useLocalStore<GoodsListStore>();
  const { filterStore } = store;
  // Shared by the loading hook and the grid, so that both work on the same list.
  const list = useRef<ListHandle>(null);
  const loading = usePageLoading(store, list);
  const { selection } = useSplitPane();
  const openDetail = useOpenRowDetail();
  const styleIds = route.params?.styleIds ?? '';

  // styleIds is a plain field of the store, not an observable, so assigning it triggers nothing
  // and the refresh has to follow. The order matters too, as the request reads the field when it
  // is built.
  useEffect(() => {
    store.styleIds = styleIds;
    loading.refresh();
  }, [store, styleIds, loading]);

  // The store knows its actions only by key, and the functions need navigation and the refresh of
  // this page. Until they are registered here, running an action does nothing. They are registered
  // again when one of the dependencies changes.
  useEffect(() => {
    const handlers = batchHandlers(store, navigation, loading.refresh);
    for (const { key } of store.batchActionItems) store.setActionItemHanlerForKey(key, handlers[key]);
  }, [store, navigation, loading]);

  // The price types are joined to one text, such as "1,2", so a new array with the same types does
  // not rebuild the row. The reaction does not run for the initial value, and returning its
  // disposer ends it with the page.
  useEffect(
    () =>
      reaction(
        () => store.bizParamsStore.availableSensitivePriceType.map(({ sid }) => sid).join(),
        () => store.filterStore.refreshPriceZeroRow(),
      ),
    [store],
  );

  // Passed as a function, so the keys are read from the current rows when they are needed.
  useSplitListSync({ getKeys: () => store.rows.map(({ originData }) => originData.id) });

  useEvent(DeviceEventEmitter, EventTypes.GoodsDidChangedEvent, function doGoodsChgRefresh(change) {
    // A change with a pk and no fileid concerns one row, which is reloaded in place. With a
    // fileid, as in { pk: '10299', fileid: '1' }, or without a pk, the whole list is loaded again.
    if (change?.pk && !change.fileid) store.loadSingle(change.pk).catch(logFailure('GoodsList'));
    else loading.refresh();
  });

  // Stock figures may have changed in many rows, so the rows already shown are reloaded. A failure
  // is only logged, because no press of the user is waiting for the result.
  useBillChanges('stock', () => {
    store.reloadShown().catch(logFailure('GoodsList'));
  });

  // The selection is told before the refresh, while the rows of the old filter are still listed.
  function reloadForNewFilter() {
    selection.onFilterChanged();
    loading.refresh();
  }

  function showFilter() {
    showFilterDrawer({
      store: filterStore,
      navigation,
      disableCheckMultiShop: true,
      onConfirm() {
        // Lifts the restriction to the styles the page was opened with; otherwise the new filter
        // would search only among those. The effect above does not bring it back, as its route
        // param has not changed.
        store.styleIds = '';
        // The filter's class overrides the one above the list, which must not go on showing.
        if (filterStore.getFilterParam()['classid']) store.chooseClass(undefined);
        reloadForNewFilter();
      },
    });
  }

  async function onCategoryChooseStateChange() {
    // The classes have to be loaded before the spread below copies them into the dialog. If
    // loading fails, no dialog opens and the caller shows the error.
    await store.loadCategoryData();
    showClassTreeSelect({
      ...store.allCategoryData,
      completeHanlder([chosen]) {
        // Choosing the same class again neither resets the selection nor reloads.
        if (chosen.id === store.allCategoryData.selectItem?.id) return;
        store.chooseClass(chosen);
        // The filter's values are merged over the class above the list. With "100" left in the
        // filter, choosing "200" here would still ask for "100".
        if (chosen.id !== ALL_CLASSES) filterStore.changeFilterParam('classid', '', '');
        reloadForNewFilter();
      },
    });
  }

  // Used for a pressed row and for a style found by picture. The callback lets the detail take its
  // style off the list, so the selection and the store both have to be told.
  const detailParams = (id: Id) => ({
    id: String(id),
    enableStateChangeHandler(changedId: Id) {
      selection.onRemoved(String(changedId));
      store.removeModelForID(changedId);
    },
  });

  function handleClickSearchGoodsByPic() {
    navigation.navigate('SearchGoodsByPic', {
      allowMultiSelect: false,
      scenario: 'goodsAdmin',
      // The result may hold no style, in which case nothing opens.
      onGoodsSelect: ({ goods: [style] }) =>
        style && navigation.navigate('GoodsDetails', detailParams(style.id)),
    });
  }

  // Decided at the moment of the press: while an action is chosen the row is checked or unchecked,
  // otherwise its detail opens.
  const onItemClick = useLatestCallback((id: string) => {
    if (store.checkedActionItem) store.checkedModelForID(id);
    else openDetail('GoodsDetails', detailParams(id), id);
  });

  // The menu reports only an index, so the titles and the lookup have to use the same array in the
  // same order.
  function chooseAction() {
    const actions = store.batchActionItems;
    showBottomModalMenus(
      { topTitle: t('batchActions'), options: actions.map(({ title }) => title) },
      (index) => store.chooseAction(actions[index]),
    );
  }

  // The same object goes into the bar's items and is compared by identity there: a press on it
  // runs the action, a press on the other button opens the menu to change it. The checks survive
  // such a change, and "Done" clears them.
  const action = store.checkedActionItem;
  return (
    <View style={styles.page}>
      <NavigationHeader
        titleItem={t('_syncTable.styles')}
        rightItem={
          <View style={styles.actions}>
            <UploadQueueIcon />
            <HeaderWord
              text={t(action ? 'done' : 'batchActions')}
              onPress={action ? () => store.chooseAction(undefined) : chooseAction}
            />
          </View>
        }
      />
      <PaneSafeAreaView edges={['left', 'right', 'bottom']} style={styles.page}>
        <GoodsListBars
          store={store}
          loading={loading}
          onFilterClick={showFilter}
          onClassClick={() => onCategoryChooseStateChange().catch(alertHelper.alert)}
          onPictureClick={handleClickSearchGoodsByPic}
        />
        <View style={styles.page}>
          <GoodsGrid
            store={store}
            loading={loading}
            listRef={list}
            onItemClick={onItemClick}
            onFilterClick={showFilter}
          />
          {!action && store.mayAdd && <FastAddButton onPress={() => navigation.navigate('GoodsForm')} />}
        </View>
        {action && (
          <GoodsListSelectBottomBar
            isCheckAll={store.isAllChecked}
            checkedNum={store.checkedRows.length}
            items={[action, { key: 'more', title: t('more') }]}
            onTitleClick={() => store.checkAll(!store.isAllChecked)}
            onItemClick={(item) => (item === action ? store.runAction(action.key) : chooseAction())}
          />
        )}
        <UploadHint />
      </PaneSafeAreaView>
    </View>
  );
});

/**
 * The component gets its store from useLocalStore, so it has to be rendered through
 * withLocalStore.
 */
export const GoodsListScreen = withReportSplit(withLocalStore(GoodsList, GoodsListStore));

const styles = StyleSheet.create({
  page: { flex: 1 },
  actions: { flexDirection: 'row', alignItems: 'center' },
});
