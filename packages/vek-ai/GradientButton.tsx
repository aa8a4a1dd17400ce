/*
 * Draws the assistant's button as a ThrottleButton with a gradient behind its title. The blue pair
 * of the enabled state is also exported, so that the user's message bubbles match the button.
 */
import { ThrottleButton } from '@client/vek-component/controls/ThrottleButton';
import { EText } from '@client/vek-component/text/EText';
import { LinearGradient } from 'expo-linear-gradient';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

const BLUE = ['#3B82F6', '#1D4ED8'] as const;
/** The same colours at half opacity. */
const DISABLED = ['#3B82F67D', '#1D4ED87D'] as const;

interface GradientButtonProps {
  title: string;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
  /** A promise keeps the button busy until it settles. */
  onPress(): unknown;
}

/** The assistant's blue pill. */
export function GradientButton({ title, disabled = false, style, onPress }: GradientButtonProps) {
  // The gradient fills the button absolutely and comes before the title, so the text is painted
  // over it, and overflow 'hidden' trims it to the round corners. The caller's style comes last
  // and can override the defaults.
  return (
    <ThrottleButton
      accessibilityLabel={title}
      disabled={disabled}
      spinnerColor="#ffffff"
      style={[styles.button, style]}
      onPress={onPress}
    >
      <LinearGradient
        colors={disabled ? DISABLED : BLUE}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 1 }}
        style={StyleSheet.absoluteFill}
      />
      <EText style={styles.title}>{title}</EText>
    </ThrottleButton>
  );
}

export const MESSAGE_GRADIENT = BLUE;

const styles = StyleSheet.create({
  button: {
    paddingHorizontal: 16,
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderRadius: 22,
  },
  title: { fontSize: 16, fontWeight: '700', color: '#ffffff' },
});
