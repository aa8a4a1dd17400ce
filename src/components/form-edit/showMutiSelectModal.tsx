import { slideModal } from '@client/base/dialogs/slideModal';
import { Keyboard } from 'react-native';
import { optionId } from './formItem';
import { MultiSelectModalContent } from './MultiSelectModalContent';

interface MutiSelectOptions<Option> {
  title?: string;
  options: readonly Option[];
  /** The fields that hold an option's label and its value. */
  mapKey: { title: keyof Option; value: keyof Option };
  /** The values that are checked at first. */
  value: readonly (string | number)[];
  /** Called on confirmation with the checked values as strings, in the order in which they were checked. */
  onChange(values: string[]): void;
}

/** Shows a sheet in which several options can be checked. */
export function showMutiSelectModal<Option>({
  title,
  options,
  mapKey,
  value,
  onChange,
}: MutiSelectOptions<Option>) {
  const entries = options.map((option) => ({
    id: String(option[mapKey.value]),
    name: String(option[mapKey.title]),
  }));
  Keyboard.dismiss();
  slideModal.show(
    <MultiSelectModalContent
      title={title}
      options={entries}
      checkedItems={value.flatMap((checked) => entries.find(({ id }) => id === String(checked)) ?? [])}
      onConfirm={(checked) => {
        onChange(checked.map(optionId));
        slideModal.hide();
      }}
    />,
    { maskClosable: false },
  );
}
