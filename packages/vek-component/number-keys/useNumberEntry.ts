import { useRef, useState } from 'react';
import type { NumberFieldProps } from './FieldValue';
import { confirmedText, type KeyValue, typeKey } from './numberText';

/** The text being typed into a number input. Its functions are stable and always use the latest props. */
export function useNumberEntry(props: NumberFieldProps) {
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
        if (value !== undefined) latest.current.confirmHandlerOk?.(value);
      },
      submit: () => latest.current.onSubmitEditing?.(),
    };
  });
  return { pending, entry };
}
