import { clearGlobalData, container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { AccountSet } from '@client/contract/accountSets';
import type { LoginData } from '@client/contract/login';
import { AppStore } from '@/core/app/AppStore';
import { storedSession } from '@/core/session/storedSession';
import { userOfLogin } from '@/core/session/User';
import { UserStore } from '@/core/session/UserStore';
import { LogInApi } from '../LogInApi';
import { LoginError } from '../LoginError';
import { requireMakerCode } from './requireMakerCode';

/**
 * Moves a running session to another account set of the same login. The client starts anew in it, as at a launch:
 * whatever any store still held of the account set that it leaves is gone.
 */
export async function changeAccountSet({ bizUnitId }: AccountSet): Promise<LoginData> {
  const userStore = container.resolve(UserStore);
  const { sessionid: sessionId = '' } = userStore.user ?? {};
  const { data } = await container.resolve(LogInApi).refreshSession({ sessionId, bizUnitId });
  if (!data) throw new LoginError(i18n.t('eyZNBg'));
  requireMakerCode(data, container.resolve(AppStore).loginMode);
  // From here on a late answer to the session that is left stores nothing.
  await userStore.clearLastUserMessage();
  await storedSession.save(userOfLogin(data));
  clearGlobalData();
  return data;
}
