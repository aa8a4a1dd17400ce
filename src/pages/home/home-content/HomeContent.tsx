/*
 * Draws the home page as one scrolling list: the header holds the figures, functions and cards,
 * and the rows are the best sellers. The state sits in a HomeStore that Content takes from its
 * local container and hands to the sections as a prop. Content is an observer, so a change in the
 * observable values it reads draws it again. useHomeLoading supplies the handlers for pulling
 * down, reaching the end and reloading the goods, while useHomePicking supplies those for the
 * cells and the way to the bill. Scrolling is reported to motion, which FloatingLayer receives
 * too.
 */
import { useGlobalData, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { permissionMap } from '@client/contract/permissions';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { LoadingRows } from '@client/vek-component/refresh-list/LoadingRows';
import { type ListHandle, RefreshListView } from '@client/vek-component/refresh-list/RefreshListView';
import { observer } from 'mobx-react-lite';
import { useCallback, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { getNumberOfCols } from '@/components/goods-item-cell/getNumberOfCols';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { isVisible } from '../home-custom/homeLayout';
import { FigureUpdates } from './FigureUpdates';
import { FloatingButton, floatingHeight } from './FloatingButton';
import { FloatingLayer } from './FloatingLayer';
import { HeaderCards } from './HeaderCards';
import { HomeBillFuncCardGroup } from './HomeBillFuncCardGroup';
import { HomeFigures } from './HomeFigures';
import { HomeFunctions } from './HomeFunctions';
import { HomeStore, type HotGoods } from './HomeStore';
import { HotGoodsCell } from './HotGoodsCell';
import { HotGoodsTitle } from './HotGoodsTitle';
import type { ScrollMotion } from './ScrollMotion';
import { useHomeLoading } from './useHomeLoading';
import { useHomePicking } from './useHomePicking';
import { useHomeTimers } from './useHomeTimers';

/**
 * This padding applies to both sides of the list, so the width for the cells is the window's less
 * twice this value: 400 leaves 390. The header takes the padding back with a negative margin and
 * reaches the full width.
 */
const EDGE = 5;
const SCROLL_TOP_OFFSET = 210;
/**
 * One shared array gives the list the same data reference on each render while the goods are
 * hidden; a literal in the JSX would look like new data every time.
 */
const NO_ROWS: HotGoods[] = [];

interface HomeContentProps {
  /** The lowest place that is free for a floating button. */
  firstFreeLevel: number;
  /** Receives the list's scrolling, during which the floating buttons are hidden. */
  motion: ScrollMotion;
}

/** The home's sections above the grid of best sellers, in one list. */
const Content = observer(function Content({ firstFreeLevel, motion }: HomeContentProps) {
  const store = useLocalStore<HomeStore>();
  const permissionSvc = useGlobalData(PermissionSvc);
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { remStyle } = useTheme();
  const list = useRef<ListHandle>(null);
  const width = useWindowDimensions().width - 2 * EDGE;
  // The list uses this number as its key, so a change of columns, for instance after a rotation,
  // mounts a new list that starts at the top again.
  const columns = getNumberOfCols(width);
  // This hook has to come first, because useHomePicking takes the reloadGoods that it returns.
  const { isSyncing, refresh, loadMore, reloadGoods } = useHomeLoading(store);
  const { open, add, goToBill } = useHomePicking(store, reloadGoods);
  useHomeTimers(store.userStore);

  const { billCards, goodsList } = store.homeFuncSortStore.customData;
  // Both the user's layout and the permission must allow the goods. If either does not, the list
  // gets no rows, no title and no empty view, while the other sections stay.
  const showsGoods = isVisible(goodsList) && permissionSvc.hasPermission(permissionMap.home.hotGoods.id);
  const hasPicks = store.checkedSkus.length > 0;
  // The scroll button moves up one place while the bill button is shown. With firstFreeLevel 1 and
  // some picks, the bill button is at 1, the scroll button at 2, and the list's bottom padding is
  // floatingHeight(3), one level above the highest button.
  const scrollTopLevel = firstFreeLevel + (hasPicks ? 1 : 0);
  // The function keeps its identity until one of its dependencies changes, so a render caused by
  // something else, such as the scroll button, does not hand the list a new row renderer.
  const renderItem = useCallback(
    ({ item }: { item: HotGoods }) => (
      <HotGoodsCell store={store} row={item} width={width} onOpen={open} onAdd={add} />
    ),
    [store, width, open, add],
  );

  // Loading rows win over the empty view, so that "no data" is not claimed before an answer is
  // there.
  const emptyGoods =
    isSyncing || store.isLoadingGoods ? (
      <LoadingRows />
    ) : (
      <EmptyView emptyViewType={store.searchText ? 'SEARCH' : 'NODATA'} style={styles.empty} />
    );

  return (
    <View style={styles.page}>
      <FigureUpdates store={store} />
      <RefreshListView
        key={columns}
        listRef={list}
        testID="home-list"
        numColumns={columns}
        data={showsGoods ? store.items : NO_ROWS}
        renderItem={renderItem}
        keyExtractor={({ id }, index) => String(id ?? index)}
        refreshState={store.refreshState}
        onHeaderRefresh={refresh}
        onFooterRefresh={loadMore}
        onEndReachedThreshold={0.1}
        onScroll={({ nativeEvent: { contentOffset } }) => {
          motion.note();
          // The two limits differ on purpose: the button appears from the scaled offset of 210 and
          // goes away at the very top. Between them the last state holds, so it does not flicker
          // around one limit. A negative offset, as in an iOS bounce, counts as the top.
          if (contentOffset.y >= remStyle(SCROLL_TOP_OFFSET)) store.setShowScrollTop(true);
          else if (contentOffset.y <= 0) store.setShowScrollTop(false);
        }}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={{ paddingHorizontal: EDGE, paddingBottom: floatingHeight(scrollTopLevel + 1) }}
        ListHeaderComponent={
          <View style={styles.header}>
            <HomeFigures store={store} />
            <HomeFunctions store={store} />
            {isVisible(billCards) && <HomeBillFuncCardGroup store={store} />}
            {/* The birthday arrives late, and must not move the cards above. */}
            <HeaderCards store={store} />
            {showsGoods && <HotGoodsTitle store={store} onReload={reloadGoods} />}
          </View>
        }
        ListEmptyComponent={showsGoods ? emptyGoods : null}
      />
      <FloatingLayer motion={motion}>
        {hasPicks && (
          <FloatingButton
            label={t('_billing._billingButton.gotoBilling')}
            icon="bill"
            badge={store.selectedCount}
            level={firstFreeLevel}
            testID="home_go_sale_btn"
            onPress={goToBill}
          />
        )}
        {store.isShowScrollTop && (
          <FloatingButton
            label={t('_home.toTop')}
            icon="scrollToTop"
            level={scrollTopLevel}
            testID="home_scroll_top_btn"
            onPress={() => list.current?.scrollToOffset({ offset: 0, animated: true })}
          />
        )}
      </FloatingLayer>
    </View>
  );
});

/**
 * Content calls useLocalStore, so it has to be rendered inside this wrapper, which names HomeStore
 * as the store to provide.
 */
export const HomeContent = withLocalStore(Content, HomeStore);

const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.primaryGroupBackgroundColor },
    header: { marginHorizontal: -EDGE },
    empty: { minHeight: 400 },
  });
