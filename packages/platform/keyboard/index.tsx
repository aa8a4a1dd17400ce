import type { KeyboardTypeOptions, ScrollViewProps, TextInput } from 'react-native';

export {
  KeyboardAvoidingView,
  KeyboardAwareScrollView,
  KeyboardProvider,
  KeyboardStickyView,
} from 'react-native-keyboard-controller';

/** An Android keyboard does not resize the window. */
export const isKeyboardInWindow = (): boolean => false;

/** For everything that scrolls: a finger that drags it closes the keyboard. */
export const DISMISS_MODE: ScrollViewProps['keyboardDismissMode'] = 'on-drag';

/** The smallest text of a field, in density-independent pixels. */
export const MIN_FIELD_TEXT = 0;

/** Selects what a field contains, so that the next key replaces it. */
export const selectText = (field: TextInput, text: string): void => field.setSelection(0, text.length);

/** The type that has the keys which `type` promises. */
export const keyboardFor = (type: KeyboardTypeOptions): KeyboardTypeOptions => type;

/** For numbers below 0. */
export const signedNumberKeyboard = (): KeyboardTypeOptions => 'numeric';
