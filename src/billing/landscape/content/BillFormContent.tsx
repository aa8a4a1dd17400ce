/*
 * Lays out the line area: column heads above a recycled list of style rows and their lines.
 * BillFormContent measures its own width, decides which optional columns are shown, and puts them
 * into one memoised area object together with the store, the row options and the edit callbacks.
 * Heads and rows both read that object, and the list's render function depends on its identity, so
 * anything unstable put into it would make the rows render again. Rows takes its data from the
 * store and scrolls to a style that was added.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { sameId } from '@client/base/util/sameId';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { FREE_POSITION, RecycledList } from '@client/vek-component/list/RecycledList';
import { scrollBarSpace } from '@client/vek-component/list/scrollBarSpace';
import { showRow } from '@client/vek-component/list/showRow';
import { EText } from '@client/vek-component/text/EText';
import type { FlashListRef, ListRenderItem } from '@shopify/flash-list';
import { observer } from 'mobx-react-lite';
import { type ReactElement, useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { BillInputBlock } from '@/components/bill-input-block/BillInputBlock';
import { useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { CoreBillFormStore } from '../../CoreBillFormStore';
import { DISCOUNT_KEY } from '../../items/billDiscount';
import type { LineRow, StyleRow } from '../../lines/listRows';
import { useStableOptions } from '../../screen/BillGoodsList';
import { isStyleRow, useScannedRow } from '../../screen/useScannedRow';
import { type GoodsRowOptions, showsMoney } from '../../widgets/goods/SkuListCell';
import type { LineEditOptions } from '../PaneOptions';
import { BillCellHeader } from './BillCellHeader';
import { BillCellItem } from './BillCellItem';
import { getStyles } from './contentStyles';
import type { LineArea } from './LineArea';

/**
 * The itemType tells the two apart: "spu" marks a style row, and everything else is treated as a
 * line.
 */
type Row = StyleRow | LineRow;

/** In a narrower area a style's picture would leave too little room for its number. */
const WIDTH_WITH_PICTURE = 560;

interface BillFormContentProps {
  store: CoreBillFormStore;
  rows?: GoodsRowOptions;
  edits: LineEditOptions;
  /** Receives a typed bill discount. */
  updateMainDiscount(text: string): void;
  /** Scrolls with the rows. */
  foot?: ReactElement;
}

/** The options with callbacks that keep their identity, so that a render of the form skips its rows. */
function useStableEdits(edits: LineEditOptions): LineEditOptions {
  // Rewritten on each render, so the memoised callbacks below reach the newest options although
  // they were created earlier.
  const latest = useRef(edits);
  latest.current = edits;
  const { isOnlyReturnGoods, noBeNegative } = edits;
  // The two flags are plain values that rows read directly, so a change of either must give a new
  // object. A new callback needs none, as it is reached through the ref.
  return useMemo(
    () => ({
      isOnlyReturnGoods,
      noBeNegative,
      skuDidChanged: (...change) => latest.current.skuDidChanged(...change),
      // Since this wrapper always exists, it has to supply the answer for a missing check itself:
      // the line may then be priced, the same default as in priceEditable.
      canEditPriceOf: (line) => latest.current.canEditPriceOf?.(line) ?? true,
    }),
    [isOnlyReturnGoods, noBeNegative],
  );
}

/** The line area of the left pane: the bill's lines by style, edited in place. */
export const BillFormContent = observer(function BillFormContent({ store, ...props }: BillFormContentProps) {
  const styles = useStyles(getStyles);
  const rows = useStableOptions(props.rows ?? {});
  const edits = useStableEdits(props.edits);
  const money = showsMoney(store);
  const discount = money && store.shouldShowGoodsDiscount;
  const { fontFunScaling } = useTheme();
  // Infinity stands for "not measured yet": the first render counts as wide enough for pictures,
  // and onLayout then brings the real width.
  const [width, setWidth] = useState(Number.POSITIVE_INFINITY);
  // Without the money columns a picture fits at any width. With them the limit goes through
  // fontFunScaling, just as the column widths do, so both follow the font size.
  const picture = !money || width >= fontFunScaling(WIDTH_WITH_PICTURE);
  // The width itself is not a dependency, only the decision drawn from it. A resize that stays on
  // one side of the limit therefore keeps the area object and leaves the rows alone.
  const area = useMemo(
    () => ({ store, rows, edits, columns: { picture, money, discount } }),
    [store, rows, edits, picture, money, discount],
  );
  return (
    <View style={styles.area} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
      <ColumnHeads area={area} updateMainDiscount={props.updateMainDiscount} />
      <Rows area={area} foot={props.foot} />
    </View>
  );
});

