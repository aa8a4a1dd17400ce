import { useEffect, useRef } from 'react';
import { DELETE_KEY, type KeyValue } from './numberText';

const KEYS: Partial<Record<string, KeyValue>> = { '.': '.', ',': '.', '-': '-', Backspace: DELETE_KEY };

/** Lets a computer's keyboard press the number keys while they are mounted. */
export function useHardwareKeys(onKey?: (key: KeyValue) => void, onConfirm?: () => void): void {
  const latest = useRef({ onKey, onConfirm });
  latest.current = { onKey, onConfirm };

  useEffect(() => {
    const listen = (event: KeyboardEvent) => {
      const isText = event.target instanceof HTMLInputElement && event.target.type !== 'checkbox';
      if (isText || event.target instanceof HTMLTextAreaElement) return;
      if (event.ctrlKey || event.metaKey || event.altKey) return;
      const key = /^\d$/.test(event.key) ? Number(event.key) : KEYS[event.key];
      if (key === undefined && event.key !== 'Enter') return;
      // The button that has the browser's focus must neither be pressed by Enter nor look like the field in use.
      if (document.activeElement instanceof HTMLElement) document.activeElement.blur();
      event.preventDefault();
      event.stopPropagation();
      if (key === undefined) latest.current.onConfirm?.();
      else latest.current.onKey?.(key);
    };
    window.addEventListener('keydown', listen, true);
    return () => window.removeEventListener('keydown', listen, true);
  }, []);
}
