import { SwipeCell } from '@client/vek-component/list/SwipeCell';
import { type ComponentProps, useRef } from 'react';
import { View } from 'react-native';
import type { CellAction, RowKey } from './TableListCellItem';

interface RowSwipeCellProps extends ComponentProps<typeof SwipeCell<CellAction>> {
  rowKey?: RowKey | null;
}

/**
 * The swipe actions of a list row. Rows are recycled, so one that was touched is remounted for the next
 * record. Otherwise that record would appear swiped open.
 */
export function RowSwipeCell({ rowKey, ...props }: RowSwipeCellProps) {
  const row = useRef({ rowKey, turn: 0, isTouched: false });
  if (row.current.rowKey !== rowKey) {
    const { turn, isTouched } = row.current;
    row.current = { rowKey, turn: isTouched ? turn + 1 : turn, isTouched: false };
  }

  // Called for every touch before a responder claims it. Returning false lets the others handle it.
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
