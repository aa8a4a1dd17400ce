import { clearGlobalData, container } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import type { KWError } from '@client/base/request/KWError';
import { SESSION_ENDED } from '@client/contract/values';
import { otherTabs } from '@client/platform/other-tabs';
import { reaction } from 'mobx';
import { AppLaunchState, UserStore } from './UserStore';

const { AppLaunchStateInit, AppLaunchStateLogIn, AppLaunchStateIndustry, AppLaunchStateLogOut } =
  AppLaunchState;

/** Drops all stores and shows the login page. */
function dropStores() {
  clearGlobalData();
  container.resolve(UserStore).setIsLogin(false);
}

async function endSessionInThisTab(): Promise<void> {
  // Log out even if clearing the stored session fails. The failure is logged.
  await container
    .resolve(UserStore)
    .clearLastUserMessage()
    .catch(() => {});
  dropStores();
}

/** Drops the stores when a session is ended only through its launch state. Returns an unsubscribe function. */
export const dropStoresAtLogout = (userStore: UserStore): (() => void) =>
  reaction(
    () => userStore.launchState,
    (state, before) => {
      if (state === AppLaunchStateLogOut && before !== AppLaunchStateInit) dropStores();
    },
  );

/** Logs out, in every browser tab; the next launch shows the login page. */
export async function endSession(): Promise<void> {
  await endSessionInThisTab();
  otherTabs.send('signedOut');
}

/** Logs out when the user does so in another browser tab. */
export function followSignOutInOtherTabs(): void {
  otherTabs.subscribe(() => {
    if (container.resolve(UserStore).launchState !== AppLaunchStateLogOut) void endSessionInThisTab();
  });
}

let isAsking = false;

/**
 * Called when a response says that its session has ended. That may be an earlier session, so the current one
 * is checked with the service before the user is logged out.
 */
export async function onSessionEnded(): Promise<void> {
  const userStore = container.resolve(UserStore);
  const isOpen = [AppLaunchStateLogIn, AppLaunchStateIndustry].includes(userStore.launchState);
  if (isAsking || !isOpen) return;
  isAsking = true;
  try {
    await userStore.getUserInfoBySessionId();
  } catch (error) {
    if ((error as KWError).code === SESSION_ENDED) {
      await endSessionInThisTab();
      alertHelper.alert(error as KWError);
    }
  } finally {
    isAsking = false;
  }
}
