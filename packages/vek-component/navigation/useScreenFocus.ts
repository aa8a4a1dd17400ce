import { NavigationContext } from '@react-navigation/native';
import { createContext, useCallback, useContext, useSyncExternalStore } from 'react';

/** Whether the host of an independent navigator, or of a tab body, is focused. What it holds can only be focused if it is. */
export const HostFocusContext = createContext(true);

/** Whether the enclosing screen is focused. Always true outside a navigator. */
export function useScreenFocus(): boolean {
  const navigation = useContext(NavigationContext);
  const hostHasFocus = useContext(HostFocusContext);
  const subscribe = useCallback(
    (listener: () => void) => {
      const ends = [navigation?.addListener('focus', listener), navigation?.addListener('blur', listener)];
      return () => {
        for (const end of ends) end?.();
      };
    },
    [navigation],
  );
  const isFocused = () => navigation?.isFocused() ?? true;
  return useSyncExternalStore(subscribe, isFocused, isFocused) && hostHasFocus;
}
