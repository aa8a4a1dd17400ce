import { useRef, useState } from 'react';
import type { TextInputChangeEvent, TextInputProps } from 'react-native';

/** On a tablet, the browser may name itself like one on a Linux computer. */
const isAndroid = () =>
  /Android/.test(navigator.userAgent) || (/Linux/.test(navigator.userAgent) && navigator.maxTouchPoints > 1);

/** Android's keyboards compose every word, in any language, so nothing would be reported before a space. */
const isComposition = ({ nativeEvent }: TextInputChangeEvent): boolean =>
  (nativeEvent as unknown as InputEvent).isComposing && !isAndroid();

export function useComposedText(
  value: string,
  onChangeText?: (text: string) => void,
): Pick<TextInputProps, 'value' | 'onChange' | 'onChangeText'> {
  const [composed, setComposed] = useState<string>();
  const isComposing = useRef(false);
  const report = useRef(onChangeText);
  report.current = onChangeText;

  return {
    value: composed ?? value,
    onChange(event) {
      if (isComposing.current || !isComposition(event)) return;
      isComposing.current = true;
      const field = event.target as unknown as HTMLInputElement;
      const complete = () => {
        isComposing.current = false;
        setComposed(undefined);
        report.current?.(field.value);
      };
      field.addEventListener('compositionend', complete, { once: true });
    },
    onChangeText(text) {
      if (isComposing.current) setComposed(text);
      else onChangeText?.(text);
    },
  };
}
