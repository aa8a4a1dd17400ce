import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { observable, runInAction } from 'mobx';

const PDA_SCAN = 'PDAScan';

declare module '@client/base/events/eventMaps' {
  interface DeviceEvents {
    PDAScan: { code?: unknown } | undefined;
  }
}

/** How many screens wait for a scan; the scanner is only listened to while there are any. */
export const waitingScreens = observable.box(0);

function count(change: 1 | -1): void {
  runInAction(() => waitingScreens.set(waitingScreens.get() + change));
}

export function tellScan(code: string): void {
  DeviceEventEmitter.emit(PDA_SCAN, { code });
}

/** Hears each scan of a handheld terminal; gives the function that ends it. */
export function hearScans(listener: (code: unknown) => void): () => void {
  const subscription = DeviceEventEmitter.addListener(PDA_SCAN, (scan) => listener(scan?.code));
  count(1);
  return () => {
    subscription.remove();
    count(-1);
  };
}
