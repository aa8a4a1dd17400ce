import { useTranslation } from '@client/base/i18n/localization';
import { localStorage } from '@client/base/storage/localStorage';
import { useLatestCallback } from '@client/base/util/useLatestCallback';
import { deviceInfo } from '@client/platform/device';
import type { SearchBarHandle } from '@client/vek-component/list/ListSearchBar';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { RefreshState } from '@client/vek-component/refresh-list/RefreshState';
import { TableView, type TableViewProps } from '@client/vek-component/table/TableView';
import { comparer } from 'mobx';
import { observer } from 'mobx-react-lite';
import {
  type ReactNode,
  type Ref,
  useEffect,
  useImperativeHandle,
  useLayoutEffect,
  useMemo,
  useRef,
} from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useSplitPane } from '@/components/split-view/useSplitPane';
import { ActionIcons } from '@/components/table-list-cell/ActionIcons';
import type { CellAction, RowKey, TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type {
  ListMode,
  PageTableColumn,
  PageTableExtBaseStore,
  PageTableHandle,
} from './PageTableExtBaseStore';
import { PageTableBody, type PageTableViewProps, usePageTable } from './PageTableView';
import { useSplitListSync } from './splitListSync';
import { TitleCell } from './TitleCell';

/** The storage key of the mode that the user of a tablet chose last. */
export const BillCenterTableModeCacheKey = 'BillCenterTableModeCacheKey';

export interface PageTableExtViewProps<Row extends object>
  extends Omit<PageTableViewProps<Row>, 'store' | 'onCheckedClick'> {
  store: PageTableExtBaseStore<Row, object>;
  /** The search bar keeps its own text. */
  uncontrolledSearch?: boolean;
  searchBarStyle?: StyleProp<ViewStyle>;
  insertAfterDate?: ReactNode;
  /** By default the first column is fixed, and a pad numbers the rows. */
  tableProps?: Pick<TableViewProps<Row>, 'fixedLeftColumn' | 'hideIndex'>;
  /** Called after the row's `checked` has been set. */
  onCheckedClick?(id: RowKey | undefined, checked: boolean, record: Row): void;
  ref?: Ref<PageTableHandle>;
}

const isActionColumn = (column?: Pick<PageTableColumn, 'dataIndex'>) => column?.dataIndex === 'action';
const isTitleColumn = ({ dataIndex }: Pick<PageTableColumn, 'dataIndex'>) => dataIndex === 'title';

/** Shows the icons of a row's actions, unless the column renders its cells itself. */
const withIcons = <Row extends object>(
  column: PageTableColumn<Row>,
  onPress: (row: TableListCellItem<Row>, action: CellAction) => void,
): PageTableColumn<Row> => ({
  render: (row) => (
    <View style={icons.row}>
      <ActionIcons item={row} onPress={(action) => onPress(row, action)} />
    </View>
  ),
  ...column,
});

/** `PageTableView` with the store's date range in the search bar, and with a table mode. */
export const PageTableExtView = observer(function PageTableExtView<Row extends object>({
  uncontrolledSearch,
  searchBarStyle,
  insertAfterDate,
  tableProps,
  onCheckedClick,
  ref,
  ...props
}: PageTableExtViewProps<Row>) {
  const { store } = props;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { isPadLayout } = useTheme();
  const { pane } = useSplitPane();
  const searchBar = useRef<SearchBarHandle>(null);

  const view: PageTableViewProps<Row> = {
    checkbox: store.isSelectMode,
    ...props,
    onCheckedClick(row, checked) {
      store.checkRow(row, checked);
      onCheckedClick?.((row.originData as { id?: RowKey }).id, checked, row.originData);
    },
  };
  const page = usePageTable(view);
  const { loading } = page;
  useSplitListSync({ getFilterSignature: () => [store.DateItem, store.sortParams] });

  const handle = useMemo<PageTableHandle>(
    () => ({
      getMode: () => store.mode,
      setMode(mode) {
        const { sortParams, hasLoaded, refreshState } = store;
        store.setMode(mode);
        const hasStarted = hasLoaded || refreshState === RefreshState.HeaderRefreshing;
        if (hasStarted && !comparer.structural(sortParams, store.sortParams)) void loading.refresh();
      },
      clearSearch() {
        searchBar.current?.clearSearch();
        store.setSearchText('');
      },
    }),
    [store, loading],
  );
  useImperativeHandle(ref, () => handle, [handle]);
  useLayoutEffect(() => {
    store.setTableInstance(handle);
    return () => store.setTableInstance(undefined);
  }, [store, handle]);

  // A table does not fit into the left pane.
  const canSwitch = deviceInfo.isTablet && pane !== 'left' && !store.isTableOnly;
  useEffect(() => {
    if (pane === 'left') handle.setMode('list');
    if (!canSwitch) return;
    let isCurrent = true;
    localStorage.load({ key: BillCenterTableModeCacheKey }).then(
      (mode) => isCurrent && handle.setMode(mode === 'list' ? 'list' : 'table'),
      () => {},
    );
    return () => {
      isCurrent = false;
    };
  }, [handle, pane, canSwitch]);

  function switchMode() {
    const mode: ListMode = store.isTableMode ? 'list' : 'table';
    handle.setMode(mode);
    void localStorage.save({ key: BillCenterTableModeCacheKey, data: mode });
  }

  const openRow = useLatestCallback((row: TableListCellItem<Row>) => props.onItemClick?.(row));
  const runAction = useLatestCallback((row: TableListCellItem<Row>, action: CellAction) =>
    props.onSwipeItemClick?.(row, action),
  );
  const openTitle = useLatestCallback((row: TableListCellItem<Row>) => props.onClickTitle?.(row));
  const { columns } = store;
  const shownColumns = useMemo(
    () =>
      columns.map((column): PageTableColumn<Row> => {
        if (isActionColumn(column)) return withIcons(column, runAction);
        if (!isTitleColumn(column)) return column;
        return { ...column, render: (row) => <TitleCell row={row} onPress={() => openTitle(row)} /> };
      }),
    [columns, runAction, openTitle],
  );
  // Only the cards have check boxes.
  const showsTable = store.isTableMode && !view.checkbox;
  const modeSwitch = canSwitch && !view.checkbox && store.columns.length > 0 && (
    <HeaderIcon
      name={store.isTableMode ? 'bill' : 'grid'}
      label={t(store.isTableMode ? '_list.listMode' : '_list.tableMode')}
      onPress={switchMode}
    />
  );
  return (
    <PageTableBody
      view={view}
      page={page}
      sortHidden={store.sortHidden || store.isTableMode}
      onChangePeriod={() => searchBar.current?.openPeriod()}
      sortBarEnd={store.searchConfig.hidden && modeSwitch}
      searchBar={{
        ref: searchBar,
        uncontrolled: uncontrolledSearch,
        contanierStyle: searchBarStyle,
        showDate: store.searchConfig.showDate,
        showAllDate: store.searchConfig.showAllDate,
        date: store.DateItem,
        dateTriggerStyle: isPadLayout() && styles.framedDate,
        onDateChange({ start, end }) {
          store.setDate(start, end);
          void loading.refresh();
        },
        insertAfterDate: (
          <>
            {insertAfterDate}
            {modeSwitch}
          </>
        ),
      }}
      renderTable={
        showsTable
          ? (list) => (
              <TableView
                {...list}
                data={store.rows}
                columns={shownColumns}
                fixedLeftColumn={1}
                fixedRightColumn={isActionColumn(columns.at(-1)) ? 1 : 0}
                hideIndex={!isPadLayout()}
                {...tableProps}
                onSortChange={(column) => {
                  store.onColSortItemClick(column);
                  void loading.refresh();
                }}
                onRowClick={props.onItemClick && !store.disabled ? openRow : undefined}
              />
            )
          : undefined
      }
    />
  );
});

const icons = StyleSheet.create({ row: { flexDirection: 'row', gap: 12 } });

const getStyles = ({ colors, radius }: Theme) =>
  StyleSheet.create({
    framedDate: { borderWidth: 1, borderColor: colors.borderColor, borderRadius: radius.radiusSm },
  });
