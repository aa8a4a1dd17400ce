import type { PropsWithChildren } from 'react';
import { View, type ViewProps } from 'react-native';

// A browser makes room for the keyboard by itself.

export const KeyboardProvider = ({ children }: PropsWithChildren) => children;

export const KeyboardAvoidingView = ({ behavior, ...props }: ViewProps & { behavior?: string }) => (
  <View {...props} />
);
