import { alertHelper } from '@client/base/dialogs/alertHelper';
import { slideModal } from '@client/base/dialogs/slideModal';
import { i18n } from '@client/base/i18n/i18n';
import { scanSound } from '@client/vek-component/scan/scanSound';
import { openScanner } from '@/core/scan/openScanner';
import type { LocationItem } from './locationLists';

/** What the location picker needs of a bill form store. */
export interface LocationScanStore {
  readonly locationScanEnabled: boolean;
  /** Receives a scanned location while a picker is open. */
  locationSelectorScanHandler?: ((location: LocationItem) => void) | null;
  setLocationSelectorOpen(isOpen: boolean): void;
  /** Resolves with whether the code was a location and has been handled. */
  tryHandleLocationCode(code: string): Promise<boolean>;
}

export interface LocationScanProps {
  enableScan?: boolean;
  /** Takes a code from the camera. The sheet must be closed by then. */
  onScanCode?(code: string): Promise<void>;
  onHidden?(): void;
}

/** Routes the bill's location scans to a picker from now until it is hidden, and returns the picker's scan props. */
export function bindLocationScan(
  store: LocationScanStore | undefined,
  onPick: (locations: LocationItem[]) => void,
): LocationScanProps {
  if (!store?.locationScanEnabled) return {};

  const arm = (closesSheet: boolean) => {
    store.setLocationSelectorOpen(true);
    store.locationSelectorScanHandler = (location) => {
      // Hidden first: `hide` closes the topmost panel, and `onPick` may open another one.
      if (closesSheet) slideModal.hide();
      onPick([location]);
    };
  };
  const disarm = () => {
    store.setLocationSelectorOpen(false);
    store.locationSelectorScanHandler = undefined;
  };

  arm(true);
  return {
    enableScan: true,
    onHidden: disarm,
    async onScanCode(code) {
      arm(false);
      await scanLocationCodeWithFeedback(store, code, { source: 'locationSelector camera scan' }).finally(
        disarm,
      );
    },
  };
}

export const openLocationScanCamera = openScanner;

/** Resolves false only if the code is no location and `feedbackWhenNotLocat` is false. Never rejects. */
export async function scanLocationCodeWithFeedback(
  store: Pick<LocationScanStore, 'tryHandleLocationCode'>,
  code: string,
  { source = 'locat scan', feedbackWhenNotLocat = true } = {},
): Promise<boolean> {
  const refuse = (logText: string, message: string) => {
    kwlog(`${source} ${logText}`);
    scanSound.playSound(scanSound.ADD_MAT_FAILURE_FILE);
    alertHelper.alert(message);
  };
  try {
    if (await store.tryHandleLocationCode(code)) return true;
    if (!feedbackWhenNotLocat) return false;
    refuse(`not a locat ${code}`, i18n.t('purLocatScanFailed'));
  } catch (error) {
    const { message } = error as Error;
    refuse(`error ${message}`, message);
  }
  return true;
}
