import { useEffect, useRef } from 'react';
import { KeyBurst } from './KeyBurst';
import type { HandheldScannerProps } from './types';

const isTextField = (target: EventTarget | null) =>
  target instanceof HTMLElement &&
  (target.isContentEditable || /^(INPUT|TEXTAREA|SELECT)$/.test(target.tagName));

/** Listens to hardware scanners that emulate a keyboard, while mounted. */
export function HandheldScanner({ onCode }: HandheldScannerProps) {
  const handler = useRef(onCode);
  handler.current = onCode;

  useEffect(() => {
    const burst = new KeyBurst();
    const listen = (event: KeyboardEvent) => {
      if (isTextField(event.target)) return;
      const code = burst.press(event.key, event.timeStamp);
      if (!code) return;
      // The Enter that ends a code must not press the button that has the focus.
      event.preventDefault();
      event.stopImmediatePropagation();
      handler.current(code);
    };
    window.addEventListener('keydown', listen, true);
    return () => window.removeEventListener('keydown', listen, true);
  }, []);

  return null;
}
