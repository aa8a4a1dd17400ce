/*
 * Draws the frame of a bottom menu: a title bar, a scrollable area for the children, and a cancel
 * row. It holds no state and does not close itself, but passes the press on cancel to its caller.
 */
import { i18n } from '@client/base/i18n/i18n';
import { buildThemeMetrics } from '@client/base/theme/metrics';
import { type Theme, useStyles } from '@client/base/theme/theme';
import type { PropsWithChildren } from 'react';
import { Pressable, ScrollView, type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { deviceInfoUtil } from '../device/deviceInfoUtil';

interface MenuSheetProps {
  /**
   * Without a title the bar is still drawn and keeps its minimum height.
   */
  title?: string;
  /**
   * Applied after the sheet's own style, so it can override it.
   */
  style?: StyleProp<ViewStyle>;
  /** Style of the scrollable area between the title and the cancel row. */
  contentStyle?: StyleProp<ViewStyle>;
  onCancel(): void;
}

export function MenuSheet({
  title,
  style,
  contentStyle,
  onCancel,
  children,
}: PropsWithChildren<MenuSheetProps>) {
  const styles = useStyles(getStyles);
  // Only the children are inside the ScrollView. The title and the cancel row therefore stay in
  // view however long the content is.
  return (
    <View style={[styles.sheet, style]}>
      <View style={styles.titleBar}>
        <Text role="heading" numberOfLines={2} style={styles.title}>
          {title}
        </Text>
      </View>
      <ScrollView contentContainerStyle={contentStyle} bounces={false}>
        {children}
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
 * These sizes are fixed when the module loads, so the user's font scale has to be applied
 * separately, by `menuFont` and in the styles below.
 */
const { fonts, radius } = buildThemeMetrics(deviceInfoUtil.isPadSize());

/** Scales a font size for the device and the user's font size. */
export const menuFont = (size: number, fontScaleFactor: number) =>
  size * deviceInfoUtil.getUsedRemValue() * fontScaleFactor;

/**
 * The sheet may shrink below the height of its content, which is when the middle area scrolls. The
 * hidden overflow clips the children and the cancel row to the sheet's outline, including the
 * rounded top corners. The title bar grows with the font scale, for example to 50 * 1.2 = 60,
 * while the cancel row has a fixed minimum.
 */
const getStyles = ({ colors, fontScaleFactor }: Theme) =>
  StyleSheet.create({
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
      fontSize: menuFont(fonts.sizeHeading, fontScaleFactor),
      fontWeight: '600',
      color: colors.primaryInfoColor,
    },
    gap: { height: 8, backgroundColor: colors.separateLineColor },
    cancel: { minHeight: 50, alignItems: 'center', justifyContent: 'center' },
    cancelText: { fontSize: menuFont(fonts.sizeBase, fontScaleFactor), color: colors.secondaryInfoColor },
    pressed: { backgroundColor: colors.grayColor },
  });
