import { CardStyleInterpolators, type StackNavigationOptions } from '@react-navigation/stack';

/** Screens draw their own header. */
export const commonScreenOptions: StackNavigationOptions = {
  headerShown: false,
  animation: 'slide_from_right',
  // In a browser a page would else be as high as its content, and the window would scroll in place of its list.
  cardStyle: { flex: 1 },
};

export const modalStackOptions: StackNavigationOptions = {
  ...commonScreenOptions,
  presentation: 'modal',
  animation: 'slide_from_bottom',
};

/** Cards with a dimming overlay under the one that comes in. */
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
