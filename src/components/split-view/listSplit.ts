import { Keyboard } from 'react-native';
import type { Navigation } from '@/core/navigation/Navigation';
import type { RouteName, RouteParams } from '@/core/navigation/RouteParamList';
import type { SplitPane } from './useSplitPane';

/** Lists that open an editable bill are not split for users who may edit it, because the form needs the space. */
export type SplitKind = 'normal' | 'bill-editable';

export interface ListSplitConditions {
  horizontalMode: boolean;
  listSplitOn: boolean;
  kind: SplitKind;
  canEditBill: boolean;
  /** A screen's own reason not to split. */
  extraBlock: boolean;
}

export function shouldUseListSplit(conditions: ListSplitConditions): boolean {
  const { horizontalMode, listSplitOn, kind, canEditBill, extraBlock } = conditions;
  if (kind === 'bill-editable' && canEditBill) return false;
  return horizontalMode && listSplitOn && !extraBlock;
}

/** Opens a row's detail beside the list. Returns false if the caller must navigate itself. */
export function openListDetail<Name extends RouteName>(
  { pane, openDetail }: Pick<SplitPane, 'pane' | 'openDetail'>,
  navigation: Pick<Navigation, 'navigate'>,
  enabled: boolean,
  route: Name,
  params: RouteParams<Name>,
  key?: string,
): boolean {
  if (!pane || !enabled) return false;
  // Scans for the detail would go into the search field of the list.
  Keyboard.dismiss();
  if (pane === 'right') navigation.navigate(route, params);
  else openDetail(route, params, key);
  return true;
}
