/*
 * Supplies the frame and the size table that the form's controls share. A control puts its content
 * in as children and passes `onClear` only while there is something to clear, because the button's
 * presence depends on that prop alone.
 */
import { i18n } from '@client/base/i18n/i18n';
import type { PropsWithChildren } from 'react';
import { Pressable, type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { IconFont } from '../icon/IconFont';
import { useKitTheme } from '../theme/useKitTheme';

export type FieldSize = 'small' | 'medium' | 'large';

/**
 * Controls index this table with `size` directly, so it needs an entry for each `FieldSize`.
 */
export const fieldSizes = {
  small: { fontSize: 12, minHeight: 32, labelHeight: 18 },
  medium: { fontSize: 14, minHeight: 44, labelHeight: 20 },
  large: { fontSize: 16, minHeight: 44, labelHeight: 24 },
};

export function getFormItemLabelStyle({ size }: { size?: string }): TextStyle | undefined {
  // An unknown size gives no style instead of a failing lookup. For 'small' the result is fontSize
  // 12 with height and lineHeight both 18, which fits one line of text.
  if (!size || !(size in fieldSizes)) return undefined;
  const { fontSize, labelHeight } = fieldSizes[size as FieldSize];
  return { fontSize, height: labelHeight, lineHeight: labelHeight };
}

export interface FieldLook {
  size?: FieldSize;
  backgroundColor?: string;
  style?: StyleProp<ViewStyle>;
}

interface FieldBoxProps extends FieldLook {
  /** Shows the clear button. */
  onClear?(): void;
}

/** The rounded box of a text or select field. */
export function FieldBox({
  size = 'medium',
  backgroundColor,
  style,
  onClear,
  children,
}: PropsWithChildren<FieldBoxProps>) {
  const { colors } = useKitTheme();
  const look = {
    minHeight: fieldSizes[size].minHeight,
    backgroundColor: backgroundColor ?? colors.primaryGroupBackgroundColor,
  };
  // `style` comes last, so a caller can override the minimum height and background from `look`.
  return (
    <View style={[styles.box, look, style]}>
      {children}
      {onClear && (
        <Pressable
          role="button"
          aria-label={i18n.t('clear')}
          // Tab leads to the next field.
          tabIndex={-1}
          hitSlop={8}
          style={styles.clear}
          onPress={() => onClear()}
        >
          <IconFont name="shanchu" size={12} color={colors.secondaryInfoColor} />
        </Pressable>
      )}
    </View>
  );
}

/**
 * The negative margin cancels the button's right padding: 10 + 8 - 8 leaves the icon 10 from the
 * box's edge, while the padding still takes presses.
 */
const styles = StyleSheet.create({
  box: { width: '100%', flexDirection: 'row', paddingHorizontal: 10, borderRadius: 8 },
  clear: { justifyContent: 'center', paddingHorizontal: 8, marginRight: -8 },
});
