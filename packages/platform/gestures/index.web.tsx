import type { PropsWithChildren } from 'react';
import { View } from 'react-native';

/** Gestures need no root view in a browser, so the large gesture library is loaded by the first page that uses it. */
export const GestureRoot = ({ children }: PropsWithChildren) => <View style={{ flex: 1 }}>{children}</View>;
