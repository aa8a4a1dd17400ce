import { textWidth } from '@client/base/theme/fitText';
import { type Theme, useStyles, useTheme } from '@client/base/theme/theme';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { Pressable, type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { FitText } from '../text/FitText';

interface HeaderWordProps {
  text: string;
  /** All words of a header that has more than two, this one included. They share its width. */
  headerWords?: readonly string[];
  onPress?(): void;
  style?: StyleProp<TextStyle>;
  testID?: string;
}

const PADDING = 10;

/** A text button in a header: "Cancel" on the left, or an action on the right. */
export function HeaderWord({ text, headerWords, onPress, style, testID }: HeaderWordProps) {
  const styles = useStyles(getStyles);
  const { fonts, fixFont } = useTheme();
  const window = useWindowDimensions();
  const maxWidth = Math.max(160, 0.45 * window.width);
  let room = maxWidth - 2 * PADDING;
  if (headerWords) {
    const share = textWidth(text, 1) / textWidth(headerWords.join(''), 1);
    room = Math.min(room, share * (window.width - 2 * PADDING * headerWords.length));
  }
  return (
    <Pressable
      accessibilityRole="button"
      testID={testID}
      style={({ pressed }) => [styles.box, { maxWidth }, pressed && styles.pressed]}
      onPress={onPress}
    >
      <FitText width={room} sizes={[fixFont(fonts.sizeBase), fonts.sizeAssist]} style={[styles.text, style]}>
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
