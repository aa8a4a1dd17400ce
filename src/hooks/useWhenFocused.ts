import { useScreenFocusEffect } from '@client/vek-component/navigation/useScreenFocus';
import { useCallback, useRef } from 'react';
import { useOptionalNavigation } from '@/core/navigation/useNavigation';

/** Returns a function whose promise resolves once the enclosing screen is focused: at once if it is. */
export function useWhenFocused(): () => Promise<void> {
  const navigation = useOptionalNavigation();
  const isFocused = useRef(false);
  const waiting = useRef<(() => void)[]>([]);
  useScreenFocusEffect((focused) => {
    isFocused.current = focused;
    if (focused) for (const resolve of waiting.current.splice(0)) resolve();
    return undefined;
  });
  return useCallback(
    () =>
      new Promise((resolve) => {
        // While a page is being opened above this one, the effects of this one run before its blur event.
        if (isFocused.current && (navigation?.isFocused() ?? true)) resolve();
        else waiting.current.push(resolve);
      }),
    [navigation],
  );
}
