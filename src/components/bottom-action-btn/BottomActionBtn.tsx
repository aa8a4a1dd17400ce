/*
 * Adapts the shared main button to the foot of a page with side margins, a scaled height and its
 * own colours. Presses, the busy state and the disabled state are left to `Button`.
 */
import { deviceInfoUtil } from '@client/vek-component/device/deviceInfoUtil';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { Button } from '@/components/button/Button';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

export interface BottomActionBtnProps {
  text: string;
  /** A promise keeps the button busy until it settles. */
  onPress(): unknown;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

/** A full-width button at the bottom of a page. */
export function BottomActionBtn({ text, onPress, disabled = false, style, testID }: BottomActionBtnProps) {
  const styles = useStyles(getStyles);
  const { fonts, fixFont } = useTheme();
  // The colours in `box` and `text` come after the disabled ones inside `Button` and override
  // them, so the halved opacity is what shows a disabled button. `sizes` holds one font size,
  // which replaces the button's usual list of sizes to try.
  return (
    <Button
      kind="main"
      text={text}
      onPress={onPress}
      disabled={disabled}
      sizes={[fixFont(fonts.sizeBase)]}
      style={[styles.box, { opacity: disabled ? 0.5 : 1 }, style]}
      textStyle={styles.text}
      testID={testID}
    />
  );
}

const getStyles = ({ colors, fontFunScaling }: Theme) =>
  StyleSheet.create({
    box: {
      minHeight: fontFunScaling(36),
      marginHorizontal: 20,
      marginBottom: deviceInfoUtil.isPhoneX() ? 0 : 10,
      borderRadius: 8,
      borderColor: colors.transparent,
      backgroundColor: colors.primaryThemeColor,
    },
    text: { color: colors.depthBgInfoColor },
  });
