import { NavigationContext } from '@react-navigation/native';
import { useContext } from 'react';

/** The navigation object of the screen around the caller, or nothing outside a navigator. */
export function useNavigation() {
  return useContext(NavigationContext);
}
