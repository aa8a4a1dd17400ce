/*
 * Draws a search icon beside white text, which relies on the blue bubble of the user's own
 * messages for contrast.
 */
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { StyleSheet, View } from 'react-native';

/** A question that the user has chosen from the suggestions. */
export function PromptView({ text }: { text: string }) {
  return (
    <View style={styles.prompt}>
      <IconFont name="search" size={18} color="#ffffff" />
      <EText style={styles.text}>{text}</EText>
    </View>
  );
}

/**
 * flexShrink lets a long question wrap beside the icon instead of running out of the bubble.
 */
const styles = StyleSheet.create({
  prompt: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  text: { flexShrink: 1, fontSize: 16, fontWeight: '600', color: '#ffffff' },
});
