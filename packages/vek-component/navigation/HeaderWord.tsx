import type { Theme } from '@client/base/theme/theme';
import { useStyles } from '@client/base/theme/theme';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { Pressable, type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { EText } from '../text/EText';

interface HeaderWordProps {
  text: string;
  onPress?(): void;
  style?: StyleProp<TextStyle>;
  testID?: string;
}

/** A text button in a header: "Cancel" on the left, or an action on the right. */
export function HeaderWord({ text, onPress, style, testID }: HeaderWordProps) {
  const styles = useStyles(getStyles);
  const maxWidth = Math.max(160, 0.4 * useWindowDimensions().width);
  return (
    <Pressable
      accessibilityRole="button"
      testID={testID}
      style={({ pressed }) => [styles.box, { maxWidth }, pressed && styles.pressed]}
      onPress={onPress}
    >
      <EText numberOfLines={2} style={[styles.text, style]}>
        {text}
      </EText>
    </Pressable>
  );
}

const getStyles = ({ colors, fonts, fixFont }: Theme) =>
  StyleSheet.create({
    box: { minHeight: 44, minWidth: 44, paddingHorizontal: 10, justifyContent: 'center' },
    text: { fontSize: fixFont(fonts.sizeBase), color: colors.navKeyInfoColor, textAlign: 'right' },
    pressed: { opacity: 0.6 },
  });
