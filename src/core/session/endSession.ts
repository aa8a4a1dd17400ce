import { clearGlobalData, container } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import type { KWError } from '@client/base/request/KWError';
import { SESSION_ENDED } from '@client/contract/values';
import { reaction } from 'mobx';
import { AppLaunchState, UserStore } from './UserStore';

const { AppLaunchStateInit, AppLaunchStateLogIn, AppLaunchStateIndustry, AppLaunchStateLogOut } =
  AppLaunchState;

/** Drops all stores and shows the login page. */
function dropStores() {
  clearGlobalData();
  container.resolve(UserStore).setIsLogin(false);
}

/** Logs out; the next launch shows the login page, too. */
export async function endSession(): Promise<void> {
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
      await endSession();
      alertHelper.alert(error as KWError);
    }
  } finally {
    isAsking = false;
  }
}
