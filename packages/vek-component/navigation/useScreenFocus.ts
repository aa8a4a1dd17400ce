import { NavigationContext } from '@react-navigation/native';
import {
  type ContextType,
  createContext,
  useCallback,
  useContext,
  useEffect,
  useRef,
  useSyncExternalStore,
} from 'react';

/** Whether the host of an independent navigator, or of a tab body, is focused. What it holds can only be focused if it is. */
export const HostFocusContext = createContext(true);

type Navigation = ContextType<typeof NavigationContext>;

const isFocusedIn = (navigation: Navigation) => navigation?.isFocused() ?? true;

function onFocusChange(navigation: Navigation, listener: () => void): () => void {
  const ends = [navigation?.addListener('focus', listener), navigation?.addListener('blur', listener)];
  return () => {
    for (const end of ends) end?.();
  };
}

/** Whether the enclosing screen is focused. Always true outside a navigator. */
export function useScreenFocus(): boolean {
  const navigation = useContext(NavigationContext);
  const hostHasFocus = useContext(HostFocusContext);
  const subscribe = useCallback((listener: () => void) => onFocusChange(navigation, listener), [navigation]);
  const isFocused = () => isFocusedIn(navigation);
  return useSyncExternalStore(subscribe, isFocused, isFocused) && hostHasFocus;
}

/** An effect that depends on `useScreenFocus`. A change of the focus does not render the component again. */
export function useScreenFocusEffect(effect: (isFocused: boolean) => undefined | (() => void)): void {
  const navigation = useContext(NavigationContext);
  const hostHasFocus = useContext(HostFocusContext);
  const latest = useRef(effect);
  latest.current = effect;

  useEffect(() => {
    let wasFocused: boolean | undefined;
    let cleanUp: (() => void) | undefined;
    function follow() {
      const isFocused = isFocusedIn(navigation) && hostHasFocus;
      if (isFocused === wasFocused) return;
      wasFocused = isFocused;
      cleanUp?.();
      cleanUp = latest.current(isFocused);
    }
    follow();
    const unsubscribe = onFocusChange(navigation, follow);
    return () => {
      unsubscribe();
      cleanUp?.();
    };
  }, [navigation, hostHasFocus]);
}
