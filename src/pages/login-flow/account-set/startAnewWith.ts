import { clearGlobalData, container } from '@client/base/container/storeContainer';
import type { LoginData } from '@client/contract/login';
import { storedSession } from '@/core/session/storedSession';
import { userOfLogin } from '@/core/session/User';
import { UserStore } from '@/core/session/UserStore';
import { LaunchStore } from '../launch/LaunchStore';

/** Restarts into another session, as at launch: all stores are dropped and navigation starts at the home tab. */
export async function startAnewWith(data: LoginData): Promise<void> {
  const userStore = container.resolve(UserStore);
  const session = { ...userOfLogin(data), baseURL: userStore.user?.baseURL };
  // After this, late responses for the old session store nothing. The switch goes ahead even if storage is full.
  await userStore.clearLastUserMessage().catch(() => {});
  await storedSession.save(session).catch(() => {});
  clearGlobalData();
  container.resolve(LaunchStore).takeOver(session, data);
}
