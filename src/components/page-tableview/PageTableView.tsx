import { useGlobalData } from '@client/base/container/storeContainer';
import { RowDivider } from '@client/vek-component/layout/RowDivider';
import { ListSearchBar, type ListSearchBarProps } from '@client/vek-component/list/ListSearchBar';
import { SortBar } from '@client/vek-component/list/SortBar';
import { type ListHandle, RefreshListView } from '@client/vek-component/refresh-list/RefreshListView';
import { RefreshState } from '@client/vek-component/refresh-list/RefreshState';
import type { TableListProps } from '@client/vek-component/table/TableFrame';
import { observer } from 'mobx-react-lite';
import {
  createContext,
  type ReactElement,
  type ReactNode,
  type RefObject,
  use,
  useCallback,
  useEffect,
  useRef,
} from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { showFilterDrawer } from '@/components/list-filter/showFilterDrawer';
import { ScrollBottomView } from '@/components/scroll-bottom-view/ScrollBottomView';
import { useSplitPane } from '@/components/split-view/useSplitPane';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { TableListGoodsCell } from '@/components/table-list-cell/TableListGoodsCell';
import { useOptionalNavigation } from '@/core/navigation/useNavigation';
import { UserStore } from '@/core/session/UserStore';
import { useTheme } from '@/theme/useTheme';
import { FAST_ADD_BTN_RESERVED_HEIGHT, FastAddButton } from './FastAddButton';
import { NoRows } from './NoRows';
import type { PageTableBaseStore } from './PageTableBaseStore';
import { PageTableRow, type RowHandlers } from './PageTableRow';
import { getPageTableFilterSignature, useSplitListSync } from './splitListSync';
import { usePageLoading } from './usePageLoading';

export interface PageTableViewProps<Row extends object> extends RowHandlers<Row> {
  store: PageTableBaseStore<Row, object>;
  onAddBtnClick?(): void;
  addBtnTestID?: string;
  /** Uses the classic row cells. */
  oldStyle?: boolean;
  /** Shown above the rows. */
  insertTipView?: ReactNode;
  flatListStyle?: StyleProp<ViewStyle>;
  /** The screen triggers the first load itself. */
  subCompLoad?: boolean;
  /** Replaces the view's own filter drawer. */
  onFilterBtnClick?(): void;
  /** Label of a goods row's sheet action. */
  sheetText?: string;
  /** Goods rows show a link to their details instead of the inline table. */
  detailInSheet?: boolean;
  /** Renders each row instead of the standard cells. */
  onRenderItemHandler?(info: { item: TableListCellItem<Row>; index: number }): ReactElement | null;
  /** Leaves room below the last row for a bar that the screen floats above the list. */
  underFloatingBar?: boolean;
  /** Makes rows checkable and hides the sums. */
  checkbox?: boolean;
  divide?: boolean;
  numberOfLine?: number;
  contanierStyle?: StyleProp<ViewStyle>;
  /** Wraps or replaces the list element. */
  onRenderCustomList?(list: ReactElement, rows: readonly TableListCellItem<Row>[]): ReactElement;
  sortBarItemPaddingHorizontal?: number;
}

type AnyStore = PageTableBaseStore<object, object>;
type Loading = ReturnType<typeof usePageLoading>;

const SORT_ITEM_WIDTH = 75;

/** A list page's body: search bar, sort bar, rows and sums of a store, and its filter drawer. */
export function PageTableView<Row extends object>(props: PageTableViewProps<Row>) {
  return <PageTableBody view={props} page={usePageTable(props)} />;
}

/** Loads the first page, and returns what the controls of a `PageTableBody` act on. */
export function usePageTable(props: PageTableViewProps<object>) {
  const { store, subCompLoad } = props;
  const navigation = useOptionalNavigation();
  const theme = useTheme();
  const list = useRef<ListHandle>(null);
  const loading = usePageLoading(store, list);
  store.saveTheme(theme);

  // A passive effect, because the screen passes its route's values to the store in a layout effect.
  useEffect(() => {
    if (store.autoLoadEnable && !subCompLoad) loading.refresh();
  }, [store, subCompLoad, loading]);
  useSplitListSync({
    getFilterSignature: () => getPageTableFilterSignature(store),
    getKeys: () => store.rows.map(({ key }) => String(key)),
  });

  const openFilter = () => {
    if (props.onFilterBtnClick) props.onFilterBtnClick();
    else if (navigation) {
      showFilterDrawer({
        store: store.filterStore ?? store,
        navigation,
        onConfirm: loading.refresh,
      });
    }
  };

  return { list, loading, openFilter };
}

