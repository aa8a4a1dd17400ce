import { NavigationContext } from '@react-navigation/native';
import { createContext, useCallback, useContext, useSyncExternalStore } from 'react';

/** Whether the page around a navigator with a history of its own has the focus: only then its pages can have it. */
export const HostFocusContext = createContext(true);

/** Whether the screen around the caller has the focus; outside any navigator it always has. */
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
