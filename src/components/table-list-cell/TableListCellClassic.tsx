/*
 * Lays out the classic row inside a `RowSwipeCell`: header, divider and fields in the pressable
 * body, then the expand link and table below it. Unlike `TableListCell`, it picks no figure, so
 * all content items go to `CellContent`. It holds no state of its own, and the owner answers
 * `onExpandItemClick` by changing `item.isExpand` or, with `detailInSheet`, by opening the sheet
 * itself.
 */
import { DividerLineH } from '@client/vek-component/layout/dividers';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { getSplitStyles } from '@/components/split-view/splitStyles';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { CellContent } from './CellContent';
import { CellHeader } from './CellHeader';
import { ExpandSection } from './ExpandSection';
import { RowBody } from './RowBody';
import { RowSwipeCell } from './RowSwipeCell';
import type { CellAction, RowCellProps, TableListCellItem } from './TableListCellItem';

/**
 * `Row` is the type of the record behind the row, which `item.originData` carries.
 */
export interface TableListCellClassicProps<Row extends object = object> extends RowCellProps {
  item: TableListCellItem<Row>;
  /** Spaces the content items apart instead of two per line. */
  spread?: boolean;
  /** Shows a link for `TableCellExpandSlide` instead of the inline table. */
  detailInSheet?: boolean;
  /**
   * Gets the wanted state, the opposite of the current one, along with the row's key and record,
   * so one handler can serve all rows.
   */
  onCheckedClick?(key: TableListCellItem['key'], checked: boolean, record: Row): void;
  onSwipeItemClick?(item: TableListCellItem<Row>, action: CellAction): void;
  onClickTitle?(item: TableListCellItem<Row>): void;
}

/** The older list row: it expands in place, and all its actions are behind a swipe. */
export const TableListCellClassic = memo(function TableListCellClassic(props: TableListCellClassicProps) {
  // `memo` skips a render when all props are the same references, so an expanded or checked row
  // needs a new `item` object, not a changed one.
  const {
    item,
    selected = false,
    disabled,
    checkbox,
    onClickTitle,
    onCheckedClick,
    onSwipeItemClick,
  } = props;
  const styles = useStyles(getStyles);
  const theme = useTheme();
  // A missing `checked` counts as unchecked, so the first press reports true.
  const isChecked = item.checked ?? false;
  // The swipe wrapper is there even when the action list is empty, which keeps the element tree
  // the same as actions come and go.
  return (
    <RowSwipeCell
      rowKey={item.key}
      rightItems={item.swipeoutItems ?? []}
      onSwipeItemClick={(action) => onSwipeItemClick?.(item, action)}
    >
      <View style={[styles.cell, props.style, selected && getSplitStyles(theme).splitSelectedSwipeContent]}>
        <RowBody disabled={disabled} style={styles.body} onPress={props.onClick}>
          <CellHeader
            item={item}
            classic
            checkbox={checkbox}
            onClickTitle={onClickTitle && (() => onClickTitle(item))}
            onCheckedClick={onCheckedClick && (() => onCheckedClick(item.key, !isChecked, item.originData))}
          />
          {item.header && !item.header.singleLine && <DividerLineH />}
          <CellContent
            layout={props.spread ? 'spread' : 'halves'}
            items={item.contentItems ?? []}
            numberOfLine={props.numberOfLine}
          />
        </RowBody>
        <View style={styles.foot}>
          <ExpandSection
            item={item}
            inSheet={props.detailInSheet}
            selected={selected}
            onExpandItemClick={props.onExpandItemClick}
          />
        </View>
        {props.divide && <DividerLineH />}
      </View>
    </RowSwipeCell>
  );
});

/**
 * The space below the row belongs to `foot`, which is always drawn. That is why `body` has only
 * top padding, and a row without expandable lines still ends with 10 of space.
 */
const getStyles = ({ colors, space }: Theme) =>
  StyleSheet.create({
    cell: { backgroundColor: colors.primaryBackgroundColor },
    foot: { paddingHorizontal: space.hSpacingSm, paddingBottom: 10, gap: 6 },
    body: { minHeight: 50, paddingHorizontal: space.hSpacingSm, paddingTop: 10, gap: 6 },
  });
