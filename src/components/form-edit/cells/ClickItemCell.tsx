/*
 * Shows an item's value as text in a row whose tap runs the item's `handler`, if it has one.
 */
import { FormEditCell } from '@client/vek-component/form-edit-cell/FormEditCell';
import { cellPropsOf, type FormCellProps, textOf } from './FormCellProps';

export function ClickItemCell({ item }: FormCellProps) {
  return (
    <FormEditCell {...cellPropsOf(item)} value={textOf(item.value)} onValueClick={() => item.handler?.()} />
  );
}
