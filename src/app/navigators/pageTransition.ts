import { CardStyleInterpolators, type StackNavigationOptions } from '@react-navigation/stack';
import { Easing } from 'react-native';

const slide = { animation: 'timing', config: { duration: 250, easing: Easing.out(Easing.cubic) } } as const;

/** How pages slide over each other, and dim the page below. */
export const pageTransition: StackNavigationOptions = {
  cardOverlayEnabled: true,
  cardStyleInterpolator: CardStyleInterpolators.forHorizontalIOS,
  transitionSpec: { open: slide, close: slide },
};
