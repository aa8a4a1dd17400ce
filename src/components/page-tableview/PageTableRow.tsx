import { memo, type RefObject } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { TableListCell } from '@/components/table-list-cell/TableListCell';
import { TableListCellClassic } from '@/components/table-list-cell/TableListCellClassic';
import type {
  CellAction,
  MoreAction,
  TableListCellItem,
} from '@/components/table-list-cell/TableListCellItem';
import { TableListGoodsCell } from '@/components/table-list-cell/TableListGoodsCell';

/** A page's handlers for presses in a row. */
export interface RowHandlers<Row extends object> {
  onItemClick?(row: TableListCellItem<Row>): void;
  onSwipeItemClick?(row: TableListCellItem<Row>, action: CellAction): void;
  /** An action of a goods row. Takes precedence over `onSwipeItemClick`, except in the older style. */
  onActionItemClick?(row: TableListCellItem<Row>, action: CellAction): void;
  onMoreActionItemClick?(action: MoreAction, row: TableListCellItem<Row>): void;
  onClickTitle?(row: TableListCellItem<Row>): void;
  /** The top-right action of goods. */
  onItemTopRightClick?(row: TableListCellItem<Row>): void;
  onExpandItemClick?(row: TableListCellItem<Row>): void;
  onSheetItemClick?(row: TableListCellItem<Row>): void;
  onCheckedClick?(row: TableListCellItem<Row>, checked: boolean): void;
}

interface PageTableRowProps {
  item: TableListCellItem;
  /** A ref to the latest handlers, so that rows don't re-render when the page creates new ones. */
  handlers: RefObject<RowHandlers<object>>;
  selected: boolean;
  disabled: boolean;
  checkbox?: boolean;
  oldStyle?: boolean;
  divide?: boolean;
  numberOfLine?: number;
  style?: StyleProp<ViewStyle>;
  sheetText?: string;
  detailInSheet?: boolean;
}

/** A row of a list page. Re-renders only when the row itself changes. */
export const PageTableRow = memo(function PageTableRow(props: PageTableRowProps) {
  const { item, handlers, selected, checkbox } = props;
  const given = handlers.current;
  const shared = {
    item,
    selected,
    checkbox,
    onClick: given.onItemClick && (() => handlers.current.onItemClick?.(item)),
    onClickTitle: given.onClickTitle && (() => handlers.current.onClickTitle?.(item)),
    onExpandItemClick: () => handlers.current.onExpandItemClick?.(item),
    onCheckedClick: (checked: boolean) => handlers.current.onCheckedClick?.(item, checked),
    onSwipeItemClick: (_row: TableListCellItem, action: CellAction) =>
      handlers.current.onSwipeItemClick?.(item, action),
  };
  if (item.hasGoodsInfo) {
    return (
      <TableListGoodsCell
        {...shared}
        {...(given.onActionItemClick &&
          !props.oldStyle && {
            onSwipeItemClick: (_row: TableListCellItem, action: CellAction) =>
              handlers.current.onActionItemClick?.(item, action),
          })}
        newStyle={Boolean(item.headerItem)}
        sheetText={props.sheetText}
        detailInSheet={props.detailInSheet}
        onTopRightClick={() => handlers.current.onItemTopRightClick?.(item)}
        onSheetItemClick={() => handlers.current.onSheetItemClick?.(item)}
      />
    );
  }
  const { disabled, divide, numberOfLine, style } = props;
  const card = { ...shared, disabled, divide, numberOfLine, style };
  if (props.oldStyle) {
    return (
      <TableListCellClassic
        {...card}
        detailInSheet={props.detailInSheet}
        onCheckedClick={(_key, checked) => shared.onCheckedClick(checked)}
      />
    );
  }
  return (
    <TableListCell
      {...card}
      onMoreActionItemClick={
        given.onMoreActionItemClick && ((action) => handlers.current.onMoreActionItemClick?.(action, item))
      }
    />
  );
});
