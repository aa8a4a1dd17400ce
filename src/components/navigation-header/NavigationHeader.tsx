import type { ReactNode } from 'react';
import type { ColorValue, StatusBarStyle, StyleProp, TextStyle, ViewStyle } from 'react-native';
import type { Edge } from 'react-native-safe-area-context';

export interface NavigationHeaderProps {
  /** A text is the title; an element is drawn in its place. */
  titleItem?: ReactNode;
  statusBarStyle?: StatusBarStyle;
  backgroundColor?: ColorValue;
  style?: StyleProp<ViewStyle>;
  /** Drawn in place of the back item; handles its presses itself. */
  leftItem?: ReactNode;
  leftItemHidden?: boolean;
  /** Shows the back item also where the header would leave it out. */
  alwaysShowBackItem?: boolean;
  /** False: no way back to the home tab. */
  needHomeBackItem?: boolean;
  hideLogo?: boolean;
  /** Asked before the screen is left; it leaves once `done(true)` is called. */
  onGoBack?(done: (leave: boolean) => void): void;
  /** A text calls `onRightItemClick`; an element is drawn in its place. */
  rightItem?: ReactNode;
  rightItemHidden?: boolean;
  rightTextStyle?: StyleProp<TextStyle>;
  onRightItemClick?(): void;
  /** Safe-area edges that the header keeps clear. */
  edges?: Edge[];
}

export function NavigationHeader(_props: NavigationHeaderProps): ReactNode {
  throw new Error('NavigationHeader is not written yet');
}
