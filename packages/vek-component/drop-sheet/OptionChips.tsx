import { widestWord } from '@client/base/theme/fitText';
import { hexToRGBA } from '@client/base/util/appUtils';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { Pressable, StyleSheet, View } from 'react-native';
import { EText } from '../text/EText';
import type { KitTheme } from '../theme/theme';
import { useKitStyles, useKitTheme } from '../theme/useKitTheme';

export interface OptionChip<Value> {
  value: Value;
  title: string;
  checked: boolean;
}

/** The padding of a sheet, and that of a chip with the gap beside it. */
const SHEET_PADDING = 10;
const CHIP_PADDING = 4;
const CHIP_GAP = 10;

interface OptionChipsProps<Value> {
  options: readonly OptionChip<Value>[];
  /** One less if a word would not fit. */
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
  const { fonts, fontScaleFactor } = useKitTheme();
  const cellWidth = (useWindowDimensions().width - 2 * SHEET_PADDING + CHIP_GAP) / columns;
  const fits = options.every(
    ({ title }) =>
      widestWord(title, fonts.sizeAssist * fontScaleFactor) <= cellWidth - CHIP_GAP - 2 * CHIP_PADDING,
  );
  const width = `${100 / (fits || columns === 1 ? columns : columns - 1)}%` as const;
  return (
    <View style={styles.chips}>
      {options.map(({ value, title, checked }) => (
        <View key={value} style={[styles.cell, { width }]}>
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
    chips: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      marginHorizontal: -CHIP_GAP / 2,
      marginBottom: -CHIP_GAP,
    },
    cell: { paddingHorizontal: CHIP_GAP / 2, paddingBottom: CHIP_GAP },
    chip: {
      minHeight: 36,
      flexGrow: 1,
      paddingHorizontal: CHIP_PADDING,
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
