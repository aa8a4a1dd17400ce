export {
  DISMISS_MODE,
  KeyboardAvoidingView,
  KeyboardAwareScrollView,
  KeyboardProvider,
  KeyboardStickyView,
  keyboardFor,
  MIN_FIELD_TEXT,
  signedNumberKeyboard,
} from './index.web';

/** Set `isOpen` before the window shrinks, to simulate a browser's on-screen keyboard. */
export const keyboard = { isOpen: false };

export const isKeyboardInWindow = (): boolean => keyboard.isOpen;

export const selectText = (): void => {};
