import { runInAction } from 'mobx';
import { useCallback, useContext, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { Dimensions, Keyboard as SystemKeyboard, useWindowDimensions, type View } from 'react-native';
import { useScreenFocus } from '../navigation/useScreenFocus';
import { FieldValue, type NumberFieldProps } from './FieldValue';
import { useKeyboardBarHeight } from './GlobalSingleKeyboard';
import type { KeyboardProps } from './Keyboard';
import { KeyboardAvoidContext } from './KeyboardAvoidContext';
import { type KeyboardOwner, useKeyboardState } from './KeyboardState';
import { hideKey } from './numberText';
import { useNumberEntry } from './useNumberEntry';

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
  const state = useKeyboardState();
  const avoidance = useContext(KeyboardAvoidContext);
  const barHeight = useKeyboardBarHeight();
  const view = useRef<View>(null);
  const owner = useRef<KeyboardOwner>(undefined);
  const [isFocused, setFocused] = useState(false);
  const { pending, entry } = useNumberEntry(props);

  const blur = useCallback(() => {
    if (owner.current) state.close();
  }, [state]);

  function focus() {
    if (owner.current || props.disabled) return;
    SystemKeyboard.dismiss();
    const { isNegative, isPrecision, confirmText } = props;
    owner.current = {
      keyboardProps: {
        isNegative,
        isPrecision,
        ...(confirmText && { confirmText }),
        onItemClick: (key) => (key === hideKey() ? blur() : entry.type(key)),
        // One action, so that the bar stays up when `onSubmitEditing` moves the focus on.
        onConfirm: () =>
          runInAction(() => {
            blur();
            entry.submit();
          }),
        onLeave: blur,
        keepText: entry.keepText,
        ...props.keyboardProps,
      },
      onTouchOutside: entry.commit,
      onRelease() {
        owner.current = undefined;
        setFocused(false);
        entry.commit();
        avoidance.onBlur();
        props.onBlur?.();
      },
    };
    state.take(owner.current);
    setFocused(true);
    clearKeyboard();
  }

  function clearKeyboard() {
    view.current?.measureInWindow((_x, y, _width, height) => {
      const keyboardTop = Dimensions.get('window').height - barHeight - avoidance.offsetTop;
      if (owner.current) avoidance.onFocus(y + height + MARGIN - keyboardTop);
    });
  }

  useImperativeHandle(props.ref, () => ({ focus, blur }));
  useEffect(
    () => () => {
      // The caller may show other data by now, which must not receive this text.
      entry.discard();
      blur();
    },
    [entry, blur],
  );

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
