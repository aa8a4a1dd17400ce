import type { ReactNode, Ref } from 'react';

export interface SwipeRowHandle {
  close(): void;
}

export interface SwipeRowProps {
  ref?: Ref<SwipeRowHandle>;
  enabled: boolean;
  /** The actions revealed at the row's right side. */
  renderActions(): ReactNode;
  /** Called when a drag starts, so that the gesture is not treated as a press. */
  onDragStart(): void;
  children: ReactNode;
}
