/*
 * Draws a store's totals and table and turns the user's gestures into loads. Focus, pull-down and
 * the retry button all go through `store.refresh`, while the table's footer asks for the next page
 * with `load(false)`. When `hasFailed` is set, a retry view takes the place of header and table,
 * but the calendar stays, so another period can still be chosen.
 */
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { LoadingRows } from '@client/vek-component/refresh-list/LoadingRows';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { ShopPeriodCalendar } from '@/components/shop-period/ShopPeriodCalendar';
import { ListTableView } from '@/components/sort-bar/ListTableView';
import { useFocusEffect } from '@/hooks/useFocusEffect';
import type { ListSumStore } from './ListSumStore';
import { ListTableHeaderView } from './ListTableHeaderView';

interface ListSumViewProps<Row extends object> {
  store: ListSumStore<Row>;
  needShowDatePicker?: boolean;
  /** False leaves the first load to the host. */
  needAutoLoad?: boolean;
  /** Whether the view is visible. It loads again each time it becomes so. */
  isShown?: boolean;
  /**
   * Gets the row found in `list.rows` at the pressed index. This holds because `tableRows` maps
   * those rows one to one in the same order; sorting or filtering the table alone would open the
   * wrong row.
   */
  onRowPress?(row: Row): void;
}

/** A ranking or list under its totals, for a shop and a period. */
export const ListSumView = observer(function ListSumView<Row extends object>({
  store,
  needShowDatePicker = true,
  needAutoLoad = true,
  isShown = true,
  onRowPress,
}: ListSumViewProps<Row>) {
  const { t } = useTranslation();
  const { list, hasFailed } = store;
  // With `needAutoLoad` false the condition stays false, so the host has to start the first load;
  // pull-down and retry still work.
  useFocusEffect(isShown && needAutoLoad, store.refresh);

  // `load(false)` does not pass through `showFigures`, so an error of the next page is caught here
  // and ends in a toast.
  const loadMore = () => store.load(false).catch((error: Error) => toast.show(error.message));
  return (
    <View style={styles.page}>
      {needShowDatePicker && <ShopPeriodCalendar store={store} />}
      {hasFailed ? (
        <EmptyView emptyViewType="FAILED" actionTitle={t('retry')} onActionHandler={store.refresh} />
      ) : (
        <>
          <ListTableHeaderView
            title={store.title}
            figures={store.headerFigures}
            rightItem={store.rightItem}
          />
          <ListTableView
            flexLayout
            showCellIndex={store.isRanking}
            tableHead={store.tableHead}
            widthArr={store.widthArr}
            dataList={store.tableRows}
            refreshState={list.refreshState}
            onHeaderRefresh={store.refresh}
            onFooterRefresh={loadMore}
            itemClick={onRowPress && ((index) => onRowPress(list.rows[index]!))}
            ListEmptyComponent={list.pageNo ? <EmptyView /> : <LoadingRows />}
          />
        </>
      )}
    </View>
  );
});

const styles = StyleSheet.create({ page: { flex: 1, gap: 8 } });
