import type { ReactNode, Ref } from 'react';

export interface SwipeRowHandle {
  close(): void;
}

export interface SwipeRowProps {
  ref?: Ref<SwipeRowHandle>;
  enabled: boolean;
  /** What lies under the row's right side. */
  renderActions(): ReactNode;
  /** A drag has begun: what follows is no press. */
  onDragStart(): void;
  children: ReactNode;
}
