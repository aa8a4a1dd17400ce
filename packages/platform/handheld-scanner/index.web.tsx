import { useEffect, useRef } from 'react';
import { codesTypedOnKeys } from './codesTypedOnKeys';
import { isCodeInTextField, KeyBurst } from './KeyBurst';
import type { HandheldScannerProps } from './types';

type TextField = HTMLInputElement | HTMLTextAreaElement;

const isTextField = (target: EventTarget | null): target is TextField =>
  target instanceof HTMLInputElement || target instanceof HTMLTextAreaElement;

const isForCodes = (field: TextField) =>
  !codesTypedOnKeys.isTakenOutOf({
    scans: field.dataset['scans'],
    isCorrected: field.getAttribute('autocorrect') !== 'off',
  });

/** Sets the text like typing does, so that React reports the change. */
function replaceText(field: TextField, text: string) {
  const { prototype } = field instanceof HTMLInputElement ? HTMLInputElement : HTMLTextAreaElement;
  Object.getOwnPropertyDescriptor(prototype, 'value')?.set?.call(field, text);
  field.dispatchEvent(new Event('input', { bubbles: true }));
}

/** Listens to hardware scanners that emulate a keyboard, while mounted. */
export function HandheldScanner(props: HandheldScannerProps) {
  const latest = useRef(props);
  latest.current = props;

  useEffect(() => codesTypedOnKeys.subscribe(latest), []);

  useEffect(() => {
    const onPage = new KeyBurst();
    const inField = new KeyBurst(isCodeInTextField);
    let textBefore = '';

    const listen = (event: KeyboardEvent) => {
      const field = isTextField(event.target) ? event.target : undefined;
      if (field && isForCodes(field)) return;
      const burst = field ? inField : onPage;
      const code = burst.press(event.key, event.timeStamp);
      if (field && burst.hasJustBegun) textBefore = field.value;
      if (!code) return;
      // The Enter that ends a code must neither press the button that has the focus nor submit the field.
      event.preventDefault();
      event.stopImmediatePropagation();
      if (field) replaceText(field, textBefore);
      latest.current.onCode(code);
    };
    // After the listeners of `window`, with which the number keys take the keys that are meant for them.
    document.addEventListener('keydown', listen, true);
    return () => document.removeEventListener('keydown', listen, true);
  }, []);

  return null;
}
