import { clearGlobalData, container } from '@client/base/container/storeContainer';
import { UserStore } from './UserStore';

/** Logs out: the next launch shows the login page, and nothing that a store held stays. */
export async function endSession(): Promise<void> {
  await container.resolve(UserStore).clearLastUserMessage();
  clearGlobalData();
  container.resolve(UserStore).setIsLogin(false);
}
