import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { chatApp } from '@client/platform/chat-app';
import { CHAT_APP_SUCCESS } from '@client/platform/chat-app/types';
import { makeObservable, observable, runInAction } from 'mobx';
import { PositionApi } from '@/core/api/PositionApi';
import { lastLogin } from '@/core/session/lastLogin';
import { UserStore } from '@/core/session/UserStore';

@injectable()
export class CurrentAccountStore {
  /** The bound chat user's name; empty if none is bound, undefined until that is known. */
  @observable nickName?: string;
  @observable hasChatApp = false;

  constructor(
    readonly userStore: UserStore,
    private readonly api: PositionApi,
  ) {
    makeObservable(this);
  }

  async load(): Promise<void> {
    const [{ data }, hasChatApp] = await Promise.all([this.api.fetchUserWxInfo(), chatApp.isInstalled()]);
    runInAction(() => {
      this.nickName = data?.nickName || data?.unionId || '';
      this.hasChatApp = hasChatApp;
    });
  }

  /** Opens the chat app. Resolves with the function that binds the user who authorised there. */
  async authorise(): Promise<() => Promise<void>> {
    const { code, user, message } = await chatApp.authorise();
    if (code !== CHAT_APP_SUCCESS || !user) throw new Error(message || i18n.t('failure'));
    return async () => {
      const identity = {
        unionId: user.unionid,
        openId: user.openid,
        nickName: user.name,
        avatar: user.iconurl,
      };
      await this.adoptSession(this.api.combineWechat({ ...identity, sessionId: this.sessionId }));
      await this.load();
    };
  }

  async unbind(): Promise<void> {
    await this.adoptSession(this.api.unBindWechat({ sessionId: this.sessionId }));
    runInAction(() => {
      this.nickName = '';
    });
  }

  /** Deletes the login account and the passwords that this device keeps for it. The caller ends the session. */
  async unsubscribe(): Promise<void> {
    const mobile = this.userStore.user?.mobile ?? '';
    const { code } = await this.api.unsubscribe({ mobile });
    if (Number(code) !== 0) throw new Error(i18n.t('accountNotDeleted'));
    this.userStore.deleteUerBiometryInfo();
    await lastLogin.replacePassword(mobile, undefined);
  }

  private get sessionId(): string {
    return this.userStore.user?.sessionid ?? '';
  }

  private async adoptSession(request: Promise<{ data?: { sessionId?: string } }>) {
    const sessionId = (await request).data?.sessionId;
    if (sessionId) await this.userStore.changeSessionId(sessionId);
  }
}
