/*
 * Wraps the gesture library's swipeable row and narrows its methods to a handle that has only
 * `close`.
 */
import Swipeable from 'react-native-gesture-handler/ReanimatedSwipeable';
import type { SwipeRowProps } from './types';

/** A row that slides to the left and shows its actions. */
export function SwipeRow({ ref, enabled, renderActions, onDragStart, children }: SwipeRowProps) {
  return (
    <Swipeable
      ref={(methods) => {
        // React passes null when the row unmounts, so the caller's ref becomes null too, whether
        // it is a function or an object.
        const handle = methods && { close: () => methods.close() };
        if (typeof ref === 'function') ref(handle);
        else if (ref) ref.current = handle;
      }}
      enabled={enabled}
      overshootRight={false}
      onSwipeableOpenStartDrag={onDragStart}
      onSwipeableCloseStartDrag={onDragStart}
      renderRightActions={renderActions}
    >
      {children}
    </Swipeable>
  );
}
