/*
 * Turns login data into the running session. `apply` picks a server line, fills the user store and
 * hands the address and common parameters to the HTTP client and the document service. `loadUser`
 * and `keep` come later, since both work with the session id that `apply` put into the store.
 */
import { setNetworkConfig } from '@client/base/config/networkConfig';
import { singleton } from '@client/base/container/storeContainer';
import { netRequest } from '@client/base/request/netRequest';
import type { LoginData } from '@client/contract/login';
import { AppBits } from '@client/contract/values';
import { runInAction } from 'mobx';
import { DocSvc } from '@/core/documents/DocSvc';
import { chooseServerLine, type LineTest } from '@/core/server-lines/chooseServerLine';
import { CacheSvc } from './CacheSvc';
import { userOfLogin } from './User';
import { UserStore } from './UserStore';

/** The only way to make a session current, both after a login and at launch. */
@singleton()
export class SessionSvc {
  constructor(
    private readonly userStore: UserStore,
    private readonly docSvc: DocSvc,
    private readonly cacheSvc: CacheSvc,
  ) {}

  /** Attaches this session to all subsequent requests. */
  async apply(data: LoginData, lineTest?: LineTest): Promise<void> {
    const { userStore } = this;
    const { vekUrls = [], bizUnitId, zrCode, altimoExt } = data.extProps;
    const baseURL = await chooseServerLine(vekUrls, userStore.changeLine, lineTest);
    runInAction(() => {
      userStore.bizUnitId = bizUnitId;
      userStore.authType = altimoExt?.authType;
      userStore.user = { ...userOfLogin(data), baseURL };
    });
    // Must follow the store update: the session id in the result is read from `userStore.user`.
    const userCommonParam = userStore.requestCommonParam();
    netRequest.setBaseUrl(baseURL);
    netRequest.setCommonParams(userCommonParam);
    this.docSvc.setParam({
      baseURL: `${baseURL}/`,
      epid: bizUnitId,
      sessionid: data.sessionId,
      userCommonParam,
    });
    // Cache keys consist of request name and parameters, without the session, and `loadUser`
    // accepts cached answers. Old entries would therefore pass for this user's data.
    this.cacheSvc.clear();
    const { sessionid: _, sessionId: __, ...loggable } = userCommonParam;
    kwlog(`所有urls: ---> ${JSON.stringify(vekUrls)}`);
    kwlog(`设置请求公共参数成功: ---> ${JSON.stringify(loggable)}`);
    kwlog(`获取到Tavro号: ${zrCode}`);
    kwlog(`当前epid: ${bizUnitId}`);
    kwlog(`获取服务器地址成功，当前服务器地址已设置为 ----> ${baseURL}`);
  }

  /** Loads the session's user. Rejects with a `DeviceAuthError` if the service rejects the device. */
  async loadUser(): Promise<void> {
    await this.userStore.loadUserInfo();
    // The mode comes from the user's `appBits`, which `userOfLogin` does not set, so the load must
    // finish first.
    setNetworkConfig({ appBits: this.userStore.isProProductMode ? AppBits.Pro : AppBits.Altimo });
  }

  /** Stores the session for the next launch. */
  async keep(): Promise<void> {
    const { user } = this.userStore;
    if (!user?.sessionid) return;
    // The id goes first because this call also resets the store's `leftSession`;
    // `saveLastUserMessage` skips a user whose id still equals it.
    await this.userStore.saveLastSessionId(user.sessionid);
    await this.userStore.saveLastUserMessage(user);
  }
}
