/*
 * Wraps the platform's text in a base style that the caller can override, because `style` comes
 * later in the array.
 */
import { Text as PlatformText, StyleSheet, type TextProps } from 'react-native';

/** Unscaled text with tabular digits. */
export function Text({ style, ...rest }: TextProps) {
  return <PlatformText {...rest} style={[styles.text, style]} />;
}
Text.displayName = 'Text';

const styles = StyleSheet.create({
  text: { includeFontPadding: false, textAlignVertical: 'center', fontVariant: ['tabular-nums'] },
});
