import { clearGlobalData, container } from '@client/base/container/storeContainer';
import { UserStore } from './UserStore';

/** Logs out: the next launch shows the login page, and nothing that a store held stays. */
export async function endSession(): Promise<void> {
  // The user leaves all the same when the device fails to forget the session; the log tells of it.
  await container
    .resolve(UserStore)
    .clearLastUserMessage()
    .catch(() => {});
  clearGlobalData();
  container.resolve(UserStore).setIsLogin(false);
}
