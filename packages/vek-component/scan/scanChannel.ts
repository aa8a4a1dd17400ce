import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { observable, runInAction } from 'mobx';
import { GlobalData } from '../provider/GlobalData';

const PDA_SCAN = 'PDAScan';

declare module '@client/base/events/eventMaps' {
  interface DeviceEvents {
    PDAScan: { code?: unknown } | undefined;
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

/** Hands a scan to the page that waits for one. The host tells the user if there is none. */
export function tellScan(code: string): void {
  DeviceEventEmitter.emit(PDA_SCAN, { code });
  if (!waitingScreens.get()) GlobalData.provider?.onUnawaitedScan?.();
}

/** Subscribes to a handheld terminal's scans. Returns an unsubscribe function. */
export function hearScans(listener: (code: unknown) => void): () => void {
  const subscription = DeviceEventEmitter.addListener(PDA_SCAN, (scan) => listener(scan?.code));
  count(1);
  return () => {
    subscription.remove();
    count(-1);
  };
}
