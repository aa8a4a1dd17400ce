import { createContext, useContext } from 'react';
import type { RouteName, RouteParams } from '@/core/navigation/RouteParamList';

/** What a list reports of its rows, so that the detail beside it never shows a row that is gone. */
export interface SplitSelection {
  /** The list's filter, sort or search changed. */
  onFilterChanged(): void;
  onListDataChanged(keys: string[]): void;
  onRemoved(key: string): void;
}

export interface SplitPane {
  /** Where the caller sits; null outside a split. */
  pane: 'left' | 'right' | null;
  paneWidth: number;
  /** Set by the enclosing split; while set, no split inside opens a second one. */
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
