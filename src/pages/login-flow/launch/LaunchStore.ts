import { container, injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { netRequest } from '@client/base/request/netRequest';
import { send } from '@client/base/request/send';
import { type LoginData, loginOps } from '@client/contract/login';
import { runInAction } from 'mobx';
import { AppStore } from '@/core/app/AppStore';
import { DocSvc } from '@/core/documents/DocSvc';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';
import { SyncSvc } from '@/core/sync/SyncSvc';

/** Takes up the session of the last run. */
@injectable()
export class LaunchStore {
  private isCheckingSession = false;

  constructor(
    private readonly userStore: UserStore,
    private readonly bizParamsStore: BizParamsStore,
    private readonly docSvc: DocSvc,
    private readonly syncSvc: SyncSvc,
    private readonly permissionSvc: PermissionSvc,
    private readonly appStore: AppStore,
  ) {}

  onCheckSession = async (): Promise<void> => {
    if (this.isCheckingSession) return;
    this.isCheckingSession = true;
    try {
      const { userStore } = this;
      const stored = await userStore.loadLastUserMessage().catch(() => undefined);
      if (!stored?.sessionid) {
        userStore.setIsLogin(false);
        throw new Error(i18n.t('eyZNBg'));
      }
      await this.appStore.loginModeLoaded;
      const { data } = await send(loginOps.refreshSession, {
        sessionId: stored.sessionid,
        bizUnitId: String(stored.bizUnitId || stored.epid),
      });
      this.apply(data!);
      await userStore.loadUserInfo();
      await Promise.all([
        this.bizParamsStore.loadSystemParams(true),
        this.permissionSvc.loadPermissionIds(),
        userStore.loadCustomHomePageConfig(),
      ]);
      userStore.setIsLogin(true);
      userStore.loadPersonalSettingMessage();
      this.syncSvc.syncRequiredData().catch((error) => kwlog(`launch: ${error}`));
    } finally {
      this.isCheckingSession = false;
    }
  };

  private apply({ sessionId, mobile, extProps }: LoginData) {
    const { userStore } = this;
    const { bizUnitId, bizStaffId, bizTenantSn, zrCode, vekUrls, altimoExt } = extProps;
    const baseURL = vekUrls?.[0] ?? '';
    runInAction(() => {
      userStore.bizUnitId = bizUnitId;
      userStore.authType = altimoExt?.authType;
      userStore.user = {
        ...{ sessionid: sessionId, id: bizStaffId, sn: bizTenantSn, mac: zrCode },
        ...{ mobile, baseURL, vekUrls },
      };
    });
    const userCommonParam = userStore.requestCommonParam();
    netRequest.setRequestConfig({ serverList: vekUrls });
    netRequest.setBaseUrl(baseURL);
    netRequest.setCommonParams(userCommonParam);
    this.docSvc.setParam({
      baseURL: `${baseURL}/`,
      epid: bizUnitId,
      sessionid: sessionId,
      userCommonParam,
    });
  }
}

export const restoreSession = () => container.resolve(LaunchStore).onCheckSession();
