import { useGlobalData } from '@client/base/container/storeContainer';
import { transferToGBK } from '@client/base/util/appUtils';
import { useScreenFocusEffect } from '@client/vek-component/navigation/useScreenFocus';
import { usePDAScan } from '@client/vek-component/scan/usePDAScan';
import { useRef } from 'react';
import { SmartScannerStore } from '@/core/scan/SmartScannerStore';

/** "pda": a handheld terminal or a scanner that acts as a keyboard. "scanner": the Bluetooth scanner. */
export type ScannerSource = 'pda' | 'scanner';

export type ScannerHandler = (code: string, source: ScannerSource) => unknown;

/** Calls `handler` with the codes of all hardware scanners while the screen has the focus. */
export function useScannerCodes(handler: ScannerHandler): void {
  const store = useGlobalData(SmartScannerStore);
  const latest = useRef(handler);
  latest.current = handler;

  usePDAScan(({ code }) => code && handler(transferToGBK(code), 'pda'));

  useScreenFocusEffect((isFocused) => {
    if (!isFocused) return;
    const handle = store.addObserver((code) => latest.current(code, 'scanner'));
    return () => store.removeObserver(handle);
  });
}
