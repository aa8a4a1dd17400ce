/*
 * Shows a form item's value as the trigger of a drop-down list and writes the chosen option back
 * to the store. The options are not held here but in the store's `oprationList`, which `fill`
 * requests for this item just before the list shows. Rows and choices then refer to that list by
 * index, so it has to stay the same while the list is open. Choosing and clearing both update the
 * item first and then inform its `onSelected`.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { DropDownBase, type DropDownHandle } from '@client/ui/drop-down/dropDownBase';
import { FormEditCell } from '@client/vek-component/form-edit-cell/FormEditCell';
import { ValueText } from '@client/vek-component/form-edit-cell/ValueText';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useRef } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { UserStore } from '@/core/session/UserStore';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { optionName, sameValue } from '../formItem';
import { ClearButton } from './CellButtons';
import { cellPropsOf, type FormCellProps, textOf } from './FormCellProps';

/** A value chosen from a drop-down list. */
export const DropDownItemCell = observer(function DropDownItemCell({ item, store }: FormCellProps) {
  const styles = useStyles(getStyles);
  const userStore = useGlobalData(UserStore);
  // Lets a tap on the title open the same list as a tap on the value.
  const list = useRef<DropDownHandle>(null);
  const value = textOf(item.value);

  // The store has a single option list for its drop-downs, so it has to be filled for this item
  // each time; otherwise the options of another item could appear. The keyboard is dismissed
  // first.
  function fill() {
    Keyboard.dismiss();
    store.getDropDownOprationList(item, userStore.basicDictModel);
    return true;
  }

  // The name becomes the shown value and the option's own value goes to `paramValue`: an option
  // named 'Red' with the value 7 is stored as { value: 'Red', paramValue: 7 }.
  function choose(index: number) {
    const option = store.oprationList[index];
    // An index without an option leaves the item as it is.
    if (!option) return;
    store.updateItemPropsForKey(item.key, { value: optionName(option), paramValue: option.value });
    item.onSelected?.(option);
  }

  // Calling `onSelected` without an option tells the item that its choice was removed.
  function clear() {
    store.updateItemPropsForKey(item.key, sameValue(''));
    item.onSelected?.();
  }

  return (
    <FormEditCell
      {...cellPropsOf(item)}
      onTitleClick={() => list.current?.open()}
      value={
        <DropDownBase
          ref={list}
          options={store.oprationListName}
          disabled={item.disabled}
          onDropdownWillShow={fill}
          onSelect={choose}
          style={styles.trigger}
          renderRow={(name, index) => (
            <View style={styles.row}>
              <EText
                numberOfLines={2}
                style={[styles.name, store.oprationList[index]?.selected && styles.selected]}
              >
                {name}
              </EText>
            </View>
          )}
          testID={`drop_down_${item.key}`}
        >
          <ValueText text={value} placeholder={item.placeholder} numberOfLines={2} />
        </DropDownBase>
      }
      valueAction={
        value && !item.disabled && !item.noDel ? <ClearButton slopX={20} onPress={clear} /> : undefined
      }
    />
  );
});

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    trigger: { flex: 1, flexDirection: 'row', alignItems: 'center', alignSelf: 'stretch' },
    row: {
      minHeight: 44,
      justifyContent: 'center',
      paddingHorizontal: space.hSpacingSm,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.divideLineColor,
    },
    name: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    selected: { color: colors.navKeyInfoColor },
  });
