import { createContext, useContext } from 'react';

/** Width of the pane that a screen is drawn in; null outside a pane. */
export const PaneWidthContext = createContext<number | null>(null);

export function usePaneWidth(): number | null {
  return useContext(PaneWidthContext);
}
