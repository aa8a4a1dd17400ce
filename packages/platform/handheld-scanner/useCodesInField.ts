import { useRef, useState } from 'react';
import type { TextInputProps } from 'react-native';
import { codesTypedOnKeys } from './codesTypedOnKeys';
import { isCodeInTextField, KeyBurst } from './KeyBurst';

/**
 * Props for every text input, which take a code out again that a scanner has typed into it. In a browser
 * `HandheldScanner` does this by itself.
 */
export function useCodesInField(props: TextInputProps): TextInputProps {
  const { value = '', maxLength, multiline, autoCorrect = true, onChange, onChangeText } = props;
  const [burst] = useState(() => new KeyBurst(isCodeInTextField));
  // Several keys may arrive before the next render.
  const shown = useRef(value);
  shown.current = value;
  const textBefore = useRef(value);
  const codeInText = useRef<string>(undefined);
  const isHeard = codesTypedOnKeys.isHeard();

  /** Returns the code that these keys complete, if it has to leave the field. */
  function press(keys: readonly string[], time: number): string | undefined {
    let code: string | undefined;
    for (const key of keys) {
      code = burst.press(key, time);
      if (burst.hasJustBegun) textBefore.current = shown.current;
    }
    const { scans } = (props as { dataSet?: { scans?: string } }).dataSet ?? {};
    return code && codesTypedOnKeys.isTakenOutOf({ scans, isCorrected: autoCorrect }) ? code : undefined;
  }

  function takeOut(code: string) {
    shown.current = textBefore.current;
    onChangeText?.(textBefore.current);
    codesTypedOnKeys.report(code);
  }

  const blursOnEnter = isHeard && !multiline && !props.submitBehavior && props.blurOnSubmit !== false;
  return {
    // A native limit would swallow the end of a code, whose beginning would then stay.
    maxLength: isHeard ? undefined : maxLength,
    // The cursor stays in the field after a scan.
    submitBehavior: blursOnEnter ? 'submit' : props.submitBehavior,
    onChange(event) {
      const { text, selection = { end: text.length } }: { text: string; selection?: { end: number } } =
        event.nativeEvent;
      // Some terminals insert a whole code at once.
      const count = burst.isRunning(event.timeStamp) ? 1 : Math.max(1, text.length - shown.current.length);
      const added = text.slice(0, selection.end).slice(-count);
      codeInText.current = press(added === '\n' ? ['Enter'] : [...added], event.timeStamp);
      shown.current = text;
      onChange?.(event);
    },
    onChangeText(text) {
      const { current: code } = codeInText;
      codeInText.current = undefined;
      if (code) takeOut(code);
      else if (maxLength === undefined || text.length <= maxLength) onChangeText?.(text);
      else onChangeText?.(value.length < maxLength ? text.slice(0, maxLength) : value);
    },
    onSubmitEditing(event) {
      const code = isHeard && press(['Enter'], event.timeStamp);
      if (code) return takeOut(code);
      props.onSubmitEditing?.(event);
      if (blursOnEnter) event.currentTarget.blur();
    },
  };
}
