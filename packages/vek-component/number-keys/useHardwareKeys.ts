import { beforeCode } from '@client/platform/handheld-scanner/beforeCode';
import { useEffect, useRef } from 'react';
import type { KeyboardProps } from './Keyboard';

/**
 * Android views receive no key events unless they are text inputs. `typeOnNumberKeys` gets those of the scanner's invisible
 * field. What was typed before a scanned code is handed over first, because the code may change the page.
 */
export function useHardwareKeys(keyboard: KeyboardProps): void {
  const latest = useRef(keyboard);
  latest.current = keyboard;
  useEffect(() => beforeCode.add(() => latest.current.onLeave?.()), []);
}
