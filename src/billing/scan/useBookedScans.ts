import { layers } from '@client/base/dialogs/layers';
import { toastMessage } from '@client/base/dialogs/toast';
import { type ScannerHandler, useScannerCodes } from '@/hooks/useScannerCodes';
import { scanFeedback } from './scanFeedback';

/**
 * `useScannerCodes` for pages that keep what is scanned, such as counted goods. Codes are refused while a loading toast
 * blocks the page, and while a dialog or a sheet covers it: the answer to a question may replace what was scanned meanwhile,
 * and an alert may be about the piece that was scanned last.
 */
export function useBookedScans(handler: ScannerHandler): void {
  useScannerCodes((code, source) => {
    if (toastMessage.getSnapshot()?.blocking) return scanFeedback.tooEarly();
    const cover = layers.staying.findLast(({ kind }) => kind !== 'notice');
    if (!cover) return handler(code, source);
    return cover.onCode ? cover.onCode(code) : scanFeedback.covered();
  });
}
