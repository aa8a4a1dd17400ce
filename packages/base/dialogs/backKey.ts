import { BackHandler } from 'react-native';

/** Asks the listener at each press of the back key; true keeps the press from everyone who listened earlier. */
export function onBackKey(listener: () => boolean): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', listener);
  return () => subscription.remove();
}
