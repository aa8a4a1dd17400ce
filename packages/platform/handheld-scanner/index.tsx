import { useEffect, useRef } from 'react';
import { DeviceEventEmitter, StyleSheet, TextInput } from 'react-native';
import type { HandheldScannerProps } from './types';

const CHECK_MS = 500;

/**
 * Listens to a handheld terminal's scanner while mounted: both broadcast scans and keyboard emulation.
 * Android sends keys only to a text field, so an invisible one takes the focus whenever no other field has
 * it.
 */
export function HandheldScanner({ onCode, ignoresTextFields }: HandheldScannerProps) {
  const handler = useRef(onCode);
  handler.current = onCode;

  useEffect(() => {
    const broadcasts = DeviceEventEmitter.addListener('PDAScan', ({ code }: { code: string }) =>
      handler.current(code),
    );
    return () => broadcasts.remove();
  }, []);

  return ignoresTextFields ? null : <KeyField onCode={onCode} />;
}

/** Takes the keys of a scanner that acts as a keyboard. */
function KeyField({ onCode }: Pick<HandheldScannerProps, 'onCode'>) {
  const field = useRef<TextInput>(null);

  useEffect(() => {
    const takeKeys = () => {
      if (!TextInput.State.currentlyFocusedInput()) field.current?.focus();
    };
    takeKeys();
    const timer = setInterval(takeKeys, CHECK_MS);
    return () => clearInterval(timer);
  }, []);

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
      onSubmitEditing={({ nativeEvent }) => {
        field.current?.clear();
        if (nativeEvent.text) onCode(nativeEvent.text);
      }}
    />
  );
}

const styles = StyleSheet.create({
  hidden: { position: 'absolute', width: 1, height: 1, padding: 0, opacity: 0 },
});
