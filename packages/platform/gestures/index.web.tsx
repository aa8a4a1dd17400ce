import type { PropsWithChildren } from 'react';
import { View } from 'react-native';

/** In a browser gestures need no root, so their large library comes with the first page that has some. */
export const GestureRoot = ({ children }: PropsWithChildren) => <View style={{ flex: 1 }}>{children}</View>;
