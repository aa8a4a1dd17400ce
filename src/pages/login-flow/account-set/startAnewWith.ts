import { clearGlobalData, container } from '@client/base/container/storeContainer';
import type { LoginData } from '@client/contract/login';
import { storedSession } from '@/core/session/storedSession';
import { userOfLogin } from '@/core/session/User';
import { UserStore } from '@/core/session/UserStore';
import { LaunchStore } from '../launch/LaunchStore';

/**
 * Lets the client go on with another session, as at a launch: whatever a store still held of the one that it leaves
 * is gone, and the pages start at the home tab.
 */
export async function startAnewWith(data: LoginData): Promise<void> {
  const userStore = container.resolve(UserStore);
  const session = { ...userOfLogin(data), baseURL: userStore.user?.baseURL };
  // From here on a late answer to the session that is left stores nothing. A full device changes all the same.
  await userStore.clearLastUserMessage().catch(() => {});
  await storedSession.save(session).catch(() => {});
  clearGlobalData();
  container.resolve(LaunchStore).takeOver(session, data);
}
