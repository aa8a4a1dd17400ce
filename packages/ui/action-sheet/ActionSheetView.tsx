/*
 * Draws the content of an action sheet inside a container that the caller supplies: an optional
 * message, a scrolling list of options and an optional cancel row. A press on a row, cancel
 * included, goes to `onSelect` as an index. The view keeps no state of its own, so closing the
 * sheet is left to the caller.
 */
import { useTheme } from '@client/base/theme/theme';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import type { ComponentType, PropsWithChildren } from 'react';
import { Pressable, ScrollView, type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { type UiTheme, useUiTheme } from '../theme/UiTheme';

/** A long list scrolls instead of covering the page. */
const LIST_SHARE = 0.65;

interface ActionSheetViewProps {
  title?: string;
  options: readonly string[];
  cancelText?: string;
  /**
   * An index into `options`. When it is absent, no option gets the destructive colour.
   */
  destructiveIndex?: number;
  /**
   * Needs a stable identity: a component type created anew on each render would remount the rows
   * and lose the scroll position.
   */
  Container: ComponentType<PropsWithChildren<{ style?: StyleProp<ViewStyle> }>>;
  /**
   * Cancel reports `options.length`: three options give 0 to 2, and cancel gives 3.
   */
  onSelect(index: number): void;
}

export function ActionSheetView(props: ActionSheetViewProps) {
  const { title, options, cancelText, destructiveIndex, Container, onSelect } = props;
  const { fontScaleFactor } = useTheme();
  const { height } = useWindowDimensions();
  const styles = getStyles(useUiTheme(), fontScaleFactor);

  // Serves options and cancel alike. Keys are indexes, so options with equal texts don't clash.
  // `color` comes last to override the colour in `option`, and a false value there is ignored.
  const row = (text: string, index: number, color?: StyleProp<{ color: string }>) => (
    <Pressable
      key={index}
      accessibilityRole="button"
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
      onPress={() => onSelect(index)}
    >
      <Text numberOfLines={2} style={[styles.option, color]}>
        {text}
      </Text>
    </Pressable>
  );

  // In a window 800 high the list scrolls beyond 520. Cancel stands outside the scroll view, so it
  // doesn't scroll away. An empty title or cancel text leaves its part out, the gap included.
  return (
    <Container style={styles.sheet}>
      {title ? <Text style={styles.message}>{title}</Text> : null}
      <ScrollView style={[styles.options, { maxHeight: height * LIST_SHARE }]} bounces={false}>
        {options.map((text, index) => row(text, index, index === destructiveIndex && styles.destructive))}
      </ScrollView>
      {cancelText ? (
        <>
          <View style={styles.gap} />
          {row(cancelText, options.length, styles.cancel)}
        </>
      ) : null}
    </Container>
  );
}

/**
 * Text sizes and the message's line height grow with the font scale: 21 becomes 31.5 at a factor
 * of 1.5. Row heights are minimums, so two lines of enlarged text still fit. `flexGrow: 0` keeps a
 * short list at its own height.
 */
const getStyles = (theme: UiTheme, fontScaleFactor: number) =>
  StyleSheet.create({
    sheet: {
      flexShrink: 1,
      overflow: 'hidden',
      backgroundColor: theme.actionSheet_fill,
      borderTopLeftRadius: theme.actionSheet_borderRadius,
      borderTopRightRadius: theme.actionSheet_borderRadius,
    },
    message: {
      paddingHorizontal: 20,
      paddingTop: 14,
      paddingBottom: 10,
      textAlign: 'center',
      lineHeight: 21 * fontScaleFactor,
      fontSize: theme.actionSheet_fontSize_message * fontScaleFactor,
      color: theme.actionSheet_color_message,
    },
    options: { flexGrow: 0, flexShrink: 1 },
    row: {
      minHeight: theme.list_lg,
      paddingHorizontal: 20,
      paddingVertical: 6,
      alignItems: 'center',
      justifyContent: 'center',
      borderTopWidth: StyleSheet.hairlineWidth,
      borderTopColor: theme.actionSheet_color_line,
    },
    pressed: { backgroundColor: theme.actionSheet_color_line },
    option: {
      textAlign: 'center',
      fontSize: theme.actionSheet_fontSize_option * fontScaleFactor,
      color: theme.actionSheet_color_option,
    },
    destructive: { color: theme.actionSheet_color_option_destructive },
    cancel: { color: theme.actionSheet_color_cancel },
    gap: { height: 8, backgroundColor: theme.actionSheet_color_line },
  });
