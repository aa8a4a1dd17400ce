import { toPlainWidth } from '@client/base/math/typedNumber';
import { codesTypedOnKeys } from '@client/platform/handheld-scanner/codesTypedOnKeys';
import { isCodeOnNumberKeys, KeyBurst } from '@client/platform/handheld-scanner/KeyBurst';
import { useEffect, useRef } from 'react';
import type { KeyboardProps } from './Keyboard';
import { hardwareKey } from './numberText';

/**
 * Lets a computer's keyboard press the number keys while they are mounted. A code that a scanner types is taken out
 * again. What was typed before it is handed over first, because the code may change the page.
 */
export function useHardwareKeys(keyboard: KeyboardProps): void {
  const latest = useRef(keyboard);
  latest.current = keyboard;

  useEffect(() => {
    const burst = new KeyBurst(isCodeOnNumberKeys);
    let takeBack = () => {};

    /** Returns the code that this key completes, and takes its other keys back. */
    function codeOf({ key, timeStamp }: KeyboardEvent, keepText: () => () => void): string | undefined {
      const code = burst.press(key, timeStamp);
      if (burst.hasJustBegun) takeBack = keepText();
      if (code) takeBack();
      return code;
    }

    /** Returns false for a key that is not meant for the number keys. */
    function press(event: KeyboardEvent): boolean {
      const { shiftKey } = event;
      const name = toPlainWidth(event.key);
      const { onItemClick, onConfirm, onTab = onConfirm, onLeave, keepText } = latest.current;
      const code = keepText && codeOf(event, keepText);
      if (code) {
        onLeave?.();
        codesTypedOnKeys.report(code);
        return true;
      }
      if (name === 'Enter') onConfirm?.();
      else if (name === 'Tab' && onLeave) (shiftKey ? onLeave : onTab)?.();
      else {
        const key = hardwareKey(name);
        // Letters have no number key, but may belong to a code.
        if (key === undefined) return Boolean(keepText) && name.length === 1;
        onItemClick?.(key);
      }
      return true;
    }

    const listen = (event: KeyboardEvent) => {
      const isText = event.target instanceof HTMLInputElement && event.target.type !== 'checkbox';
      if (isText || event.target instanceof HTMLTextAreaElement) return;
      if (event.ctrlKey || event.metaKey || event.altKey) return;
      if (!press(event)) return;
      // The button that has the browser's focus must neither be pressed by Enter nor look like the field in use.
      if (document.activeElement instanceof HTMLElement) document.activeElement.blur();
      event.preventDefault();
      event.stopPropagation();
    };
    window.addEventListener('keydown', listen, true);
    return () => window.removeEventListener('keydown', listen, true);
  }, []);
}
