/*
 * Lays the suggestions out in a scrolling strip. A press hands back the whole item, and the chat
 * sends its desc as a message of the prompt type.
 */
import type { QuickAction } from '@client/contract/ai';
import { StripScrollView } from '@client/vek-component/layout/StripScrollView';
import { EText } from '@client/vek-component/text/EText';
import type { KitTheme } from '@client/vek-component/theme/theme';
import { useKitStyles } from '@client/vek-component/theme/useKitTheme';
import { Pressable, StyleSheet } from 'react-native';

interface QuickActionBarProps {
  items: readonly QuickAction[];
  onSelect(item: QuickAction): void;
}

/** Questions that can be asked with one press. */
export function QuickActionBar({ items, onSelect }: QuickActionBarProps) {
  const styles = useKitStyles(getStyles);
  // The key comes from kind, so two items must not share one. With no items, as when the
  // suggestions could not be loaded, the strip is simply empty.
  return (
    <StripScrollView style={styles.bar} contentContainerStyle={styles.items}>
      {items.map((item) => (
        <Pressable key={String(item.kind)} role="button" style={styles.item} onPress={() => onSelect(item)}>
          <EText style={styles.text}>{item.desc}</EText>
        </Pressable>
      ))}
    </StripScrollView>
  );
}

/**
 * A scroll view grows by default; flexGrow 0 keeps the strip at the height of its pills and leaves
 * the free space to the messages.
 */
const getStyles = ({ colors, fonts }: KitTheme) =>
  StyleSheet.create({
    bar: { flexGrow: 0 },
    items: { gap: 8 },
    item: {
      minHeight: 36,
      justifyContent: 'center',
      paddingHorizontal: 14,
      borderRadius: 18,
      backgroundColor: colors.primaryBackgroundColor,
    },
    text: { fontSize: fonts.sizeAssist, color: colors.primaryInfoColor },
  });
