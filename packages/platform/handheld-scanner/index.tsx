import { type RefObject, useEffect, useRef, useState } from 'react';
import { DeviceEventEmitter, StyleSheet, TextInput } from 'react-native';
import TextInputState from 'react-native/Libraries/Components/TextInput/TextInputState';
import { codesTypedOnKeys } from './codesTypedOnKeys';
import { TypedRun } from './TypedRun';
import type { HandheldScannerProps } from './types';

const CHECK_MS = 100;

/** Listens to a handheld terminal's scanner while mounted: both broadcast scans and keyboard emulation. */
export function HandheldScanner(props: HandheldScannerProps) {
  const latest = useRef(props);
  latest.current = props;

  useEffect(() => codesTypedOnKeys.subscribe(latest), []);

  useEffect(() => {
    const broadcasts = DeviceEventEmitter.addListener('PDAScan', ({ code }: { code: string }) =>
      codesTypedOnKeys.report(code),
    );
    return () => broadcasts.remove();
  }, []);

  return <KeyField scanner={latest} />;
}

/**
 * Takes the keys of a scanner that acts as a keyboard. Android sends keys only to a text field, so this invisible one
 * takes the focus whenever no other field has it.
 */
function KeyField({ scanner }: { scanner: RefObject<HandheldScannerProps> }) {
  const field = useRef<TextInput>(null);
  const hasFocus = useRef(false);
  const [run] = useState(() => new TypedRun());
  const clearing = useRef<ReturnType<typeof setTimeout>>(undefined);

  /**
   * Hides the field from React Native. Before Android 11, lists take the next touch to close the keyboard of the field
   * that it names as focused.
   */
  const hide = () => TextInputState.blurInput(field.current);

  useEffect(() => {
    /** Whether a text field has had the focus since this one took it. */
    let wasTyping = true;
    const takeKeys = () => {
      run.tick();
      // React Native also names a field that was removed while it had the focus.
      const isTyping = TextInput.State.currentlyFocusedInput()?.isConnected ?? false;
      wasTyping ||= isTyping;
      if (isTyping || hasFocus.current) return;
      // React Native doesn't know of the fields of a web page. Pages that take scans have none.
      if (scanner.current.ignoresTextFields && !wasTyping) return;
      wasTyping = false;
      field.current?.focus();
      hide();
    };
    takeKeys();
    const timer = setInterval(takeKeys, CHECK_MS);
    return () => clearInterval(timer);
  }, [scanner, run]);

  return (
    <TextInput
      ref={field}
      style={styles.hidden}
      showSoftInputOnFocus={false}
      caretHidden
      autoCorrect={false}
      autoComplete="off"
      importantForAccessibility="no-hide-descendants"
      submitBehavior="submit"
      onFocus={() => {
        hasFocus.current = true;
        hide();
      }}
      onBlur={() => {
        hasFocus.current = false;
      }}
      onChange={({ timeStamp, nativeEvent: { text } }) => run.change(text, timeStamp)}
      onSubmitEditing={({ timeStamp, nativeEvent: { text } }) => {
        const code = run.end(text, timeStamp);
        clearTimeout(clearing.current);
        // The field can't be cleared until React has rendered its last key.
        clearing.current = setTimeout(() => {
          if (!run.isEmpty) return;
          field.current?.clear();
          // It keeps its text if the next key has come before.
          clearing.current = setTimeout(() => {
            if (run.isEmpty) run.clear();
          }, CHECK_MS);
        });
        if (code) codesTypedOnKeys.report(code);
      }}
    />
  );
}

const styles = StyleSheet.create({
  hidden: { position: 'absolute', width: 1, height: 1, padding: 0, opacity: 0 },
});
