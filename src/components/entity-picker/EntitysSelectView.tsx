/*
 * Draws the body of a picker from its store and turns presses into a result. The search field, the
 * sort bar, the list and the placeholder share one set of loading actions, so they all act on the
 * same store and list. A single pick is returned on the press, whereas checked rows are collected
 * by the store and returned from the confirm bar. Both ways end in the same completion step,
 * unless the caller handles the single pick itself.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { pressDebounce } from '@client/base/util/PressGuard';
import { useLatestCallback } from '@client/base/util/useLatestCallback';
import { ListSearchBar } from '@client/vek-component/list/ListSearchBar';
import { SortBar } from '@client/vek-component/list/SortBar';
import type { SwipeItem } from '@client/vek-component/list/SwipeCell';
import { type ListHandle, RefreshListView } from '@client/vek-component/refresh-list/RefreshListView';
import { RefreshState } from '@client/vek-component/refresh-list/RefreshState';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { type ReactNode, type RefObject, useCallback, useRef } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { FootBar } from '@/components/foot-bar/FootBar';
import { RowSwipeCell } from '@/components/table-list-cell/RowSwipeCell';
import type { Navigation } from '@/core/navigation/Navigation';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { EntitysSelectBaseStore, PickerEntity } from './EntitysSelectBaseStore';
import { gridColumns } from './gettyles';
import type { PickerParams } from './PickerParams';
import { PickerPlaceholder } from './PickerPlaceholder';
import { PickerRowView } from './PickerRowView';
import { type PickerRow, splitIds } from './pickerRow';
import { type PickerLoading, usePickerLoading } from './usePickerLoading';
import { usePickerStyles } from './usePickerStyles';

/**
 * The picker needs no more of the navigation than these three calls, so a host can pass a small
 * object that has just them.
 */
export type PickerNavigation = Pick<Navigation, 'canGoBack' | 'goBack' | 'push'>;

export interface EntitysSelectViewProps<Entity extends PickerEntity>
  extends Pick<PickerParams<Entity>, 'completeHanlder' | 'render' | 'filterIDs'> {
  store: EntitysSelectBaseStore<Entity>;
  navigation: PickerNavigation;
  /** Replaces the single pick: the view neither goes back nor calls `completeHanlder`. */
  onItemClick?(row: PickerRow<Entity>): void;
  /**
   * Receives the pressed swipe action with its row. Without this callback a swipe action has no
   * effect here.
   */
  onItemSwipeClick?(row: PickerRow<Entity>, action: SwipeItem): void;
  /** Replaces the list between the search bar and the confirm bar. */
  renderBody?(loading: PickerLoading): ReactNode;
}

/** A picker without its header: search bar, sort items, rows and confirm bar. */
export const EntitysSelectView = observer(function EntitysSelectView<Entity extends PickerEntity>(
  props: EntitysSelectViewProps<Entity>,
) {
  const { store, navigation, completeHanlder, renderBody } = props;
  const { t } = useTranslation();
  const styles = usePickerStyles();
  const list = useRef<ListHandle>(null);
  // Created here and not in `Rows`, because the search field, the sort bar and `renderBody` need
  // the same actions as the list.
  const loading = usePickerLoading(store, list);
  const { hidden, placeholder, autoFocus } = store.searchConfig;

  // Asks to go back before it calls the callback, so a callback that navigates does so after the
  // picker was told to close. Where there is nothing to go back to, as on the first page of a
  // stack, only the callback runs.
  function complete(rows: PickerRow<Entity>[]) {
    if (navigation.canGoBack()) navigation.goBack();
    completeHanlder?.(rows);
  }

  // A `renderBody` that returns null or undefined falls back to the default rows because of `??`.
  // A body that should stay blank has to return something else, such as an empty fragment.
  return (
    <View style={styles.container}>
      {!hidden && (
        <ListSearchBar
          filterHidden
          codesLeaveField
          value={store.searchText}
          placeholder={placeholder}
          isInitShowKbd={autoFocus}
          testID="picker-search"
          onChangeText={loading.search}
        />
      )}
      {store.shownSortItems.length > 0 && (
        <SortBar
          items={store.shownSortItems}
          onItemClick={(item) => {
            // The store must know the new sort before the reload starts, or the rows could come
            // back in the old order.
            store.onSortItemClick(item);
            loading.refresh();
          }}
        />
      )}
      {renderBody?.(loading) ?? <Rows {...props} loading={loading} listRef={list} onPick={complete} />}
      {store.showsConfirmBar && (
        <FootBar>
          <Button
            kind="main"
            text={t('confirm')}
            // Before the first load the preselected rows are unknown, and confirming would drop them.
            disabled={!store.hasLoaded}
            onPress={() => complete(store.getSelectItems())}
          />
        </FootBar>
      )}
    </View>
  );
});

interface RowsProps<Entity extends PickerEntity> extends EntitysSelectViewProps<Entity> {
  loading: PickerLoading;
  /**
   * The parent owns this ref because the loading hook works on the same list. It stays empty while
   * `renderBody` replaces the rows.
   */
  listRef: RefObject<ListHandle | null>;
  /**
   * Called from here with an array that holds just the pressed row, and not at all if
   * `onItemClick` is given.
   */
  onPick(rows: PickerRow<Entity>[]): void;
}

