import type { ReactNode } from 'react';
import {
  Pressable,
  ScrollView,
  type StyleProp,
  StyleSheet,
  Text,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { BUTTON_SIZES, sharedSize } from '../theme/fitText';
import { type Theme, useTheme } from '../theme/theme';
import { useWindowDimensions } from '../window/useWindowDimensions';

const EDGE = 20;
const GAP = 10;
const BUTTON_PADDING = 8;
const PAD_WIDTH = 600;
/** Minimum sizes for white text on the accent colour. */
const MAIN_SIZES = [17, 15];

export interface DialogButton {
  title: string;
  main?: boolean;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  testID?: string;
}

export interface DialogCardProps {
  title?: string;
  message?: string;
  titleStyle?: StyleProp<TextStyle>;
  messageStyle?: StyleProp<TextStyle>;
  buttons: DialogButton[];
  /** Puts the buttons one under the other, in their order. */
  stacked?: boolean;
  children?: ReactNode;
}

export function DialogCard({
  title,
  message,
  titleStyle,
  messageStyle,
  buttons,
  stacked,
  children,
}: DialogCardProps) {
  const theme = useTheme();
  const styles = getStyles(theme);
  const { width: window, height } = useWindowDimensions();
  const width = Math.min(window - 2 * EDGE, window < PAD_WIDTH ? 320 : 380);

  const labels = buttons.map((button) => button.title.trim());
  const sizes = buttons.some(({ main }) => main) ? MAIN_SIZES : BUTTON_SIZES;
  const sizeIn = (columns: number) => {
    const room = (width - 2 * EDGE - GAP * (columns - 1)) / columns - 2 * BUTTON_PADDING;
    return sharedSize(labels, room, sizes, theme.fontScaleFactor);
  };
  const sizeBeside = stacked ? undefined : sizeIn(buttons.length);
  const sideBySide = sizeBeside !== undefined;
  const fontSize = sizeBeside ?? sizeIn(1) ?? sizes.at(-1);
  // The main button is last in a row and first in a column.
  const ordered = sideBySide || stacked ? buttons : [...buttons].reverse();

  return (
    <View style={[styles.card, { width, maxHeight: height - 4 * EDGE }]}>
      {title ? (
        <Text testID="title" style={[styles.title, titleStyle]}>
          {title}
        </Text>
      ) : null}
      {message ? (
        <ScrollView style={styles.scroll}>
          <Text testID="message" style={[title ? styles.message : styles.only, messageStyle]}>
            {message}
          </Text>
        </ScrollView>
      ) : null}
      {children}
      <View style={buttons.length > 0 && (sideBySide ? styles.row : styles.column)}>
        {ordered.map(({ title: text, main, onPress, style, textStyle, testID }) => (
          <Pressable
            key={text}
            testID={testID}
            role="button"
            onPress={onPress}
            style={({ pressed }) => [
              styles.button,
              main && styles.main,
              sideBySide && styles.share,
              pressed && styles.pressed,
              style,
            ]}
          >
            <Text numberOfLines={2} style={[styles.label, main && styles.mainLabel, { fontSize }, textStyle]}>
              {text.trim()}
            </Text>
          </Pressable>
        ))}
      </View>
    </View>
  );
}

const getStyles = ({ colors, fontScaleFactor }: Theme) =>
  StyleSheet.create({
    card: {
      flexShrink: 1,
      marginVertical: EDGE,
      backgroundColor: colors.primaryBackgroundColor,
      borderRadius: 12,
      padding: EDGE,
    },
    title: {
      color: colors.primaryInfoColor,
      fontSize: 17 * fontScaleFactor,
      fontWeight: '600',
      marginBottom: 8,
    },
    scroll: { flexGrow: 0, flexShrink: 1 },
    message: { color: colors.secondaryInfoColor, fontSize: 15 * fontScaleFactor },
    only: { color: colors.primaryInfoColor, fontSize: 15 * fontScaleFactor },
    row: { flexDirection: 'row', gap: GAP, marginTop: EDGE },
    column: { gap: GAP, marginTop: EDGE },
    share: { flex: 1 },
    button: {
      minHeight: 44,
      borderRadius: 8,
      borderWidth: 1,
      borderColor: colors.borderColor,
      alignItems: 'center',
      justifyContent: 'center',
      paddingHorizontal: BUTTON_PADDING,
      paddingVertical: 6,
    },
    main: { backgroundColor: colors.primaryThemeColor, borderColor: colors.primaryThemeColor },
    pressed: { opacity: 0.86 },
    label: { color: colors.primaryInfoColor, textAlign: 'center' },
    mainLabel: { color: colors.navNormalInfoColor, fontWeight: '700' },
  });
