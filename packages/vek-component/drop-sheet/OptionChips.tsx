import { hexToRGBA } from '@client/base/util/appUtils';
import { Pressable, StyleSheet, View } from 'react-native';
import { EText } from '../text/EText';
import type { KitTheme } from '../theme/theme';
import { useKitStyles } from '../theme/useKitTheme';

export interface OptionChip<Value> {
  value: Value;
  title: string;
  checked: boolean;
}

interface OptionChipsProps<Value> {
  options: readonly OptionChip<Value>[];
  columns?: number;
  /** Allows several options to be selected. */
  multiple?: boolean;
  onPress(value: Value): void;
}

/** Options as rows of equal-width chips. */
export function OptionChips<Value extends string | number>({
  options,
  columns = 3,
  multiple,
  onPress,
}: OptionChipsProps<Value>) {
  const styles = useKitStyles(getStyles);
  return (
    <View style={styles.chips}>
      {options.map(({ value, title, checked }) => (
        <View key={value} style={[styles.cell, { width: `${100 / columns}%` }]}>
          <Pressable
            role={multiple ? 'checkbox' : 'radio'}
            aria-checked={checked}
            hitSlop={4}
            style={[styles.chip, checked && styles.checked]}
            onPress={() => onPress(value)}
          >
            <EText numberOfLines={3} style={[styles.text, checked && styles.checkedText]}>
              {title}
            </EText>
          </Pressable>
        </View>
      ))}
    </View>
  );
}

const getStyles = ({ colors, fonts, radius }: KitTheme) =>
  StyleSheet.create({
    chips: { flexDirection: 'row', flexWrap: 'wrap', marginHorizontal: -5, marginBottom: -10 },
    cell: { paddingHorizontal: 5, paddingBottom: 10 },
    chip: {
      minHeight: 36,
      flexGrow: 1,
      paddingHorizontal: 4,
      alignItems: 'center',
      justifyContent: 'center',
      borderWidth: StyleSheet.hairlineWidth,
      borderColor: colors.primaryGroupBackgroundColor,
      borderRadius: radius.radiusSm,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
    checked: {
      borderColor: colors.primaryThemeColor,
      backgroundColor: hexToRGBA(colors.primaryThemeColor, 0.1),
    },
    text: { fontSize: fonts.sizeAssist, color: colors.primaryInfoColor, textAlign: 'center' },
    checkedText: { color: colors.primaryThemeColor, fontWeight: '500' },
  });
