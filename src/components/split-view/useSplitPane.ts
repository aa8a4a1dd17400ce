import { createContext, useContext } from 'react';
import type { RouteName, RouteParams } from '@/core/navigation/RouteParamList';

/** List changes that are reported to the split view, so that the detail never shows a removed row. */
export interface SplitSelection {
  /** The list's filter, sort or search changed. */
  onFilterChanged(): void;
  onListDataChanged(keys: string[]): void;
  onRemoved(key: string): void;
}

export interface SplitPane {
  /** The caller's pane; null outside a split view. */
  pane: 'left' | 'right' | null;
  paneWidth: number;
  /** Set by the enclosing split view, to prevent a nested one. */
  collapsed: boolean;
  /** Key of the row whose detail is shown. */
  selectedKey?: string;
  selection: SplitSelection;
  openDetail<Name extends RouteName>(route: Name, params: RouteParams<Name>, key?: string): void;
}

const nothing = () => {};

export const SplitPaneContext = createContext<SplitPane>({
  pane: null,
  paneWidth: 0,
  collapsed: false,
  selection: { onFilterChanged: nothing, onListDataChanged: nothing, onRemoved: nothing },
  openDetail: nothing,
});

export function useSplitPane(): SplitPane {
  return useContext(SplitPaneContext);
}
