import { slideModal } from '@client/base/dialogs/slideModal';
import { sheetColumn } from '../theme/sheetColumn';
import { BottomMenusView } from './BottomMenusView';

export interface BottomMenus {
  topTitle?: string;
  options: readonly string[];
}

/** A sheet of option chips at the bottom edge; `onCancel` tells that it went without a choice. */
export function showBottomModalMenus(
  { topTitle, options }: BottomMenus,
  onSelect: (index: number) => void,
  onCancel?: () => void,
): void {
  let chosen = false;
  const sheet = slideModal.show(
    <BottomMenusView
      topTitle={topTitle}
      options={options}
      onCancel={() => sheet.hide()}
      onSelect={(index) => {
        chosen = true;
        sheet.hide();
        onSelect(index);
      }}
    />,
    {
      isSwipeable: true,
      containerStyle: sheetColumn,
      onModalDidHidden: () => {
        if (!chosen) onCancel?.();
      },
    },
  );
}
