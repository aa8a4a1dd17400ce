import { NavigationContext } from '@react-navigation/native';
import { useContext } from 'react';

/** The enclosing screen's navigation object; undefined outside a navigator. */
export function useNavigation() {
  return useContext(NavigationContext);
}
