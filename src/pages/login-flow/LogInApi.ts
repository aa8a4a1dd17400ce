import { getLoginExtProps, getNetworkConfig } from '@client/base/config/networkConfig';
import { singleton } from '@client/base/container/storeContainer';
import { send, sender } from '@client/base/request/send';
import { accountSetOps } from '@client/contract/accountSets';
import { loginOps } from '@client/contract/login';

/** The client fields that every login sends besides the credentials. */
export function loginFields(code: string) {
  const { sassId, productCode } = getNetworkConfig();
  return { code, saasId: sassId, productCode, extProps: getLoginExtProps() };
}

/** Login operations, and the account sets that a session can access. */
@singleton()
export class LogInApi {
  fetchVerifyCode = sender(loginOps.sendCaptcha);
  login = sender(loginOps.byCaptcha);
  loginByPwd = sender(loginOps.byPassword);
  flashLogin = sender(loginOps.byCarrierToken);
  loginByChatApp = sender(loginOps.byChatApp);
  refreshSession = sender(loginOps.refreshSession);
  getAccessableAccountSetList = sender(accountSetOps.accessible);
}

/** The tenants that the session's mobile number may enter. */
export const findAccessibleErps = () => send(accountSetOps.erps);
