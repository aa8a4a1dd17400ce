/*
 * Sets up the client and connects system events with the app: changes of the app state, memory
 * warnings, the window size, the connection and refused writes to storage. The subscriptions are
 * never removed, so a second call would double every reaction; AppView guards against that.
 */
import { container } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { i18n } from '@client/base/i18n/i18n';
import { repeatFailedReload } from '@client/base/request/send';
import { networkInfo } from '@client/platform/network';
import { refusedWrites } from '@client/platform/refused-writes';
import { deviceInfoUtil } from '@client/vek-component/device/deviceInfoUtil';
import { AppState, Dimensions, Platform } from 'react-native';
import { setupNetWork } from '@/app/network/setupNetWork';
import { AppStore } from '@/core/app/AppStore';
import { formatNetInfo } from '@/core/app/formatNetInfo';
import { printConnection } from '@/core/print/printServices';
import { followSignOutInOtherTabs } from '@/core/session/endSession';
import { UserStore } from '@/core/session/UserStore';
import { appRunRecorder } from './appRunRecorder';
import { handleAppStateChange } from './handleAppStateChange';
import { noteDeviceState } from './noteDeviceState';
import { periodicRunner } from './periodicRunner';

// These listeners outlive sessions, so they resolve the stores on each use.
const userStore = () => container.resolve(UserStore);

function followAppState() {
  // The slot is read at each change, so printing may be registered after this subscription.
  AppState.addEventListener('change', (state) =>
    handleAppStateChange(state, printConnection.service, userStore()),
  );
  AppState.addEventListener('change', (state) => {
    // Leaves the record that `reportLastRun` reads at the next start.
    appRunRecorder.recordState(state);
    kwlog(`应用状态变更，当前状态: ${AppState.currentState}login=${userStore().launchState}`);
  });
  AppState.addEventListener('memoryWarning', async () =>
    kwlog(`【App MemoryWarning】】${await deviceInfoUtil.logMemory()}`),
  );
}

function followWindow() {
  Dimensions.addEventListener('change', ({ window }) => {
    kwlog(`窗口尺寸变更：${Math.round(window.width)} × ${Math.round(window.height)}`);
    userStore().setIsInMultiWindow();
  });
}

/** Configures the client and subscribes to system events. Runs once, before the first page sends a request. */
export function watchApp(): void {
  container.resolve(AppStore).checkDevicePerformance();
  // Not awaited, so a slow storage doesn't delay the first render. It is called before
  // `followAppState` adds the listener that writes to the same record.
  appRunRecorder.reportLastRun(kwlog, AppState.currentState);
  setupNetWork(userStore());
  periodicRunner.start(noteDeviceState);
  followAppState();
  followWindow();
  followSignOutInOtherTabs();
  // A full storage has its own message, and any other fault is shown as unavailable storage.
  refusedWrites.once((fault) =>
    alertHelper.alert(i18n.t(fault === 'full' ? 'storageFull' : 'storageUnavailable')),
  );
  // On Android the home tab follows these.
  if (Platform.OS !== 'android') {
    networkInfo.subscribe((state) => {
      kwlog(`网络状态变更：${formatNetInfo(state)}`);
      // Repeats a failed reload as soon as the connection is back, without waiting for the user to
      // change the page.
      if (state.isConnected) repeatFailedReload();
    });
  }
  kwlog(`是否使用图片缓存：${userStore().useImageCache}`);
}