const Rows = observer(function Rows<Entity extends PickerEntity>(props: RowsProps<Entity>) {
  const { store, navigation, loading, render, completeHanlder, onItemClick, onItemSwipeClick } = props;
  const pickerStyles = usePickerStyles();
  const styles = useStyles(getStyles);
  const { type, canMultiple, addItem, refreshState } = store;
  // Turns either form of the ids into strings that compare with `row.id`: both `[3, 5]` and
  // `'3,5'` give `['3', '5']`, and null gives an empty list. Empty ids are dropped on the way, so
  // the "none" row can't be withheld like this.
  const withheld = splitIds(props.filterIDs);
  // Trimmed so that a search of blanks doesn't offer to add an entity without a name.
  const searchedName = store.searchText.trim();
  // Only a pull shows the spinner above the rows; during a search it would make them jump at every key.
  const isQuiet = refreshState === RefreshState.HeaderRefreshing && !loading.isPulled;
  // Only a header refresh without a pull is turned into `Idle`; other states, such as loading a
  // further page, still reach the list.
  const shownState = isQuiet ? RefreshState.Idle : refreshState;

  // Presses in multiple mode skip the debounce, so checking several rows in quick succession
  // counts each of them. A single pick ends the picker, so it goes through the debounce to keep a
  // double tap from completing twice.
  const press = useLatestCallback((row: PickerRow<Entity>) => {
    if (canMultiple) store.updateSelectItem(row);
    else pressDebounce.onPress(() => (onItemClick ? onItemClick(row) : props.onPick([row])));
  });
  const swipe = useLatestCallback((row: PickerRow<Entity>, action: SwipeItem) =>
    onItemSwipeClick?.(row, action),
  );

  // The fast-add row passes the searched name to the new screen, while the placeholder's button
  // opens it without parameters. An add item without a screen pushes nothing.
  function add(params?: { name: string }) {
    if (addItem?.screen) navigation.push(addItem.screen, params);
  }

  // The list renders all rows again when this changes.
  const renderRow = useCallback(
    ({ item: row }: { item: PickerRow<Entity> }) => {
      // A custom `render` gets the caller's own `completeHanlder` and not the completion step
      // above, so calling it doesn't make this view go back.
      const content = render ? (
        render(row, completeHanlder)
      ) : (
        <PickerRowView
          row={row}
          type={type}
          canMultiple={canMultiple}
          style={type === 'unit' ? pickerStyles.cellWrapperMultiCol : pickerStyles.cellWrapper}
          onPress={() => press(row)}
        />
      );
      // Rows without swipe items, or with an empty list of them, are returned without the swipe
      // wrapper.
      if (!row.swipeItems?.length) return content;
      return (
        <RowSwipeCell
          rowKey={row.id}
          rightItems={row.swipeItems}
          onSwipeItemClick={(action) => swipe(row, action)}
        >
          {content}
        </RowSwipeCell>
      );
    },
    [render, completeHanlder, type, canMultiple, pickerStyles, press, swipe],
  );

  // The "none" row has an empty id and therefore takes the key 'none'. Only a failed further page
  // is passed on as `Failure`; when the first load fails and no rows exist, the placeholder
  // explains it and offers the retry. The footer text stays blank until `pageNo` exceeds 2, so
  // short lists don't end in a notice.
  return (
    <View style={styles.rows}>
      {store.hasFastAdd && addItem && searchedName !== '' && (
        <FastAddRow name={searchedName} onAdd={() => add({ name: searchedName })} />
      )}
      <RefreshListView
        listRef={props.listRef}
        data={withheld.length ? store.rows.filter(({ id }) => !withheld.includes(id)) : store.rows}
        renderItem={renderRow}
        keyExtractor={({ id }) => id || 'none'}
        numColumns={type === 'unit' ? gridColumns() : 1}
        refreshState={store.failedPage === 'next' ? RefreshState.Failure : shownState}
        footerNoMoreDataText={store.pageNo > 2 ? undefined : ''}
        onHeaderRefresh={loading.pull}
        onFooterRefresh={loading.loadMore}
        keyboardShouldPersistTaps="handled"
        ListEmptyComponent={
          <PickerPlaceholder
            store={store}
            onRetry={loading.refresh}
            onClearSearch={() => loading.search('')}
            onAdd={() => add()}
          />
        }
      />
    </View>
  );
});

/**
 * Shows the searched name with a link that adds it. The hit area reaches 40 points to the left and
 * 20 to the right of the link, so a press slightly beside the text still counts.
 */
function FastAddRow({ name, onAdd }: { name: string; onAdd(): void }) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  return (
    <View style={usePickerStyles().cellWrapper}>
      <EText numberOfLines={2} style={styles.searched}>
        {name}
      </EText>
      <Pressable role="button" hitSlop={{ left: 40, right: 20 }} style={styles.link} onPress={onAdd}>
        <EText style={styles.linkText}>{`+ ${t('fastAdd')}`}</EText>
      </Pressable>
    </View>
  );
}

const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    rows: { flex: 1 },
    searched: { flex: 1, fontSize: 15, color: colors.secondaryInfoColor },
    link: { minHeight: 44, paddingLeft: 10, justifyContent: 'center' },
    linkText: { fontSize: 15, color: colors.navKeyInfoColor },
  });
