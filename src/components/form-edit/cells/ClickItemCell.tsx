import { FormEditCell } from '../FormEditCell';
import { type FormCellProps, textOf } from './FormCellProps';

export function ClickItemCell({ item }: FormCellProps) {
  return (
    <FormEditCell
      title={item.title}
      value={textOf(item.value)}
      placeholder={item.placeholder}
      disabled={item.disabled}
      isRequired={item.isRequired}
      arrowHidden={item.arrowHidden}
      onValueClick={() => item.handler?.()}
    />
  );
}
