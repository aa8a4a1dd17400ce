import { useSyncExternalStore } from 'react';
import { AppState, type AppStateStatus } from 'react-native';

function subscribe(listener: () => void) {
  const subscription = AppState.addEventListener('change', listener);
  return () => subscription.remove();
}

/** "active" in the foreground, "background", or "inactive" in between. */
export const useAppState = (): AppStateStatus => useSyncExternalStore(subscribe, () => AppState.currentState);
