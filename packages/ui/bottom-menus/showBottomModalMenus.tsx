import { BottomMenusView } from './BottomMenusView';
import { openChoiceSheet } from './openChoiceSheet';

export interface BottomMenus {
  topTitle?: string;
  options: readonly string[];
}

/** A sheet of option chips at the bottom edge; `onCancel` tells that it went without a choice. */
export function showBottomModalMenus(
  menus: BottomMenus,
  onSelect: (index: number) => void,
  onCancel?: () => void,
): void {
  openChoiceSheet<number>({
    render: (choose, cancel) => <BottomMenusView {...menus} onSelect={choose} onCancel={cancel} />,
    onChoose: onSelect,
    onCancel,
    isSwipeable: true,
  });
}
