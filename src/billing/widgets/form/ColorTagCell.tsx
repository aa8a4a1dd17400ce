/*
 * Shows tags as chips in a form cell and, unless it is disabled, makes the whole cell one button.
 * An empty list passes no value at all, which leaves the cell free to use its placeholder.
 */
import { FormEditCell, type FormEditCellProps } from '@client/vek-component/form-edit-cell/FormEditCell';
import { Pressable, StyleSheet } from 'react-native';
import { StatusChips } from '@/components/table-list-cell/StatusChips';
import type { BillTag } from '../../items/billFormItem';

interface ColorTagCellProps
  extends Pick<FormEditCellProps, 'placeholder' | 'disabled' | 'swipeBtnItems' | 'warpStyle'> {
  title?: string;
  value?: readonly BillTag[];
  onClick?(): void;
}

/** A form row whose value is a list of coloured tags. */
export function ColorTagCell({ title = 'title', value = [], onClick, ...props }: ColorTagCellProps) {
  // An empty code becomes undefined, so the chip gets no colour rather than an invalid one.
  const tags = value.map(({ name, code }) => ({ title: name, style: { color: code || undefined } }));
  const cell = (
    <FormEditCell
      {...props}
      title={title}
      value={tags.length ? <StatusChips tags={tags} style={styles.tags} /> : undefined}
    />
  );
  // A disabled cell has no Pressable around it, so onClick cannot fire.
  return props.disabled ? (
    cell
  ) : (
    <Pressable role="button" onPress={onClick}>
      {cell}
    </Pressable>
  );
}

const styles = StyleSheet.create({ tags: { flex: 1, flexWrap: 'wrap', paddingVertical: 6 } });
