import type { ReactNode } from 'react';
import Sortable from 'react-native-sortables';

export interface SortableGridProps {
  cells: string[];
  columns: number;
  gap: number;
  /** A fixed cell keeps its place while others are dragged. */
  isFixed(cell: string): boolean;
  renderCell(cell: string): ReactNode;
  onSorted(cells: string[]): void;
}

/** A grid whose cells can be reordered by dragging. */
export function SortableGrid({ cells, columns, gap, isFixed, renderCell, onSorted }: SortableGridProps) {
  return (
    <Sortable.Grid
      columns={columns}
      rowGap={gap}
      columnGap={gap}
      data={cells}
      customHandle
      renderItem={({ item }) => (
        <Sortable.Handle mode={isFixed(item) ? 'fixed-order' : 'draggable'}>
          {renderCell(item)}
        </Sortable.Handle>
      )}
      onDragEnd={({ data, fromIndex, toIndex }) => {
        if (fromIndex !== toIndex) onSorted(data);
      }}
    />
  );
}
