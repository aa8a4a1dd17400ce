import { useContext, useEffect, useImperativeHandle, useRef } from 'react';
import { Dimensions, useWindowDimensions, type View } from 'react-native';
import { useScreenFocus } from '../navigation/useScreenFocus';
import { FieldValue, type NumberFieldProps } from './FieldValue';
import type { KeyboardProps } from './Keyboard';
import { KeyboardAvoidContext } from './KeyboardAvoidContext';
import { useKeyboardState } from './KeyboardState';
import { useNumberKeys } from './useNumberKeys';

export interface KeyboardAvoidInputProps extends NumberFieldProps {
  /** Applied over the bar's own settings. */
  keyboardProps?: KeyboardProps;
  onBlur?(): void;
}

/** How long the page takes to lay itself out after the focus or the window has changed, as when a phone is turned. */
const LAYOUT_MS = 200;

/** Space between the focused input and what covers the list. */
const MARGIN = 8;

/**
 * A number input that types through the app-wide keyboard bar. The typed value is handed over on the confirm key, when
 * the input loses the bar, and when the user touches anything else.
 */
export function KeyboardAvoidInput(props: KeyboardAvoidInputProps) {
  const avoidance = useContext(KeyboardAvoidContext);
  const state = useKeyboardState();
  const view = useRef<View>(null);
  const { pending, isFocused, isOpen, open, blur } = useNumberKeys(props);

  function focus() {
    if (isOpen() || props.disabled) return;
    open({
      keyboardProps: props.keyboardProps,
      onBlur() {
        avoidance.onBlur();
        props.onBlur?.();
      },
    });
    clearKeyboard();
  }

  function clearKeyboard() {
    view.current?.measureInWindow((_x, y, _width, height) => {
      const keyboardTop = Dimensions.get('window').height - state.barHeight - avoidance.offsetTop;
      if (isOpen()) avoidance.onFocus(y + height + MARGIN - keyboardTop);
    });
  }

  useImperativeHandle(props.ref, () => ({ focus, blur }));

  return (
    <>
      <FieldValue viewRef={view} field={props} pending={pending} isFocused={isFocused} onPress={focus} />
      {isFocused && <FocusedEffects blur={blur} onLayout={clearKeyboard} />}
    </>
  );
}

/** A component of its own, so that only the focused input listens to the navigator and the window. */
function FocusedEffects({ blur, onLayout }: { blur(): void; onLayout(): void }) {
  const isScreenFocused = useScreenFocus();
  useEffect(() => {
    if (!isScreenFocused) blur();
  }, [isScreenFocused, blur]);

  const { width, height } = useWindowDimensions();
  const latest = useRef(onLayout);
  latest.current = onLayout;
  useEffect(() => {
    // The list may still have been scrolling, or the window changing, when the input took the focus. Turning the phone
    // moves the keys.
    const timer = setTimeout(() => latest.current(), LAYOUT_MS);
    return () => clearTimeout(timer);
  }, [width, height]);
  return null;
}
