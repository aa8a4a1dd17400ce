import { getChatAppId, getNetworkConfig } from '@client/base/config/networkConfig';
import { singleton } from '@client/base/container/storeContainer';
import { send, sender } from '@client/base/request/send';
import { accountSetOps } from '@client/contract/accountSets';
import { type ChatIdentity, loginOps } from '@client/contract/login';
import type { ParamsOf } from '@client/contract/operation';
import { paramOps } from '@client/contract/params';
import { userDataOps } from '@client/contract/userData';

/** Single system parameters, the sharing of tickets, and the login account itself. */
@singleton()
export class PositionApi {
  /** The values that a parameter may take. */
  fecthParamValueList = sender(paramOps.options);
  fecthCurrentValue = sender(paramOps.detail);
  saveParamValue = sender(paramOps.save);
  /** Recomputes the goods prices of the whole account set. */
  computeGoodsPrice(params: ParamsOf<typeof paramOps.recomputePrices> = {}) {
    return send(paramOps.recomputePrices, params, { timeout: 50000 });
  }

  fetchTicketShareSetting(params: ParamsOf<typeof userDataOps.commonColumns> = {}) {
    return send(userDataOps.commonColumns, { target: 999, ...params });
  }
  fetchTicketShareSaveSetting(params: ParamsOf<typeof userDataOps.ownColumns> = {}) {
    return send(userDataOps.ownColumns, { menuCode: 999, viewType: 0, appType: 1, ...params });
  }
  saveTicketShareSaveSetting = sender(userDataOps.saveSelfView);

  /** Deletes the login account; `code` 0 means success. */
  unsubscribe = sender(accountSetOps.cancelAccount);

  fetchUserWxInfo(params: Partial<ParamsOf<typeof loginOps.boundChatApp>> = {}) {
    return send(loginOps.boundChatApp, { appId: getChatAppId(), ...params });
  }
  /** The response's `sessionId` is the new session id. */
  combineWechat(params: ChatIdentity & { sessionId: string }) {
    return send(loginOps.bindChatApp, {
      saasId: getNetworkConfig().sassId,
      wxType: 512,
      appId: getChatAppId(),
      ...params,
    });
  }
  /** The response's `sessionId` is the new session id. */
  unBindWechat(params: { sessionId: string }) {
    return send(loginOps.unbindChatApp, { appId: getChatAppId(), ...params });
  }
}
