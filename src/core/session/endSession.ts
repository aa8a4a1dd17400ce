import { clearGlobalData, container } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import type { KWError } from '@client/base/request/KWError';
import { SESSION_ENDED } from '@client/contract/values';
import { reaction } from 'mobx';
import { AppLaunchState, UserStore } from './UserStore';

const { AppLaunchStateInit, AppLaunchStateLogIn, AppLaunchStateIndustry, AppLaunchStateLogOut } =
  AppLaunchState;

/** Shows the login page with nothing left that a store held. */
function dropStores() {
  clearGlobalData();
  container.resolve(UserStore).setIsLogin(false);
}

/** Logs out; the next launch shows the login page, too. */
export async function endSession(): Promise<void> {
  // The user leaves all the same when the device fails to forget the session; the log tells of it.
  await container
    .resolve(UserStore)
    .clearLastUserMessage()
    .catch(() => {});
  dropStores();
}

/** Whoever ends the session by its launch state alone takes its stores along. Returns what stops that. */
export const dropStoresAtLogout = (userStore: UserStore): (() => void) =>
  reaction(
    () => userStore.launchState,
    (state, before) => {
      if (state === AppLaunchStateLogOut && before !== AppLaunchStateInit) dropStores();
    },
  );

let isAsking = false;

/**
 * An answer said that its session has ended. It may have belonged to an earlier one, so the service is asked for the
 * current one before the user has to log in again.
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
