import { createContext, type ReactElement } from 'react';

/** Shows pop-ups inside a pane instead of above the whole window. */
export interface PaneOverlay {
  /** Where the overlay lies on the screen; fails when it can't be measured. */
  getOrigin(): Promise<{ pageX: number; pageY: number }>;
  show(element: ReactElement): void;
  hide(): void;
}

export const PaneOverlayContext = createContext<PaneOverlay | null>(null);
