/*
 * Shows the goods list as a grid of style cells, with the totals of count and stock above them.
 * GoodsGrid derives the number of columns from the window width and passes each row to a Cell,
 * which turns it into the fields that GoodsItemCellV displays. Grid, totals and cells are separate
 * observers of the same store, so each one re-renders for the values it reads itself. Refreshing
 * and loading more go through the loading object given by the page.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { numberUtil } from '@client/base/math/numberUtil';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { type ListHandle, RefreshListView } from '@client/vek-component/refresh-list/RefreshListView';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { type RefObject, useCallback } from 'react';
import { StyleSheet, View } from 'react-native';
import { parseColorDocs } from '@/components/goods-item-cell/colorDocsOf';
import { GoodsItemCellV } from '@/components/goods-item-cell/GoodsItemCellV';
import { getNumberOfCols } from '@/components/goods-item-cell/getNumberOfCols';
import { FAST_ADD_BTN_RESERVED_HEIGHT } from '@/components/page-tableview/FastAddButton';
import { NoRows } from '@/components/page-tableview/NoRows';
import { shownState } from '@/components/page-tableview/PageTableView';
import type { usePageLoading } from '@/components/page-tableview/usePageLoading';
import { useSplitPane } from '@/components/split-view/useSplitPane';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { type GoodsListItem, type GoodsListStore, StyleFlag } from './GoodsListStore';

interface GoodsGridProps {
  store: GoodsListStore;
  loading: ReturnType<typeof usePageLoading>;
  listRef: RefObject<ListHandle | null>;
  /** Must be stable, or every cell re-renders with the page. */
  onItemClick(id: string): void;
  onFilterClick(): void;
}

const EDGE = 5;

export const GoodsGrid = observer(function GoodsGrid(props: GoodsGridProps) {
  const { store, loading, onItemClick } = props;
  const styles = useStyles(getStyles);
  // Width left between the two side paddings: a window of 360 gives 360 - 2 * 5 = 350. The column
  // count comes from it and is also the list's key, so a change of that count mounts a new list
  // instead of altering numColumns on the existing one.
  const width = useWindowDimensions().width - 2 * EDGE;
  const columns = getNumberOfCols(width);
  const { pane, selectedKey } = useSplitPane();
  // Only in the left pane of a split view is the open style marked; elsewhere selectedKey is
  // ignored.
  const openKey = pane === 'left' ? selectedKey : undefined;

  // Keeps its identity until one of the dependencies changes. When another style is opened,
  // openKey changes and renderItem runs again, but Cell is memoised by observer, so only cells
  // whose selected flag differs need to render.
  const renderItem = useCallback(
    ({ item }: { item: GoodsListItem }) => (
      <Cell store={store} row={item} width={width} selected={item.key === openKey} onPress={onItemClick} />
    ),
    [store, width, openKey, onItemClick],
  );

  return (
    <View style={styles.grid}>
      <RefreshListView
        key={columns}
        listRef={props.listRef}
        testID="goods-grid"
        numColumns={columns}
        data={store.rows}
        renderItem={renderItem}
        keyExtractor={({ originData }) => originData.id}
        refreshState={shownState(store)}
        onHeaderRefresh={loading.refresh}
        onFooterRefresh={loading.loadMore}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.content}
        ListHeaderComponent={<Sums store={store} />}
        ListEmptyComponent={
          <NoRows store={store} onRetry={loading.refresh} onChangeFilter={props.onFilterClick} />
        }
      />
    </View>
  );
});

/**
 * Reads sumRow here rather than in GoodsGrid, which keeps the totals out of what the grid itself
 * observes.
 */
const Sums = observer(function Sums({ store }: { store: GoodsListStore }) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { count, invnum } = store.sumRow;
  return (
    <View style={styles.sums}>
      <EText style={styles.sum}>{`${t('_goodsList.countSum')} ${numberUtil.toThousands(count)}`}</EText>
      <EText style={styles.sum}>{`${t('allStock')} ${numberUtil.toThousands(invnum)}`}</EText>
    </View>
  );
});

interface CellProps {
  store: GoodsListStore;
  row: GoodsListItem;
  width: number;
  selected: boolean;
  onPress(id: string): void;
}

/**
 * Reads the page mode, the corner field and the price visibility from the store itself, so a
 * change of these reaches the cell although renderItem stays the same.
 */
const Cell = observer(function Cell({ store, row, width, selected, onPress }: CellProps) {
  const { t } = useTranslation();
  const { originData: style, urls, checked } = row;
  // Extends the style with the extra fields that the cell looks up by name. The status text is put
  // on enabled styles too, but the corner refers to it only for disabled ones. An absent ordernum
  // becomes 0.
  const item = {
    ...style,
    urls,
    checked,
    colorDocs: parseColorDocs(style.colorDocsStr),
    ordernum: Number(style.ordernum ?? 0),
    status: t('disabledStop'),
    invnumDescTitle: `${t('stock')} `,
    invnumDesc: style.invnum,
  };
  // A disabled style shows its status in the corner in place of the field chosen in the store, and
  // gets no corner name or zero rule.
  const corner =
    style.flag === StyleFlag.disabled
      ? { leftTopFieldKey: 'status' }
      : {
          leftTopFieldKey: store.leftTopKey,
          leftTopName: store.leftTopName,
          leftTopHideZero: store.leftTopHideZero,
        };
  // The negative icon depends on the numeric value: a stock of "-3" shows it, while 0 or an absent
  // stock does not, since NaN < 0 is false.
  return (
    <GoodsItemCellV
      {...corner}
      item={item}
      width={width}
      mode={store.pageMode}
      selected={selected}
      priceHidden={store.isPriceHidden}
      isShowInvnumNegativeIcon={Number(style.invnum) < 0}
      testID={`style-${style.id}`}
      onItemClick={() => onPress(style.id)}
    />
  );
});

/**
 * The bottom padding leaves room for the add button, so the last row can be scrolled clear of it.
 * Tabular digits keep the totals from shifting as they change.
 */
const getStyles = ({ colors, fonts, remStyle }: Theme) =>
  StyleSheet.create({
    grid: { flex: 1, backgroundColor: colors.primaryBackgroundColor },
    content: { paddingHorizontal: EDGE, paddingBottom: remStyle(FAST_ADD_BTN_RESERVED_HEIGHT) },
    sums: {
      minHeight: 34,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'flex-end',
      gap: 10,
      paddingHorizontal: EDGE,
    },
    sum: { fontSize: fonts.sizeSm, color: colors.secondaryInfoColor, fontVariant: ['tabular-nums'] },
  });
