/*
 * Renders a short text as a pressable action, sized to fit several into one table cell. The caller
 * supplies the handler, and a colour where the default doesn't suit.
 */
import { EText } from '@client/vek-component/text/EText';
import type { ColorValue } from 'react-native';
import { Pressable, StyleSheet } from 'react-native';
import { useTheme } from '@/theme/useTheme';

interface LinkWordProps {
  text: string;
  /** Blue by default. */
  color?: ColorValue;
  onPress(): void;
}

/** An action of a table's row. */
export function LinkWord({ text, color, onPress }: LinkWordProps) {
  const { colors, fonts } = useTheme();
  return (
    <Pressable role="button" hitSlop={6} style={styles.touch} onPress={onPress}>
      <EText style={{ fontSize: fonts.sizeBase, color: color ?? colors.blueColor }}>{text}</EText>
    </Pressable>
  );
}

/**
 * The minimum height and the hitSlop together enlarge the touch area beyond the text.
 */
const styles = StyleSheet.create({ touch: { maxWidth: '100%', minHeight: 32, justifyContent: 'center' } });
