import { BackHandler } from 'react-native';

/** Calls `listener` on each back key press. Returning true hides the press from earlier listeners. */
export function onBackKey(listener: () => boolean): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', listener);
  return () => subscription.remove();
}
