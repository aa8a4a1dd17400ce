/*
 * Connects a select field to a drop-down that is anchored on it. A press on the field opens the
 * list through a ref, and a chosen row comes back as an index, which is turned into the whole
 * option and reported. The selection lives with the owner; the only state here is the measured
 * width.
 */
import { SearchDropDown, type SearchDropDownHandle } from '@client/ui/drop-down/SearchDropDown';
import { useRef, useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { EText } from '../text/EText';
import type { KitTheme } from '../theme/theme';
import { useKitStyles } from '../theme/useKitTheme';
import { BaseSelectForm, type SelectFieldLook } from './BaseSelectForm';
import type { ControlProps, Entity } from './fieldValues';

interface SelectFormProps<Option> extends ControlProps<Option>, SelectFieldLook {
  options?: readonly Option[];
}

const LIST_HEIGHT = 180;
/**
 * Wins over the computed width on narrow fields: a field 100 wide gives 100 - 20 = 80, so the list
 * is 120 wide.
 */
const LEAST_LIST_WIDTH = 120;

/** One choice from a short list, in a drop-down. */
export function SelectForm<Option extends Entity>({
  value,
  onChange,
  options = [],
  style,
  ...field
}: SelectFormProps<Option>) {
  const styles = useKitStyles(getStyles);
  const list = useRef<SearchDropDownHandle>(null);
  // 500 is used only until the first layout reports the real width.
  const [width, setWidth] = useState(500);
  // The caller's `style` goes on this measured box and not on the inner field, so the list follows
  // the width the caller sets. The chosen row is found by id, so `value` may be another object
  // than the one in `options`.
  return (
    <View style={[styles.box, style]} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
      <SearchDropDown
        ref={list}
        isAnchorOnly
        leavesFocus={false}
        options={options.map(({ name }) => name)}
        dropdownStyle={{ maxHeight: LIST_HEIGHT, width: width - 20, minWidth: LEAST_LIST_WIDTH }}
        renderRow={(name, index) => (
          <View style={styles.row}>
            <EText numberOfLines={1} style={[styles.text, options[index]?.id === value?.id && styles.chosen]}>
              {name}
            </EText>
          </View>
        )}
        onSelect={(index) => {
          // The index fits because the names are mapped from `options` in the same order.
          onChange?.(options[index]);
          Keyboard.dismiss();
        }}
      >
        <BaseSelectForm
          {...field}
          value={value?.name}
          onPress={() => list.current?.handleButtonPress(true)}
          onClear={() => onChange?.(undefined)}
        />
      </SearchDropDown>
    </View>
  );
}

const getStyles = ({ colors, fonts }: KitTheme) =>
  StyleSheet.create({
    box: { width: '100%' },
    row: { minHeight: 44, paddingHorizontal: 8, alignItems: 'center', justifyContent: 'center' },
    text: { fontSize: fonts.sizeBase, color: colors.secondaryInfoColor },
    chosen: { fontWeight: '600', color: colors.navKeyInfoColor },
  });
