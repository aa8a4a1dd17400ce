/*
 * Turns a reported app state into work: the foreground resumes printing, synchronisation and the
 * periodic notes, and the background stops printing and the notes. Other states, such as
 * `inactive`, are only recorded and noted. The timer for reconnecting is shared by all calls, so
 * each change can cancel what an earlier one has planned.
 */
import { container } from '@client/base/container/storeContainer';
import { type AppStateStatus, Keyboard } from 'react-native';
import { DBSvc } from '@/core/database/DBSvc';
import { cloudPrintRelay, type PrintConnection } from '@/core/print/printServices';
import type { UserStore } from '@/core/session/UserStore';
import { noteDeviceState } from './noteDeviceState';
import { periodicRunner } from './periodicRunner';
import { seenAppState } from './seenAppState';

const RECONNECT_DELAY = 1500;

let reconnect: ReturnType<typeof setTimeout> | undefined;

/** Resumes work when the app comes to the foreground, and pauses it in the background. */
export function handleAppStateChange(
  state: AppStateStatus,
  printSvc: PrintConnection | undefined,
  userStore: UserStore,
): void {
  seenAppState.value = state;
  if (state === 'active') {
    kwlog(`App has come to the foreground!${state}`);
    cloudPrintRelay.service?.clearMqttTimer();
    // Two `active` states in a row would otherwise connect twice.
    clearTimeout(reconnect);
    reconnect = setTimeout(() => printSvc?.connectInForeground(), RECONNECT_DELAY);
    userStore.getIsAuthAvailable();
    container.resolve(DBSvc).resumeSync();
    periodicRunner.start(noteDeviceState);
  } else if (state === 'background') {
    kwlog(`App has come to the enterBack!${state}`);
    // Without this, a short visit to the foreground would connect printing while the app is in the
    // background.
    clearTimeout(reconnect);
    printSvc?.disConnectInBackground();
    Keyboard.dismiss();
    periodicRunner.stop();
  }
  noteDeviceState();
}
