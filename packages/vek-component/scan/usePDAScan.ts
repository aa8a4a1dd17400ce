import { useRef } from 'react';
import { useScreenFocusEffect } from '../navigation/useScreenFocus';
import { GlobalData } from '../provider/GlobalData';
import { hearScans } from './scanChannel';

export interface PDAScan {
  /** Trimmed. Undefined if the terminal reported no text. */
  code?: string;
}

/** Calls `handler` with the scans of a handheld terminal or a Bluetooth scanner while the screen is focused. */
export function usePDAScan(handler: (scan: PDAScan) => unknown): void {
  const latest = useRef(handler);
  latest.current = handler;

  useScreenFocusEffect((isFocused) => {
    const { provider } = GlobalData;
    provider?.kwlog?.(`usePDAScan =${isFocused}isPDA${provider.isPDA}`);
    if (!isFocused) return;
    return hearScans((code) => {
      GlobalData.provider?.kwlog?.(`usePDAScan code=${code}`);
      latest.current({ code: typeof code === 'string' ? code.trim() : undefined });
    });
  });
}
