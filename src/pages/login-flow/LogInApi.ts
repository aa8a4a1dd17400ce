import { getLoginExtProps, getNetworkConfig } from '@client/base/config/networkConfig';
import { singleton } from '@client/base/container/storeContainer';
import { send } from '@client/base/request/send';
import { accountSetOps } from '@client/contract/accountSets';
import { loginOps } from '@client/contract/login';
import type { ParamsOf } from '@client/contract/operation';

/** The client fields that every login sends besides the credentials. */
export function loginFields(code: string) {
  const { sassId, productCode } = getNetworkConfig();
  return { code, saasId: sassId, productCode, extProps: getLoginExtProps() };
}

/** Login operations, and the account sets that a session can access. */
@singleton()
export class LogInApi {
  fetchVerifyCode(params: ParamsOf<typeof loginOps.sendCaptcha>) {
    return send(loginOps.sendCaptcha, params);
  }
  login(params: ParamsOf<typeof loginOps.byCaptcha>) {
    return send(loginOps.byCaptcha, params);
  }
  loginByPwd(params: ParamsOf<typeof loginOps.byPassword>) {
    return send(loginOps.byPassword, params);
  }
  flashLogin(params: ParamsOf<typeof loginOps.byCarrierToken>) {
    return send(loginOps.byCarrierToken, params);
  }
  loginByChatApp(params: ParamsOf<typeof loginOps.byChatApp>) {
    return send(loginOps.byChatApp, params);
  }
  bindChatApp(params: ParamsOf<typeof loginOps.bindChatApp>) {
    return send(loginOps.bindChatApp, params);
  }
  refreshSession(params: ParamsOf<typeof loginOps.refreshSession>) {
    return send(loginOps.refreshSession, params);
  }
  getAccessableAccountSetList(params: ParamsOf<typeof accountSetOps.accessible>) {
    return send(accountSetOps.accessible, params);
  }
}

/** The tenants that the session's mobile number may enter. */
export const findAccessibleErps = () => send(accountSetOps.erps);