interface PageTableBodyProps {
  view: PageTableViewProps<object>;
  page: ReturnType<typeof usePageTable>;
  searchBar?: Partial<ListSearchBarProps>;
  /** Hides the sort items. Their filter button moves to the search bar. */
  sortHidden?: boolean;
  /** Shown in the sort bar, before its filter button. */
  sortBarEnd?: ReactNode;
  /** Opens the choice of the search bar's period. */
  onChangePeriod?(): void;
  /** Renders the rows in place of the list. */
  renderTable?(list: TableListProps): ReactElement;
}

export function PageTableBody(props: PageTableBodyProps) {
  const { view, page, searchBar, sortHidden, sortBarEnd, onChangePeriod, renderTable } = props;
  const { store } = view;
  const bar = { store, loading: page.loading, sortHidden, onFilterClick: page.openFilter };
  return (
    <View style={styles.page}>
      <GoodsHeader store={store} />
      <Search {...bar} options={searchBar} />
      <Sorting {...bar} itemPadding={view.sortBarItemPaddingHorizontal} end={sortBarEnd} />
      {view.insertTipView}
      <Rows
        view={view}
        loading={page.loading}
        listRef={page.list}
        renderTable={renderTable}
        onFilterClick={page.openFilter}
        onChangePeriod={onChangePeriod}
      />
      <Sums store={store} checkbox={view.checkbox} />
      <AddButton view={view} />
    </View>
  );
}

const GoodsHeader = observer(function GoodsHeader({ store }: { store: AnyStore }) {
  if (!store.topStyleCodeHidden || !store.goodsHeader) return null;
  return <TableListGoodsCell item={store.goodsHeader} />;
});

interface BarProps {
  store: AnyStore;
  loading: Loading;
  sortHidden?: boolean;
  onFilterClick(): void;
}

const hasSearchFilterButton = ({ searchConfig }: AnyStore) =>
  !searchConfig.hidden && !searchConfig.filterHidden;

const hasSortFilterButton = (store: AnyStore) =>
  store.sortItems.length > 0 && !(store.searchConfig.sortFilterHidden ?? hasSearchFilterButton(store));

const hasFilterButton = (store: AnyStore) => hasSearchFilterButton(store) || hasSortFilterButton(store);

const Search = observer(function Search(props: BarProps & { options?: Partial<ListSearchBarProps> }) {
  const { store, loading, onFilterClick } = props;
  const { hidden, fieldHidden, placeholder, codesLeaveField, filterHidden, filterTypeProps } =
    store.searchConfig;
  if (hidden) return null;
  return (
    <ListSearchBar
      {...props.options}
      value={store.searchText}
      fieldHidden={fieldHidden}
      placeholder={placeholder}
      codesLeaveField={codesLeaveField}
      filterHidden={props.sortHidden ? !hasFilterButton(store) : filterHidden}
      filterTypeProps={filterTypeProps}
      filterCount={store.appliedFilters.length}
      onChangeText={loading.search}
      onFilterClick={onFilterClick}
    />
  );
});

const Sorting = observer(function Sorting(props: BarProps & { itemPadding?: number; end?: ReactNode }) {
  const { store, loading } = props;
  const { isPadLayout } = useTheme();
  const isNeeded = props.sortHidden
    ? store.searchConfig.hidden && hasSortFilterButton(store)
    : store.sortItems.length > 0;
  if (!isNeeded) return null;
  return (
    <SortBar
      items={props.sortHidden ? [] : store.sortItems}
      itemWidth={isPadLayout() ? 0 : SORT_ITEM_WIDTH}
      itemPaddingHorizontal={props.itemPadding}
      rightFilterVisible={hasSortFilterButton(store)}
      filterCount={store.appliedFilters.length}
      onRightFilterClick={props.onFilterClick}
      onItemClick={(item) => {
        store.onSortItemClick(item);
        loading.refresh();
      }}
    >
      {props.end}
    </SortBar>
  );
});

interface RowsProps extends Pick<PageTableBodyProps, 'onChangePeriod' | 'renderTable'> {
  view: PageTableViewProps<object>;
  loading: Loading;
  listRef: RefObject<ListHandle | null>;
  onFilterClick(): void;
}

const keyOfRow = ({ key }: TableListCellItem, index: number) => (key ? `${key}_${index}` : String(index));

