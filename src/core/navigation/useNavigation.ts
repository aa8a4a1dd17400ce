import { NavigationContext } from '@react-navigation/native';
import { useContext } from 'react';
import type { Navigation } from './Navigation';

/** For components that are also rendered outside a navigator, for example in a dialog. */
export function useOptionalNavigation(): Navigation | undefined {
  return useContext(NavigationContext) as Navigation | undefined;
}

/** The navigation object of the enclosing screen. */
export function useNavigation(): Navigation {
  const navigation = useOptionalNavigation();
  if (!navigation) throw new Error('useNavigation was called outside a screen');
  return navigation;
}
