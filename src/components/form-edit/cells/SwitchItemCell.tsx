/*
 * Renders a boolean item as a switch and stores each toggle as both the displayed and the sent
 * value.
 */
import { Switch } from '@client/ui/switch/Switch';
import { FormEditCell } from '@client/vek-component/form-edit-cell/FormEditCell';
import { sameValue } from '../formItem';
import type { FormCellProps } from './FormCellProps';

export function SwitchItemCell({ item, store }: FormCellProps) {
  const { value } = item;
  // Keeps the type that the item already uses. A string value, including an empty one, becomes '1'
  // or '0'; otherwise a boolean is stored.
  const toggle = (on: boolean) =>
    store.updateItemPropsForKey(item.key, sameValue(typeof value === 'string' ? (on ? '1' : '0') : on));
  return (
    <FormEditCell
      title={item.title}
      question={item.question}
      isRequired={item.isRequired}
      disabled={item.disabled}
      titleTouchdisable
      arrowHidden
      value={
        <Switch
          aria-label={item.title}
          value={value === '1' || value === true}
          disabled={item.disabled}
          onChange={toggle}
        />
      }
    />
  );
}
