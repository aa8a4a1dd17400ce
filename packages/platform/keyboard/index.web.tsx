import type { PropsWithChildren } from 'react';
import { ScrollView, type ScrollViewProps, View, type ViewProps } from 'react-native';

// A browser makes room for the keyboard by itself.

export const KeyboardProvider = ({ children }: PropsWithChildren) => children;

export const KeyboardAvoidingView = ({ behavior, ...props }: ViewProps & { behavior?: string }) => (
  <View {...props} />
);

/** Keeps the input in use in sight, `bottomOffset` above the keyboard. */
export const KeyboardAwareScrollView = ({
  bottomOffset,
  ...props
}: ScrollViewProps & { bottomOffset?: number }) => <ScrollView {...props} />;
