/*
 * Connects a form item to `DatePickerCell`: its value is shown as text, and a picked date is
 * stored under the item's key through `sameValue`.
 */
import { DatePickerCell } from '../DatePickerCell';
import { sameValue } from '../formItem';
import { type FormCellProps, textOf } from './FormCellProps';

export function DateItemCell({ item, store }: FormCellProps) {
  return (
    <DatePickerCell
      title={item.title}
      value={textOf(item.value)}
      placeholder={item.placeholder}
      isRequired={item.isRequired}
      disabled={item.disabled}
      onChange={(date) => store.updateItemPropsForKey(item.key, sameValue(date))}
    />
  );
}
