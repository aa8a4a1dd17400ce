/*
 * Lays out the filter panel: a header with the search field, the categories on the left, and the
 * controls above the goods list on the right. The store passed in holds the state; presses and
 * typed text change it, and its rows and refresh state flow back into the list through the
 * observer wrapper. Search, category and retry load the first page, the list's footer the next
 * one. The view neither sets the store up nor starts a first load, so its owner has to do both.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { useInsets } from '@client/base/window/useInsets';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import type { GoodsRow } from '@client/contract/selectMats';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { ListSearchBar } from '@client/vek-component/list/ListSearchBar';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { type ListHandle, RefreshListView } from '@client/vek-component/refresh-list/RefreshListView';
import { RefreshState } from '@client/vek-component/refresh-list/RefreshState';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { type ReactElement, useEffect, useRef } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { GoodsCell } from '../goods-list/GoodsCell';
import type { CellLook } from '../list/SelectMatsStore';
import { FilterSelectControls } from './FilterSelectControls';
import type { FilterItem, FilterSelectStore } from './FilterSelectStore';

interface FilterSelectViewProps {
  /**
   * Must be set up already; until its loaders have run, the categories and option lists are empty.
   */
  store: FilterSelectStore;
  look: CellLook;
  /** The mark of a style that is picked already. */
  getPickedText(goods: GoodsRow): string | undefined;
  onGoodsClick(goods: GoodsRow): void;
  /** Opens the picker page of a filter. */
  pushPageAction(item: FilterItem): void;
  /**
   * Called by the close button. The choices stay in the store, as nothing is reset here.
   */
  onClose(): void;
}

/**
 * The widest the panel gets; a narrower window sets the limit instead. A window of 1024 gives 820,
 * one of 768 gives 768.
 */
const WIDTH = 820;

/** The pad's filter: categories, filters and the styles that match them, side by side. */
export const FilterSelectView = observer(function FilterSelectView(props: FilterSelectViewProps) {
  const { store, look, getPickedText, onGoodsClick } = props;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { top, bottom } = useInsets();
  const window = useWindowDimensions();
  const list = useRef<ListHandle>(null);
  // Read during render so that the observer follows both and draws again when either changes.
  const { goodsList, refreshState } = store;

  // Runs when the rows are replaced, and scrolls up only if they are a first page. After a second
  // page is added `pageNo` is 2, so the user keeps their place. An empty list is left alone, and
  // so is one that is not mounted yet.
  useEffect(() => {
    if (store.pageNo === 1 && goodsList.length) list.current?.scrollToOffset({ offset: 0, animated: false });
  }, [store, goodsList]);

  // Keyed by refresh state and shown just while the list has no rows. States without an entry give
  // undefined, so an empty list that is still loading does not claim that nothing was found. Rows
  // kept after a failure hide the retry view, and the footer repeats the load instead.
  const emptyViews: Partial<Record<RefreshState, ReactElement>> = {
    [RefreshState.NoMoreData]: <EmptyView emptyViewType="SEARCH" />,
    [RefreshState.Failure]: (
      <EmptyView
        emptyViewType="FAILED"
        actionTitle={t('retry')}
        onActionHandler={() => store.loadFirstPage()}
      />
    ),
  };

  // Categories as loaded may carry no `checked`, so it defaults to false for the pressed state.
  // Typing in the search field changes the store alone, and submitting loads. The list lets taps
  // through while the keyboard is open, so a style can be pressed without closing the keyboard
  // first.
  return (
    <View
      style={[styles.panel, { width: Math.min(WIDTH, window.width), paddingTop: top, paddingBottom: bottom }]}
    >
      <View style={styles.header}>
        <EText role="heading" style={styles.title}>
          {t('filter')}
        </EText>
        <ListSearchBar
          filterHidden
          codesLeaveField
          testID="filter-search"
          value={store.searchText}
          placeholder={t('styleName')}
          contanierStyle={styles.search}
          onChangeText={(text) => store.setSearchText(text)}
          onSubmit={() => store.loadFirstPage()}
          clearContent={() => {
            // Cleared before the load, since the query takes its search text from the store; in
            // the other order the old text would be sent once more.
            store.setSearchText('');
            store.loadFirstPage();
          }}
        />
        <HeaderIcon name="close" label={t('close')} onPress={props.onClose} />
      </View>
      <View style={styles.body}>
        <ScrollView style={styles.categories}>
          {store.allCategoryData.map(({ id, name, checked = false }) => (
            <Pressable
              key={id}
              role="button"
              aria-pressed={checked}
              style={styles.category}
              onPress={() => {
                // The store marks the category but does not load, so the reload follows, and in
                // this order for the query to see the new mark.
                store.chooseCategory(id);
                store.loadFirstPage();
              }}
            >
              <EText style={[styles.categoryName, checked && styles.checked]}>{name}</EText>
            </Pressable>
          ))}
        </ScrollView>
        <View style={styles.fill}>
          <FilterSelectControls store={store} onOpenPage={props.pushPageAction} />
          <RefreshListView
            listRef={list}
            data={goodsList}
            keyExtractor={({ id }) => id}
            renderItem={({ item }) => (
              <GoodsCell
                row={item}
                look={look}
                pickedText={getPickedText(item)}
                onPress={() => onGoodsClick(item)}
              />
            )}
            refreshState={refreshState}
            keyboardShouldPersistTaps="handled"
            ListEmptyComponent={emptyViews[refreshState]}
            onFooterRefresh={() => store.loadNextPage()}
          />
        </View>
      </View>
    </View>
  );
});

/**
 * A `ScrollView` grows by default, so `flexGrow: 0` holds the categories at 140. The `fill` column
 * takes the rest: 820 - 140 leaves 680 for the controls and the list.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    panel: { height: '100%', flexShrink: 1, backgroundColor: colors.primaryBackgroundColor },
    header: {
      minHeight: 50,
      flexDirection: 'row',
      alignItems: 'center',
      paddingLeft: space.hSpacingSm,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.divideLineColor,
    },
    title: { flex: 1, fontSize: 17, fontWeight: '600', color: colors.primaryInfoColor },
    search: { width: 300, paddingHorizontal: 0 },
    body: { flex: 1, flexDirection: 'row' },
    fill: { flex: 1 },
    categories: {
      width: 140,
      flexGrow: 0,
      borderRightWidth: StyleSheet.hairlineWidth,
      borderRightColor: colors.divideLineColor,
    },
    category: { minHeight: 44, justifyContent: 'center', paddingHorizontal: space.hSpacingSm },
    categoryName: { fontSize: fonts.sizeAssist, color: colors.primaryInfoColor },
    checked: { fontWeight: '700', color: colors.navKeyInfoColor },
  });
