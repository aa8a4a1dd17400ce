import type { LayerHandle } from '@client/base/dialogs/layers';
import { openChoiceSheet } from '../bottom-menus/openChoiceSheet';
import { OptionPickerView, type OptionPickerViewProps, type PickerOption } from './OptionPickerView';

interface OptionPicker<Option extends PickerOption>
  extends Omit<OptionPickerViewProps<Option>, 'onChoose' | 'onCancel'> {
  /** Receives the original option object. */
  confirmHandler(option: Option): void;
  cancelHandler?(): void;
}

let shown: LayerHandle | undefined;

/** A titled bottom sheet with a list of options, for choices too long for chips. It closes itself. */
export const optionPickerModal = {
  show<Option extends PickerOption>({ confirmHandler, cancelHandler, ...list }: OptionPicker<Option>): void {
    shown = openChoiceSheet<Option>({
      render: (choose, cancel) => <OptionPickerView {...list} onChoose={choose} onCancel={cancel} />,
      onChoose: confirmHandler,
      onCancel: cancelHandler,
    });
  },

  /** Closes the list, and nothing else that is open. */
  dismiss(): void {
    shown?.hide();
  },
};
