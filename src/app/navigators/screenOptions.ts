import { CardStyleInterpolators, type StackNavigationOptions } from '@react-navigation/stack';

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

/** Card transitions that dim the page below. */
export const cardStackOptions: StackNavigationOptions = {
  ...commonScreenOptions,
  presentation: 'card',
  cardOverlayEnabled: true,
  cardStyleInterpolator: CardStyleInterpolators.forHorizontalIOS,
};

/** The options of the main push stack, also for other stacks that host its pages. */
export function mainPushStackScreenOptions(): StackNavigationOptions {
  return cardStackOptions;
}