/** Before the first rows arrive, the view shows its own loading state. */
export function shownState({ failedPage, hasLoaded, refreshState }: AnyStore): RefreshState {
  if (failedPage === 'next') return RefreshState.Failure;
  return hasLoaded ? refreshState : RefreshState.Idle;
}

const typeOfRow = ({ hasGoodsInfo }: TableListCellItem) => (hasGoodsInfo ? 'goods' : 'row');

const Rows = observer(function Rows(props: RowsProps) {
  const { view, loading, listRef, renderTable, onFilterClick, onChangePeriod } = props;
  const {
    store,
    checkbox,
    oldStyle,
    divide,
    numberOfLine,
    contanierStyle,
    sheetText,
    detailInSheet,
    onRenderItemHandler,
  } = view;
  const { remStyle } = useTheme();
  const { pane, selectedKey } = useSplitPane();
  const handlers = useRef<RowHandlers<object>>(view);
  handlers.current = view;
  const { rows, disabled } = store;
  const openKey = pane === 'left' ? selectedKey : undefined;

  const renderItem = useCallback(
    (info: { item: TableListCellItem; index: number }) =>
      onRenderItemHandler ? (
        onRenderItemHandler(info)
      ) : (
        <PageTableRow
          item={info.item}
          handlers={handlers}
          selected={openKey !== undefined && String(info.item.key) === openKey}
          disabled={disabled}
          checkbox={checkbox}
          oldStyle={oldStyle}
          divide={divide}
          numberOfLine={numberOfLine}
          style={contanierStyle}
          sheetText={sheetText}
          detailInSheet={detailInSheet}
        />
      ),
    [
      onRenderItemHandler,
      openKey,
      disabled,
      checkbox,
      oldStyle,
      divide,
      numberOfLine,
      contanierStyle,
      sheetText,
      detailInSheet,
    ],
  );

  const hasButton = hasAddButton(view);
  const room =
    hasButton || view.underFloatingBar
      ? { paddingBottom: remStyle(FAST_ADD_BTN_RESERVED_HEIGHT) }
      : undefined;
  const paging = {
    listRef,
    refreshState: shownState(store),
    onHeaderRefresh: loading.refresh,
    onFooterRefresh: loading.loadMore,
    ListEmptyComponent: (
      <NoRows
        store={store}
        onRetry={loading.refresh}
        onChangeFilter={hasFilterButton(store) ? onFilterClick : undefined}
        onChangePeriod={store.searchConfig.hidden ? undefined : onChangePeriod}
      />
    ),
  };
  const list = renderTable?.({ ...paging, contentContainerStyle: room }) ?? (
    <RefreshListView
      {...paging}
      data={rows}
      renderItem={renderItem}
      keyExtractor={keyOfRow}
      getItemType={typeOfRow}
      ItemSeparatorComponent={RowDivider}
      contentContainerStyle={{
        paddingTop: 10,
        ...room,
        ...(hasButton && { flexGrow: 1 }),
        ...(hasButton &&
          !rows.length &&
          (store.hasLoaded || store.failedPage) && { justifyContent: 'center' }),
      }}
    />
  );
  return (
    <View style={[styles.rows, view.flatListStyle]}>{view.onRenderCustomList?.(list, rows) ?? list}</View>
  );
});

/** Told when the sums of a list are unfolded, by a screen that floats a bar above them. */
export const SumsToggled = createContext<((unfolded: boolean) => void) | undefined>(undefined);

interface SumsProps {
  store: AnyStore;
  checkbox?: boolean;
}

const Sums = observer(function Sums({ store, checkbox }: SumsProps) {
  const userStore = useGlobalData(UserStore);
  const onToggle = use(SumsToggled);
  const isShown =
    store.bottomItems.length > 0 &&
    !store.bottomDataHidden &&
    !checkbox &&
    store.rows.length > 0 &&
    userStore.canShowSumBar();
  return isShown && <ScrollBottomView items={store.bottomItems} onChange={onToggle} />;
});

/** Hidden while rows are being checked, and where nothing can be added. */
const hasAddButton = ({ store, checkbox, onAddBtnClick }: PageTableViewProps<object>) =>
  !store.fastAddBtnHidden && !checkbox && onAddBtnClick !== undefined;

const AddButton = observer(function AddButton({ view }: Pick<RowsProps, 'view'>) {
  return (
    hasAddButton(view) && <FastAddButton testID={view.addBtnTestID} onPress={() => view.onAddBtnClick?.()} />
  );
});

const styles = StyleSheet.create({ page: { flex: 1 }, rows: { flex: 1 } });
