import { useEffect, useRef } from 'react';
import { useScreenFocus } from '../navigation/useScreenFocus';
import { GlobalData } from '../provider/GlobalData';
import { hearScans } from './scanChannel';

export interface PDAScan {
  /** Without blanks at its ends; absent when the terminal reported no text. */
  code?: string;
}

/** Hands the scans of a handheld terminal to the screen while it has the focus. */
export function usePDAScan(handler: (scan: PDAScan) => unknown): void {
  const isFocused = useScreenFocus();
  const latest = useRef(handler);
  latest.current = handler;

  useEffect(() => {
    const { provider } = GlobalData;
    provider?.kwlog?.(`usePDAScan =${isFocused}isPDA${provider.isPDA}`);
    if (!isFocused) return;
    return hearScans((code) => {
      // Asked at each scan: the terminal mode can be switched while the screen is open.
      if (!GlobalData.provider?.isPDA) return;
      GlobalData.provider.kwlog?.(`usePDAScan code=${code}`);
      latest.current({ code: typeof code === 'string' ? code.trim() : undefined });
    });
  }, [isFocused]);
}
