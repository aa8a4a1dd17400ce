import { BottomMenusView } from './BottomMenusView';
import { openChoiceSheet } from './openChoiceSheet';

export interface BottomMenus {
  topTitle?: string;
  options: readonly string[];
}

/** A bottom sheet of option chips. `onCancel` is called if it closes without a choice. */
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
