import type { RefObject } from 'react';
import { beforeCode } from './beforeCode';
import type { HandheldScannerProps } from './types';

interface FieldTraits {
  /** "leave" for the fields with `codesLeaveField`. */
  scans?: string;
  /** Whether the text is corrected automatically. */
  isCorrected: boolean;
}

const scanners = new Set<RefObject<HandheldScannerProps>>();

/**
 * Codes that a scanner has typed into a control that handles keys by itself, such as the number keys. The control
 * takes the code's keys back and reports the code here; `HandheldScanner` passes it on.
 */
export const codesTypedOnKeys = {
  isHeard: (): boolean => scanners.size > 0,

  report(code: string): void {
    beforeCode.emit();
    for (const { current } of [...scanners]) current.onCode(code);
  },

  /** Inputs for codes and search texts, which keep codes, are those without automatic correction. */
  isTakenOutOf: ({ scans, isCorrected }: FieldTraits): boolean =>
    [...scanners].some(({ current }) => scans === 'leave' || (isCorrected && !current.ignoresTextFields)),

  subscribe(scanner: RefObject<HandheldScannerProps>): () => void {
    scanners.add(scanner);
    return () => void scanners.delete(scanner);
  },
};
