import { createContext, useContext } from 'react';

/** Width of the enclosing pane; null outside a pane. */
export const PaneWidthContext = createContext<number | null>(null);

export function usePaneWidth(): number | null {
  return useContext(PaneWidthContext);
}