const ColumnHeads = observer(function ColumnHeads({
  area: { store, columns },
  updateMainDiscount,
}: { area: LineArea } & Pick<BillFormContentProps, 'updateMainDiscount'>) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  // The field for the bill's discount appears only if the store has this item and it is not
  // hidden. A disabled item stays visible but loses the underline and link colour.
  const discount = store.fromItemsMap.get(DISCOUNT_KEY);
  // Uses the same width style per column as FigureCell, which keeps each head above its figures.
  const head = (column: 'num' | 'price' | 'discount' | 'total', title: string) => (
    <EText numberOfLines={1} style={[styles.caption, styles.figure, styles[column]]}>
      {title}
    </EText>
  );
  // The order and conditions of these columns must match those in BillCellHeader and BillCellItem,
  // or heads and figures drift apart. The empty View at the end stands above the row buttons and
  // is as wide as they are.
  return (
    <View style={[styles.row, styles.heads, own.besideBar, scrollBarSpace]}>
      <View style={styles.names}>
        <EText style={styles.caption}>{t('_billing.styleCount', { count: store.spus.length })}</EText>
        {discount && !discount.hidden && (
          <View style={styles.row}>
            <EText style={styles.caption}>{discount.title}</EText>
            <BillInputBlock
              testID={`item_${DISCOUNT_KEY}`}
              accessibilityLabel={discount.title}
              value={store.maindiscountValue}
              disabled={discount.disabled}
              isNegative={false}
              labelStyle={!discount.disabled && [styles.link, own.editable]}
              fromViewStyle={own.discount}
              onValueChange={updateMainDiscount}
            />
          </View>
        )}
      </View>
      {head('num', t('num'))}
      {columns.money && head('price', t('price'))}
      {columns.discount && head('discount', t('discount'))}
      {columns.money && head('total', t('money'))}
      <View style={own.actionHead} />
    </View>
  );
});

/**
 * Both functions live outside the component, so the list is given the same ones on each render.
 */
const keyOf = (row: Row) => row.rowKey;
/**
 * Lets the list reuse a cell for a row of the same kind, as style rows and lines are built
 * differently.
 */
const typeOf = (row: Row) => row.itemType;

const Rows = observer(function Rows({ area, foot }: { area: LineArea } & Pick<BillFormContentProps, 'foot'>) {
  const { t } = useTranslation();
  const { store } = area;
  const list = useRef<FlashListRef<Row>>(null);
  // A style row always stays, a line only while its isExpand is set. A style with three lines thus
  // takes four rows when unfolded and one when folded.
  const rows = store.lineRows.filter((row) => row.itemType === 'spu' || row.isExpand);
  const renderRow: ListRenderItem<Row> = useCallback(
    ({ item }) =>
      item.itemType === 'spu' ? (
        <BillCellHeader spu={item} area={area} />
      ) : (
        <BillCellItem row={item} area={area} />
      ),
    [area],
  );

  useScannedRow(list, store, area.rows);

  // A style that was just added is brought into view.
  const styleRows = rows.filter((row) => row.itemType === 'spu');
  // The keys of the style rows at the last run of the effect. It is a ref because storing them
  // must not cause another render; before the first run it is undefined, which gives an empty set.
  const shownKeys = useRef<string[]>(undefined);
  // Has no dependency list and so runs after each render. The new keys are stored before anything
  // is decided, so that each run compares with the one just before it.
  useEffect(() => {
    const before = new Set(shownKeys.current);
    shownKeys.current = styleRows.map(keyOf);
    // Only a growth by exactly one counts as an added style: going from 4 to 5 scrolls, going from
    // 4 to 7 does not. The size check below also leaves out the step from 0 to 1, where there was
    // nothing to compare with.
    const added = styleRows.length === before.size + 1 && styleRows.find((row) => !before.has(row.rowKey));
    if (added && before.size) {
      const styleId = added.mat_propdres_styleid;
      showRow<Row>(list, (row) => sameId(row.mat_propdres_styleid, styleId), isStyleRow);
    }
  });

  return (
    <RecycledList
      ref={list}
      data={rows}
      renderItem={renderRow}
      keyExtractor={keyOf}
      getItemType={typeOf}
      drawDistance={store.usertStore.distance}
      maintainVisibleContentPosition={FREE_POSITION}
      keyboardShouldPersistTaps="handled"
      ListFooterComponent={foot}
      ListEmptyComponent={<EmptyView desc={t('bill.pickFromList')} />}
    />
  );
});

const own = StyleSheet.create({
  actionHead: { width: 44 },
  /** Only a clipped view keeps the space of a scroll bar free, as the rows below do. */
  besideBar: { overflow: 'hidden' },
  discount: { minWidth: 44 },
  editable: { textDecorationLine: 'underline' },
});
