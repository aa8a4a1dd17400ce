import { isKeyboardInWindow } from '@client/platform/keyboard';
import { observable, runInAction } from 'mobx';
import { Dimensions, Keyboard, type ScaledSize, useWindowDimensions } from 'react-native';
import { useKeyboardHeight } from '../dialogs/useKeyboardHeight';

const size = observable.box<ScaledSize>(Dimensions.get('window'), { deep: false });

Dimensions.addEventListener('change', ({ window }) => {
  const { width, height } = size.get();
  const isKeyboardOpening = isKeyboardInWindow() && window.width === width && window.height < height;
  if (!isKeyboardOpening) runInAction(() => size.set(window));
});

/** The window's size without an on-screen keyboard, which makes a browser's window smaller. Observable. */
export const pageSize = (): ScaledSize => size.get();

export const isScreenKeyboardOpen = (): boolean =>
  Keyboard.isVisible() || Dimensions.get('window').height < pageSize().height;

/** Lower than any keyboard. A browser's own bars also take their space from the window. */
const LEAST_KEYBOARD = 120;

/** Re-renders the caller when an on-screen keyboard opens or closes. */
export function useScreenKeyboardOpen(): boolean {
  const { height } = useWindowDimensions();
  return useKeyboardHeight() > 0 || height < pageSize().height - LEAST_KEYBOARD;
}
