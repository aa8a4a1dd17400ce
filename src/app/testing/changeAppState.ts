import { act } from '@testing-library/react-native';
import { AppState, type AppStateStatus } from 'react-native';

/** Tells the client that the user has left the app or returned to it. */
export function changeAppState(state: AppStateStatus): void {
  const { calls, results } = jest.mocked(AppState.addEventListener).mock;
  // The preset's mock keeps listeners that were removed.
  const isSubscribed = (index: number) => !jest.mocked(results[index]!.value.remove).mock.calls.length;
  act(() => {
    calls.forEach(([type, listener], index) => {
      if (type === 'change' && isSubscribed(index)) listener(state);
    });
  });
}
