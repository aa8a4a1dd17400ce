import { toast } from '@client/base/dialogs/toast';
import { scanSound } from '@client/vek-component/scan/scanSound';

/** Tells the user why a scanned piece was not counted. */
export function refuseScan(reason: string): void {
  scanSound.playSound(scanSound.ADD_MAT_FAILURE_FILE);
  toast.show(reason);
}
