import { ignoreClickOfDrag } from '@client/base/util/ignoreClickOfDrag';
import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Animated, { type AnimatedRef, useAnimatedRef } from 'react-native-reanimated';
import Sortable from 'react-native-sortables';

export interface SortableGridProps {
  cells: string[];
  columns: number;
  gap: number;
  /** A fixed cell keeps its place while others are dragged. */
  isFixed(cell: string): boolean;
  renderCell(cell: string): ReactNode;
  onSorted(cells: string[]): void;
  /** Called when a drag starts and when it ends. */
  onDragChange?(isDragging: boolean): void;
}

/** A grid whose cells can be reordered by dragging. */
export function SortableGrid(
  props: SortableGridProps & { scrollableRef?: AnimatedRef<Animated.ScrollView> },
) {
  const { cells, columns, gap, isFixed, renderCell, onSorted, onDragChange } = props;
  return (
    <Sortable.Grid
      columns={columns}
      rowGap={gap}
      columnGap={gap}
      data={cells}
      customHandle
      // A row as wide as the list moves only up and down.
      overDrag={columns === 1 ? 'vertical' : 'both'}
      scrollableRef={props.scrollableRef}
      renderItem={({ item }) => (
        <Sortable.Handle mode={isFixed(item) ? 'fixed-order' : 'draggable'}>
          {renderCell(item)}
        </Sortable.Handle>
      )}
      onDragStart={() => {
        // The cell follows the pointer, so it would take the click as a press.
        ignoreClickOfDrag();
        onDragChange?.(true);
      }}
      onDragEnd={({ data, fromIndex, toIndex }) => {
        onDragChange?.(false);
        if (fromIndex !== toIndex) onSorted(data);
      }}
    />
  );
}

/** For a grid longer than the screen: it scrolls, also while a cell is dragged to its edge. */
export function ScrollingSortableGrid({
  contentStyle,
  ...grid
}: SortableGridProps & { contentStyle?: StyleProp<ViewStyle> }) {
  const scrollableRef = useAnimatedRef<Animated.ScrollView>();
  return (
    <Animated.ScrollView ref={scrollableRef} contentContainerStyle={contentStyle}>
      <SortableGrid {...grid} scrollableRef={scrollableRef} />
    </Animated.ScrollView>
  );
}
