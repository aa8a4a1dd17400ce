/*
 * Lays out a menu's options as chips that wrap over several lines, inside the common sheet with
 * title and cancel row. It only reports a press, and closing the sheet is left to the caller's
 * callbacks.
 */
import { buildThemeMetrics } from '@client/base/theme/metrics';
import { type Theme, useStyles } from '@client/base/theme/theme';
import { Pressable, StyleSheet, Text } from 'react-native';
import { deviceInfoUtil } from '../device/deviceInfoUtil';
import { MenuSheet, menuFont } from './MenuSheet';

interface BottomMenusViewProps {
  topTitle?: string;
  options: readonly string[];
  onSelect(index: number): void;
  onCancel(): void;
}

export function BottomMenusView({ topTitle, options, onSelect, onCancel }: BottomMenusViewProps) {
  const styles = useStyles(getStyles);
  // The index is both the key and the answer, so two options with the same text remain distinct.
  return (
    <MenuSheet title={topTitle} contentStyle={styles.options} onCancel={onCancel}>
      {options.map((option, index) => (
        <Pressable
          key={index}
          accessibilityRole="button"
          hitSlop={4}
          style={({ pressed }) => [styles.chip, pressed && styles.pressed]}
          onPress={() => onSelect(index)}
        >
          <Text style={styles.option}>{option}</Text>
        </Pressable>
      ))}
    </MenuSheet>
  );
}

/**
 * Computed once when the module loads. The colours and the font scale come from the theme instead,
 * on render.
 */
const { fonts, radius } = buildThemeMetrics(deviceInfoUtil.isPadSize());

/**
 * The chip's height grows with the font scale, so larger text still fits: a factor of 1.5 gives 36
 * * 1.5 = 54.
 */
const getStyles = ({ colors, fontScaleFactor }: Theme) =>
  StyleSheet.create({
    options: { flexDirection: 'row', flexWrap: 'wrap', gap: 10, padding: 16 },
    chip: {
      minHeight: 36 * fontScaleFactor,
      minWidth: 88,
      paddingHorizontal: 14,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: radius.radiusSm,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
    option: {
      textAlign: 'center',
      fontSize: menuFont(fonts.sizeBase, fontScaleFactor),
      color: colors.primaryInfoColor,
    },
    pressed: { backgroundColor: colors.grayColor },
  });
