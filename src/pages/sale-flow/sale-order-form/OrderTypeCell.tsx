/*
 * Draws the order type row of the form as a drop-down list. The row shows the item's current text,
 * or its placeholder while there is none, and a tap on an entry writes the chosen type back
 * through the form under the item's key. The cell keeps no copy of the choice: the new name
 * appears when the observed item carries it.
 */
import type { DictEntry } from '@client/contract/session';
import { FormEditCell } from '@client/vek-component/form-edit-cell/FormEditCell';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { type BillFormItem, itemText } from '@/billing/items/billFormItem';
import type { ItemForm } from '@/billing/items/itemPickers';
import { DropDownList } from '@/components/drop-down/DropDownList';
import { optionId } from '@/components/form-edit/formItem';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface OrderTypeCellProps {
  item: BillFormItem;
  form: ItemForm;
  types: readonly DictEntry[];
}

export const OrderTypeCell = observer(function OrderTypeCell({ item, form, types }: OrderTypeCellProps) {
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  const name = itemText(item);

  // `index` counts in `types`, because the titles of the list are mapped from that same array in
  // the same order; this is why the `!` holds. A filter or sort on the titles alone would pick the
  // wrong type. `value` gets the name that the row displays, `paramValue` the id from `optionId`.
  function pick(index: number) {
    const type = types[index]!;
    form.updateFormItemPropsForKey(item.key, { value: type.name, paramValue: optionId(type) });
  }

  return (
    <FormEditCell
      title={item.title}
      isRequired={item.isRequired}
      arrowHidden
      warpStyle={styles.cell}
      value={
        <View style={styles.grow}>
          <DropDownList
            testID={`item_${item.key}`}
            items={types.map((type) => ({ title: type.name }))}
            dropdownExtStyle={styles.list}
            onItemClickAtIndex={pick}
            contentView={
              <>
                <EText style={[styles.value, !name && styles.placeholder]}>{name || item.placeholder}</EText>
                <IconFont name="open" size={18} color={colors.tertiaryInfoColor} />
              </>
            }
          />
        </View>
      }
    />
  );
});

const getStyles = ({ colors, fonts, list }: Theme) =>
  StyleSheet.create({
    cell: { minHeight: list.listHeightSm },
    grow: { flex: 1 },
    list: { width: 180 },
    value: { flex: 1, paddingVertical: 10, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    placeholder: { color: colors.tertiaryInfoColor },
  });
