/*
 * Performs one login for the whole app run and tells each demo how it went. The module keeps the
 * promise of that login, and each component using the hook waits for the same promise, then stores
 * true or the error in its own state.
 */
import { container } from '@client/base/container/storeContainer';
import { useEffect, useState } from 'react';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';
import { LoginStore } from '@/pages/login-flow/login/LoginStore';

/**
 * The order matters: `onLogIn` is awaited first, because the loads after it need the logged-in
 * session. A failing step rejects the promise and skips the rest.
 */
async function logIn() {
  const userStore = container.resolve(UserStore);
  const login = container.resolve(LoginStore);
  login.setAccount('13800000001');
  login.setPassword('123456');
  login.setUsePasswordLogin(true);
  await login.onLogIn();
  await userStore.loadBasicParamData();
  await userStore.loadPersonalSettingMessage();
  await container.resolve(PermissionSvc).loadPermissionIds();
  await container.resolve(BizParamsStore).loadSensitiveFieldsParams();
}

let session: Promise<void> | undefined;

/** Logs in as a sample user, for demos that need the service. Returns the error, or whether the login has finished. */
export function useDemoSession(): Error | boolean {
  const [state, setState] = useState<Error | boolean>(false);
  useEffect(() => {
    session ??= logIn();
    session.then(() => setState(true), setState);
  }, []);
  return state;
}
