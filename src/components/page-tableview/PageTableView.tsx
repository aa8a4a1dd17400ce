import type { ReactElement } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import type { CellAction, TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import type { PageTableBaseStore } from './PageTableBaseStore';

export interface PageTableViewProps<Row extends object> {
  store: PageTableBaseStore<Row, object>;
  onItemClick?(row: TableListCellItem<Row>): void;
  onSwipeItemClick?(row: TableListCellItem<Row>, action: CellAction): void;
  onAddBtnClick?(): void;
  /** The screen makes the first load itself. */
  subCompLoad?: boolean;
  /** Takes the place of the view's own filter drawer. */
  onFilterBtnClick?(): void;
  onClickTitle?(row: TableListCellItem<Row>): void;
  onItemTopRightClick?(row: TableListCellItem<Row>): void;
  onExpandItemClick?(row: TableListCellItem<Row>): void;
  sheetText?: string;
  onSheetItemClick?(row: TableListCellItem<Row>): void;
  /** Draws every row in place of the cells of the client. */
  onRenderItemHandler?(info: { item: TableListCellItem<Row>; index: number }): ReactElement | null;
  /** Rows can be checked; the sums are hidden meanwhile. */
  checkbox?: boolean;
  onCheckedClick?(row: TableListCellItem<Row>, checked: boolean): void;
  divide?: boolean;
  numberOfLine?: number;
  contanierStyle?: StyleProp<ViewStyle>;
  /** Puts something around the finished list, or in its place. */
  onRenderCustomList?(list: ReactElement, rows: readonly TableListCellItem<Row>[]): ReactElement;
  sortBarItemPaddingHorizontal?: number;
  onBottomItemsToggle?(unfolded: boolean): void;
}

/** A list page's body: search bar, sort bar, rows and sums of a store, and its filter drawer. */
export function PageTableView<Row extends object>(_props: PageTableViewProps<Row>): never {
  throw new Error('PageTableView is not written yet');
}
