import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { hasUnclearComma } from '@client/base/math/typedNumber';
import { runInAction } from 'mobx';
import { useCallback, useEffect, useRef, useState } from 'react';
import { Keyboard as SystemKeyboard } from 'react-native';
import { noteReplacedInput } from '../form-edit-cell/replacedInput';
import type { NumberFieldProps } from './FieldValue';
import type { KeyboardProps } from './Keyboard';
import { type KeyboardOwner, type KeyboardPopover, useKeyboardState } from './KeyboardState';
import { confirmedText, hideKey, type KeyValue, typeKey } from './numberText';
import { typeOnNumberKeys } from './typeOnNumberKeys';

interface OpenOptions {
  /** The keys open beside the value, and close when the user touches anything else. */
  popover?: KeyboardPopover;
  /** Applied over the input's own settings. */
  keyboardProps?: KeyboardProps;
  /** Called after the typed value was handed over. */
  onBlur?(): void;
}

/** Tells the user that the text was not taken. A button whose press ended the typing must not save the old value. */
function reportPutBack(typed: string, value: string | number | undefined) {
  const number = String(value ?? '');
  toast.show(number ? i18n.t('numberPutBack', { typed, number }) : i18n.t('enterNumber'));
  // The keys stay closed, because they could cover the message.
  noteReplacedInput(() => {});
}

/** The text being typed into a number input. Its functions are stable and always use the latest props. */
function useNumberEntry(props: NumberFieldProps) {
  const latest = useRef(props);
  latest.current = props;
  const [pending, setPending] = useState<string>();

  const [entry] = useState(() => {
    let text: string | undefined;
    const set = (next: string | undefined) => {
      text = next;
      setPending(next);
    };
    return {
      type: (key: KeyValue) => set(typeKey(text, String(latest.current.value ?? ''), key, latest.current)),
      /** Returns a function that brings the present text back. */
      keepText() {
        const kept = text;
        return () => set(kept);
      },
      discard: () => set(undefined),
      commit() {
        const value = confirmedText(text);
        set(undefined);
        if (value && hasUnclearComma(value)) reportPutBack(value, latest.current.value);
        else if (value !== undefined) latest.current.confirmHandlerOk?.(value);
      },
      submit: () => latest.current.onSubmitEditing?.(),
      tab: () => latest.current.onTab?.(),
    };
  });
  return { pending, entry };
}

/** Types the value of a number input on the app's number keys, which belong to one input at a time. */
export function useNumberKeys(props: NumberFieldProps) {
  const state = useKeyboardState();
  const owner = useRef<KeyboardOwner>(undefined);
  const [isFocused, setFocused] = useState(false);
  const { pending, entry } = useNumberEntry(props);

  const blur = useCallback(() => {
    if (owner.current) state.close();
  }, [state]);

  function open({ popover, keyboardProps, onBlur }: OpenOptions) {
    SystemKeyboard.dismiss();
    const { isNegative, isPrecision, confirmText, onTab } = props;
    // One action, so that the keys stay up when the caller moves the focus on.
    const leaveTo = (next: () => void) => () =>
      runInAction(() => {
        blur();
        next();
      });
    const keys: KeyboardProps = {
      isNegative,
      isPrecision,
      ...(confirmText && { confirmText }),
      onItemClick: (key) => (key === hideKey() ? blur() : entry.type(key)),
      onConfirm: leaveTo(entry.submit),
      onTab: onTab && leaveTo(entry.tab),
      onLeave: blur,
      keepText: entry.keepText,
      ...keyboardProps,
    };
    // At once, because a busy client may handle the next keys before it renders.
    const stopTyping = typeOnNumberKeys(keys);
    owner.current = {
      popover,
      keyboardProps: keys,
      onTouchOutside: popover ? blur : entry.commit,
      onBackKey: popover && entry.discard,
      onRelease() {
        owner.current = undefined;
        stopTyping();
        setFocused(false);
        entry.commit();
        onBlur?.();
      },
    };
    state.take(owner.current);
    setFocused(true);
  }

  useEffect(
    () => () => {
      // The caller may show other data by now, which must not receive this text.
      entry.discard();
      blur();
    },
    [entry, blur],
  );

  return { pending, isFocused, isOpen: () => owner.current !== undefined, open, blur };
}
