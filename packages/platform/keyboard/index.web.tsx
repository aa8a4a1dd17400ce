import type { PropsWithChildren } from 'react';
import { ScrollView, type ScrollViewProps, View, type ViewProps } from 'react-native';

// A browser adjusts for the keyboard itself.

export const KeyboardProvider = ({ children }: PropsWithChildren) => children;

export const KeyboardAvoidingView = ({ behavior, ...props }: ViewProps & { behavior?: string }) => (
  <View {...props} />
);

/** Keeps the focused input visible, `bottomOffset` above the keyboard. */
export const KeyboardAwareScrollView = ({
  bottomOffset,
  ...props
}: ScrollViewProps & { bottomOffset?: number }) => <ScrollView {...props} />;
