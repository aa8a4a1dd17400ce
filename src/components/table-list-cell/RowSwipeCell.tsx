import { SwipeCell } from '@client/vek-component/list/SwipeCell';
import { type ComponentProps, useRef } from 'react';
import { View } from 'react-native';
import type { CellAction, RowKey } from './TableListCellItem';

interface RowSwipeCellProps extends ComponentProps<typeof SwipeCell<CellAction>> {
  rowKey?: RowKey | null;
}

/**
 * The actions behind a list's row. Lists draw the next record in a row that has left the window: one that was touched
 * is made anew then, or it would show another record's actions as swiped open.
 */
export function RowSwipeCell({ rowKey, ...props }: RowSwipeCellProps) {
  const row = useRef({ rowKey, turn: 0, isTouched: false });
  if (row.current.rowKey !== rowKey) {
    const { turn, isTouched } = row.current;
    row.current = { rowKey, turn: isTouched ? turn + 1 : turn, isTouched: false };
  }

  // Asked about every touch before anybody takes it; "false" leaves it to the others.
  function noteTouch() {
    row.current.isTouched = true;
    return false;
  }

  return (
    <View onStartShouldSetResponderCapture={noteTouch}>
      <SwipeCell key={row.current.turn} {...props} />
    </View>
  );
}
