/*
 * Shows the chosen options as joined names and opens a sheet to change them. Opening turns the ids
 * in `paramValue` back into options; confirming writes names and ids in the same order and closes
 * the sheet.
 */
import { slideModal } from '@client/base/dialogs/slideModal';
import { FormEditCell } from '@client/vek-component/form-edit-cell/FormEditCell';
import { Keyboard } from 'react-native';
import { type FormOption, optionId, optionName, sameValue } from '../formItem';
import { MultiSelectModalContent } from '../MultiSelectModalContent';
import { ClearButton } from './CellButtons';
import { cellPropsOf, type FormCellProps, textOf } from './FormCellProps';

/** Several values, checked in a sheet. */
export function MultiSelectItemCell({ item, store }: FormCellProps) {
  const { dropdownItems = [] } = item;
  const value = textOf(item.value);

  // Options 3 "Red" and 5 "Blue" give the value "Red,Blue" and the `paramValue` "3,5".
  function confirm(checked: FormOption[]) {
    store.updateItemPropsForKey(item.key, {
      value: checked.map(optionName).join(','),
      paramValue: checked.map(optionId).join(','),
    });
    slideModal.hide();
  }

  function open() {
    Keyboard.dismiss();
    // The ids are split first so that whole ids are compared: "12" does not check option "1". An
    // id that has no option in `dropdownItems` is left out of the checked ones.
    const chosen = textOf(item.paramValue).split(',');
    slideModal.show(
      <MultiSelectModalContent
        title={item.title}
        options={dropdownItems}
        checkedItems={dropdownItems.filter((option) => chosen.includes(optionId(option)))}
        onConfirm={confirm}
      />,
      { maskClosable: false },
    );
  }

  function clear() {
    store.updateItemPropsForKey(item.key, sameValue(''));
    item.onSelected?.();
  }

  return (
    <FormEditCell
      {...cellPropsOf(item)}
      value={value}
      valueAction={value && !item.disabled ? <ClearButton slopX={20} onPress={clear} /> : undefined}
      onValueClick={open}
    />
  );
}
