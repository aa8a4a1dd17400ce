import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

export interface BottomActionBtnProps {
  text: string;
  /** A promise keeps the button busy until it settles. */
  onPress(): unknown;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

export function BottomActionBtn(_props: BottomActionBtnProps): ReactNode {
  throw new Error('BottomActionBtn is not written yet');
}
