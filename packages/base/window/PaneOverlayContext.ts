import { createContext, type ReactElement } from 'react';

/** Shows pop-ups inside a pane instead of above the whole window. */
export interface PaneOverlay {
  /** The overlay's position on the screen. Rejects if it cannot be measured. */
  getOrigin(): Promise<{ pageX: number; pageY: number }>;
  show(element: ReactElement): void;
  hide(): void;
}

export const PaneOverlayContext = createContext<PaneOverlay | null>(null);
