/*
 * Draws a message's bubble, white for the assistant and with the button's blue gradient for the
 * user, leaving the upper corner on the sender's side square.
 */
import { LinearGradient } from 'expo-linear-gradient';
import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import { MESSAGE_GRADIENT } from '../GradientButton';

/** The bubble around a message: the user's own on the right, the assistant's on the left. */
export function MessageWrapper({ isFromSelf, children }: PropsWithChildren<{ isFromSelf: boolean }>) {
  if (!isFromSelf) return <View style={[styles.bubble, styles.left]}>{children}</View>;
  // The gradient is an absolute fill placed before the children, so it lies under them and the
  // content alone decides the bubble's size.
  return (
    <View style={[styles.bubble, styles.right]}>
      <LinearGradient colors={MESSAGE_GRADIENT} style={StyleSheet.absoluteFill} />
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  bubble: {
    maxWidth: '80%',
    overflow: 'hidden',
    paddingHorizontal: 16,
    paddingVertical: 12,
    borderRadius: 22,
  },
  left: { alignSelf: 'flex-start', borderTopLeftRadius: 0, backgroundColor: '#ffffff' },
  right: { alignSelf: 'flex-end', borderTopRightRadius: 0 },
});
