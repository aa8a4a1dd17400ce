import type { StackNavigationOptions } from '@react-navigation/stack';
import { pageTransition } from './pageTransition';

/** Screens render their own header. */
export const commonScreenOptions: StackNavigationOptions = {
  headerShown: false,
  animation: 'slide_from_right',
  // Otherwise a web page grows with its content, and the window scrolls instead of the list.
  cardStyle: { flex: 1 },
};

export const modalStackOptions: StackNavigationOptions = {
  ...commonScreenOptions,
  presentation: 'modal',
  animation: 'slide_from_bottom',
};

export const cardStackOptions: StackNavigationOptions = {
  ...commonScreenOptions,
  presentation: 'card',
  ...pageTransition,
};

/** The options of the main push stack, also for other stacks that host its pages. */
export function mainPushStackScreenOptions(): StackNavigationOptions {
  return cardStackOptions;
}
