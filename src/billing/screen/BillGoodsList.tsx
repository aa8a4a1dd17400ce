import { KeyboardAwareScrollView } from '@client/platform/keyboard';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { FREE_POSITION, RecycledList } from '@client/vek-component/list/RecycledList';
import { NumberInputProvider } from '@client/vek-component/number-input/NumberInputProvider';
import type { FlashListRef, ListRenderItem } from '@shopify/flash-list';
import { observer } from 'mobx-react-lite';
import { type ReactElement, useCallback, useMemo, useRef } from 'react';
import type { CoreBillFormStore } from '../CoreBillFormStore';
import type { ListRow } from '../lines/listRows';
import { type GoodsRowOptions, isCombinedRow, SkuListCell } from '../widgets/goods/SkuListCell';
import { useScannedRow } from './useScannedRow';

interface BillGoodsListProps {
  store: CoreBillFormStore;
  options?: GoodsRowOptions;
  /** They scroll with the rows. */
  head?: ReactElement;
  foot?: ReactElement;
  /** Keeps the rows in the middle of a pad. */
  isColumn?: boolean;
}

/** Leaves out the lines of folded styles and of combined rows, and what the form hides. */
function visibleRows(
  store: CoreBillFormStore,
  { isLineShown = () => true }: Pick<GoodsRowOptions, 'isLineShown'>,
): ListRow[] {
  let showsLines = true;
  return store.flattenList.filter((row) => {
    if (row.itemType === 'sep') return showsLines;
    if (row.itemType === 'sku') return showsLines && isLineShown(row);
    const isShown = row.details.some(isLineShown);
    showsLines = isShown && Boolean(row.isExpand) && !isCombinedRow(row, store);
    return isShown;
  });
}

/** The options with callbacks that keep their identity, so that a render of the form skips its rows. */
export function useStableOptions(options: GoodsRowOptions): GoodsRowOptions {
  const latest = useRef(options);
  latest.current = options;
  const { canEditPrice, isReadOnly, restNumLabel, originNumLabel, showWmsLocation } = options;
  const rendersLines = options.renderLine !== undefined;
  const deletesLines = options.onDeleteLine !== undefined;
  return useMemo(
    () => ({
      canEditPrice,
      isReadOnly,
      restNumLabel,
      originNumLabel,
      showWmsLocation,
      onPressItem: (row) => latest.current.onPressItem?.(row),
      onPressOneDetailItem: (line, index) => latest.current.onPressOneDetailItem?.(line, index),
      isLineLocked: (line) => latest.current.isLineLocked?.(line) ?? false,
      onLocationChange: (line) => latest.current.onLocationChange?.(line),
      rightItems: (line, index) => latest.current.rightItems?.(line, index) ?? [],
      styleItems: (row) => latest.current.styleItems?.(row) ?? [],
      lineNotes: (line) => latest.current.lineNotes?.(line) ?? [],
      styleLocations: (row) => latest.current.styleLocations?.(row) ?? '',
      styleNote: (row) => latest.current.styleNote?.(row) ?? '',
      styleMark: (row) => latest.current.styleMark?.(row),
      isLineShown: (line) => latest.current.isLineShown?.(line) ?? true,
      currentRow: () => latest.current.currentRow?.(),
      ...(deletesLines && { onDeleteLine: (line) => latest.current.onDeleteLine!(line) }),
      ...(rendersLines && { renderLine: (row) => latest.current.renderLine!(row) }),
    }),
    [canEditPrice, isReadOnly, restNumLabel, originNumLabel, showWmsLocation, rendersLines, deletesLines],
  );
}

const keyOf = (row: ListRow) => row.rowKey;
const typeOf = (row: ListRow) => row.itemType;

/** The goods rows of a bill, recycled. */
export const BillGoodsList = observer(function BillGoodsList({
  store,
  head,
  foot,
  isColumn,
  ...props
}: BillGoodsListProps) {
  const options = useStableOptions(props.options ?? {});
  const renderRow: ListRenderItem<ListRow> = useCallback(
    ({ item }) => <SkuListCell {...options} info={item} store={store} />,
    [options, store],
  );
  const rows = visibleRows(store, options);
  const list = useRef<FlashListRef<ListRow>>(null);
  useScannedRow(list, store, options);

  // Joined, so that the inputs keep their provider's value while only quantities change.
  const lines = options.renderLine ? rows.filter(({ itemType }) => itemType === 'sku') : [];
  const keys = lines.map(keyOf).join(' ');
  const inputs = useMemo(() => ({ infoArr: [], flattenKeyArr: keys.split(' ') }), [keys]);

  const goods = (
    <RecycledList
      ref={list}
      data={rows}
      renderItem={renderRow}
      keyExtractor={keyOf}
      getItemType={typeOf}
      contentContainerStyle={isColumn ? pageColumn : undefined}
      drawDistance={store.usertStore.distance}
      maintainVisibleContentPosition={FREE_POSITION}
      ListHeaderComponent={head}
      ListFooterComponent={foot}
      keyboardShouldPersistTaps="handled"
      renderScrollComponent={KeyboardAwareScrollView}
      bounces={false}
      showsVerticalScrollIndicator={false}
    />
  );
  return options.renderLine ? <NumberInputProvider info={inputs}>{goods}</NumberInputProvider> : goods;
});
