import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { observable, runInAction } from 'mobx';
import { GlobalData } from '../provider/GlobalData';

const PDA_SCAN = 'PDAScan';

declare module '@client/base/events/eventMaps' {
  interface DeviceEvents {
    PDAScan: { code?: unknown; isBluetooth?: boolean } | undefined;
  }
}

/** The number of screens waiting for a scan. */
export const waitingScreens = observable.box(0);

/** Whether the page in front takes the scans that no text field has the focus for. */
export const isWaitingForScans = (): boolean =>
  Boolean(GlobalData.provider?.isPDA) && waitingScreens.get() > 0;

function count(change: 1 | -1): void {
  runInAction(() => waitingScreens.set(waitingScreens.get() + change));
}

/**
 * Hands a scan to the page that waits for one. The host tells the user if there is none. A Bluetooth scanner also works
 * while the terminal mode is off.
 */
export function tellScan(code: string, isBluetooth = false): void {
  DeviceEventEmitter.emit(PDA_SCAN, { code, isBluetooth });
  if (!waitingScreens.get()) GlobalData.provider?.onUnawaitedScan?.();
}

/** Subscribes to the scans of `tellScan` and of a handheld terminal. Returns an unsubscribe function. */
export function hearScans(listener: (code: unknown) => void): () => void {
  const subscription = DeviceEventEmitter.addListener(PDA_SCAN, (scan) => {
    // Checked on each scan, because terminal mode can be toggled while the screen is open.
    if (scan?.isBluetooth || GlobalData.provider?.isPDA) listener(scan?.code);
  });
  count(1);
  return () => {
    subscription.remove();
    count(-1);
  };
}
