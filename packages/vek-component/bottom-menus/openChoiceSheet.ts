import type { LayerHandle } from '@client/base/dialogs/layers';
import { slideModal } from '@client/base/dialogs/slideModal';
import { sheetColumn } from '@client/ui/theme/sheetColumn';
import type { ReactElement } from 'react';

interface ChoiceSheet<Choice> {
  render(choose: (choice: Choice) => void, cancel: () => void): ReactElement;
  onChoose(choice: Choice): void;
  /** The user closed the sheet without a choice. */
  onCancel?(): void;
  /** Turn off for long lists, where the same gesture scrolls. */
  isSwipeable?: boolean;
}

/** Opens a bottom sheet that closes on the first choice. */
export function openChoiceSheet<Choice>(sheet: ChoiceSheet<Choice>): LayerHandle {
  let isSettled = false;
  const hide = () => {
    isSettled = true;
    return layer.hide();
  };
  const choose = (choice: Choice) => {
    if (isSettled) return;
    hide();
    sheet.onChoose(choice);
  };
  const layer = slideModal.show(
    sheet.render(choose, () => layer.hide()),
    {
      isSwipeable: sheet.isSwipeable,
      containerStyle: sheetColumn,
      onModalDidHidden: () => {
        if (!isSettled) sheet.onCancel?.();
      },
    },
  );
  return { hide };
}
