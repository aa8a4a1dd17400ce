import { beforeCode } from '@client/platform/handheld-scanner/beforeCode';
import { useEffect, useRef } from 'react';
import type { KeyboardProps } from './Keyboard';

/**
 * Android views receive no key events unless they are text inputs, so a scanned code never reaches the number keys. What
 * was typed before it is handed over first, because the code may change the page.
 */
export function useHardwareKeys(keyboard: KeyboardProps): void {
  const latest = useRef(keyboard);
  latest.current = keyboard;
  useEffect(() => beforeCode.add(() => latest.current.onLeave?.()), []);
}
