import { type Theme, useStyles, useTheme } from '@client/base/theme/theme';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { Pressable, type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { FitText } from '../text/FitText';

interface HeaderWordProps {
  text: string;
  onPress?(): void;
  style?: StyleProp<TextStyle>;
  testID?: string;
}

const PADDING = 10;

/** A text button in a header: "Cancel" on the left, or an action on the right. */
export function HeaderWord({ text, onPress, style, testID }: HeaderWordProps) {
  const styles = useStyles(getStyles);
  const { fonts, fixFont } = useTheme();
  const maxWidth = Math.max(160, 0.45 * useWindowDimensions().width);
  return (
    <Pressable
      accessibilityRole="button"
      testID={testID}
      style={({ pressed }) => [styles.box, { maxWidth }, pressed && styles.pressed]}
      onPress={onPress}
    >
      <FitText
        width={maxWidth - 2 * PADDING}
        sizes={[fixFont(fonts.sizeBase), fonts.sizeAssist]}
        style={[styles.text, style]}
      >
        {text}
      </FitText>
    </Pressable>
  );
}

const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    box: { minHeight: 44, minWidth: 44, paddingHorizontal: PADDING, justifyContent: 'center' },
    text: { color: colors.navKeyInfoColor, textAlign: 'right' },
    pressed: { opacity: 0.6 },
  });
