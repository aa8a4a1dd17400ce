/*
 * Draws the contents of a bottom sheet: a title bar, wrapping option chips and a cancel row. It
 * holds no state and closes nothing itself; a press only calls back, and the owner decides what
 * follows. The title and the cancel row lie outside the scroll view, the one part inside the sheet
 * that shrinks, so both stay in sight when there are more chips than fit.
 */
import { i18n } from '@client/base/i18n/i18n';
import { type Appearance, useAppearance } from '@client/base/theme/appearance';
import { buildThemeMetrics } from '@client/base/theme/metrics';
import { deviceInfoUtil } from '@client/vek-component/device/deviceInfoUtil';
import { Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';

interface BottomMenusViewProps {
  /**
   * Without a title the bar is still drawn, empty and at its minimum height.
   */
  topTitle?: string;
  options: readonly string[];
  /**
   * Gets the position in `options`, so two options with the same text remain distinct.
   */
  onSelect(index: number): void;
  onCancel(): void;
}

export function BottomMenusView({ topTitle, options, onSelect, onCancel }: BottomMenusViewProps) {
  const styles = getStyles(useAppearance());
  return (
    <View style={styles.sheet}>
      <View style={styles.titleBar}>
        <Text numberOfLines={2} style={styles.title}>
          {topTitle}
        </Text>
      </View>
      <ScrollView style={styles.scroll} contentContainerStyle={styles.options} bounces={false}>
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
      </ScrollView>
      <View style={styles.gap} />
      <Pressable
        accessibilityRole="button"
        style={({ pressed }) => [styles.cancel, pressed && styles.pressed]}
        onPress={onCancel}
      >
        <Text style={styles.cancelText}>{i18n.t('cancel')}</Text>
      </Pressable>
    </View>
  );
}

/**
 * Evaluated once, when the module loads. The component above can use these constants because it
 * first runs after that.
 */
const { fonts, radius } = buildThemeMetrics(deviceInfoUtil.isPadSize());

/**
 * Heights are minimums, so text that wraps makes its box grow. With a `fontScaleFactor` of 1.5 a
 * chip is at least 54 high and the title bar 75, while the cancel row keeps its minimum of 50.
 */
const getStyles = ({ colors, fontScaleFactor }: Appearance) => {
  // Expects an unscaled size and applies both factors: 16 with a rem value of 1 and a font scale
  // of 1.25 gives 20.
  const font = (size: number) => size * deviceInfoUtil.getUsedRemValue() * fontScaleFactor;
  return StyleSheet.create({
    sheet: {
      flexShrink: 1,
      overflow: 'hidden',
      backgroundColor: colors.primaryBackgroundColor,
      borderTopLeftRadius: radius.radiusModal,
      borderTopRightRadius: radius.radiusModal,
    },
    titleBar: {
      minHeight: 50 * fontScaleFactor,
      paddingHorizontal: 20,
      justifyContent: 'center',
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.separateLineColor,
    },
    title: {
      textAlign: 'center',
      fontSize: font(fonts.sizeHeading),
      fontWeight: '600',
      color: colors.primaryInfoColor,
    },
    scroll: { flexGrow: 0, flexShrink: 1 },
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
    option: { textAlign: 'center', fontSize: font(fonts.sizeBase), color: colors.primaryInfoColor },
    gap: { height: 8, backgroundColor: colors.separateLineColor },
    cancel: {
      minHeight: 50,
      alignItems: 'center',
      justifyContent: 'center',
    },
    cancelText: { fontSize: font(fonts.sizeBase), color: colors.secondaryInfoColor },
    pressed: { backgroundColor: colors.grayColor },
  });
};
