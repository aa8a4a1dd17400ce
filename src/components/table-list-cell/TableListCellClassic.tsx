import { DividerLineH } from '@client/vek-component/layout/dividers';
import { memo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { getSplitStyles } from '@/components/split-view/splitStyles';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { CellContent } from './CellContent';
import { CellHeader } from './CellHeader';
import { ExpandSection } from './ExpandSection';
import { RowSwipeCell } from './RowSwipeCell';
import type { CellAction, RowCellProps, TableListCellItem } from './TableListCellItem';

export interface TableListCellClassicProps<Row extends object = object> extends RowCellProps {
  item: TableListCellItem<Row>;
  /** Spaces the content items apart instead of two per line. */
  spread?: boolean;
  /** Shows a link for `TableCellExpandSlide` instead of the inline table. */
  detailInSheet?: boolean;
  onCheckedClick?(key: TableListCellItem['key'], checked: boolean, record: Row): void;
  onSwipeItemClick?(item: TableListCellItem<Row>, action: CellAction): void;
  onClickTitle?(item: TableListCellItem<Row>): void;
}

/** The older list row: it expands in place, and all its actions are behind a swipe. */
export const TableListCellClassic = memo(function TableListCellClassic(props: TableListCellClassicProps) {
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
  const isChecked = item.header?.checked ?? item.checked ?? false;
  return (
    <RowSwipeCell
      rowKey={item.key}
      rightItems={item.swipeoutItems ?? []}
      onSwipeItemClick={(action) => onSwipeItemClick?.(item, action)}
    >
      <View style={[styles.cell, props.style, selected && getSplitStyles(theme).splitSelectedSwipeContent]}>
        <Pressable disabled={disabled || !props.onClick} style={styles.body} onPress={props.onClick}>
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
          <ExpandSection
            item={item}
            inSheet={props.detailInSheet}
            selected={selected}
            onExpandItemClick={props.onExpandItemClick}
          />
        </Pressable>
        {props.divide && <DividerLineH />}
      </View>
    </RowSwipeCell>
  );
});

const getStyles = ({ colors, space }: Theme) =>
  StyleSheet.create({
    cell: { backgroundColor: colors.primaryBackgroundColor },
    body: { minHeight: 60, paddingHorizontal: space.hSpacingSm, paddingVertical: 10, gap: 6 },
  });
