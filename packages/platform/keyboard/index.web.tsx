import type { PropsWithChildren } from 'react';
import {
  type KeyboardTypeOptions,
  ScrollView,
  type ScrollViewProps,
  type TextInput,
  View,
  type ViewProps,
} from 'react-native';

// A browser adjusts for the keyboard itself.

export const KeyboardProvider = ({ children }: PropsWithChildren) => children;

export const KeyboardAvoidingView = ({
  behavior,
  automaticOffset,
  ...props
}: ViewProps & { behavior?: string; automaticOffset?: boolean }) => <View {...props} />;

/** Keeps the focused input visible, `bottomOffset` above the keyboard. */
export const KeyboardAwareScrollView = ({
  bottomOffset,
  ...props
}: ScrollViewProps & { bottomOffset?: number }) => <ScrollView {...props} />;

/** Moves above the keyboard, `offset.opened` lower than that, unless `enabled` is false. */
export const KeyboardStickyView = ({
  offset,
  enabled,
  ...props
}: ViewProps & { offset?: { opened: number }; enabled?: boolean }) => <View {...props} />;

/** Whether an on-screen keyboard may be taking its space from the window. */
export const isKeyboardInWindow = (): boolean =>
  document.activeElement instanceof HTMLInputElement || document.activeElement instanceof HTMLTextAreaElement;

/** Here any scroll counts as a drag. A list that jumps to its top would take the focus from its search. */
export const DISMISS_MODE: ScrollViewProps['keyboardDismissMode'] = 'none';

/** iPhones zoom into a field with smaller text, and do not zoom out again. */
export const MIN_FIELD_TEXT = globalThis.matchMedia?.('(pointer: coarse)').matches ? 16 : 0;

export const selectText = (field: TextInput, _text: string): void =>
  (field as unknown as HTMLInputElement).select();

const isIPhone = () => /^iP(hone|od)/.test(globalThis.navigator?.platform);

/** An iPhone's numeric keyboard has digits only. On Android, the one with a decimal point has no minus. */
export const keyboardFor = (type: KeyboardTypeOptions): KeyboardTypeOptions =>
  type === 'numeric' && isIPhone() ? 'decimal-pad' : type;

/** On an iPhone only the text keyboard has a minus. */
export const signedNumberKeyboard = (): KeyboardTypeOptions =>
  isIPhone() ? 'numbers-and-punctuation' : 'numeric';
