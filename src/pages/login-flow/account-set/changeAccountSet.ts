/*
 * Exchanges the running session for one in another account set, and checks the answer before
 * anything local is replaced.
 */
import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { AccountSet } from '@client/contract/accountSets';
import type { LoginData } from '@client/contract/login';
import { AppStore } from '@/core/app/AppStore';
import { UserStore } from '@/core/session/UserStore';
import { LogInApi } from '../LogInApi';
import { LoginError } from '../LoginError';
import { requireMakerCode } from './requireMakerCode';
import { startAnewWith } from './startAnewWith';

/** Switches a running session to another account set of the same login. On rejection the session is unchanged. */
export async function changeAccountSet({ bizUnitId }: AccountSet): Promise<LoginData> {
  // Without a user the request still goes out, with an empty session id.
  const { sessionid: sessionId = '' } = container.resolve(UserStore).user ?? {};
  const { data } = await container.resolve(LogInApi).refreshSession({ sessionId, bizUnitId });
  if (!data) throw new LoginError(i18n.t('signInAgain'));
  // Must stay before `startAnewWith`: if it throws, the running session has not been touched.
  requireMakerCode(data, container.resolve(AppStore).loginMode);
  await startAnewWith(data);
  return data;
}
