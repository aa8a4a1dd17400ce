/*
 * Takes a stored or newly opened session through the launch: it refreshes and applies the session,
 * loads the user, then parameters, permissions and home page configuration, and only then marks
 * the user as logged in. `restore` is the outer entry and turns errors into a dialog, a device
 * authorisation or the `failure` text, while `onCheckSession` does the work and rethrows. The
 * session stays in memory between attempts, so a retry does not depend on storage. Whatever can
 * wait is loaded after the next frame, outside the awaited launch.
 */
import { singleton } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { i18n } from '@client/base/i18n/i18n';
import { loganLogger } from '@client/base/log/loganLogger';
import { KWError } from '@client/base/request/KWError';
import type { LoginData } from '@client/contract/login';
import { SESSION_ENDED } from '@client/contract/values';
import { crashReport } from '@client/platform/crash-report';
import { action, makeObservable, observable, runInAction } from 'mobx';
import { AppStore } from '@/core/app/AppStore';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { testServerLine } from '@/core/server-lines/chooseServerLine';
import { DeviceAuthError } from '@/core/session/DeviceAuthError';
import { endSession } from '@/core/session/endSession';
import { SessionSvc } from '@/core/session/SessionSvc';
import type { StoredSession } from '@/core/session/User';
import { AppLaunchState, UserStore } from '@/core/session/UserStore';
import { SyncSvc } from '@/core/sync/SyncSvc';
import { afterNextFrame } from '@/hooks/afterNextFrame';
import { showAuthDeviceQrCode } from '../device-auth/showAuthDeviceQrCode';
import { LogInApi } from '../LogInApi';

const { t } = i18n;

/** Restores the last session without a login. */
@singleton()
export class LaunchStore {
  /** Why the last session could not be restored. */
  @observable failure = '';
  /**
   * Tested and set with no await in between, so two overlapping calls cannot both pass.
   */
  private isCheckingSession = false;
  /** The session to restore. The stored copy is deleted once the service rejects the device. */
  private session?: StoredSession;
  /** The service's latest response for that session. */
  private opened?: LoginData;

  constructor(
    private readonly logInApi: LogInApi,
    private readonly userStore: UserStore,
    private readonly bizParamsStore: BizParamsStore,
    private readonly sessionSvc: SessionSvc,
    private readonly syncSvc: SyncSvc,
    private readonly permissionSvc: PermissionSvc,
    private readonly appStore: AppStore,
  ) {
    makeObservable(this);
  }

  /** Continues with a new session, which needs no refresh. */
  takeOver(session: StoredSession, data: LoginData) {
    // Must run before `restore`: the session makes it skip storage, and the data replaces the
    // refresh request.
    this.session = session;
    this.opened = data;
  }

  /** Runs the launch. Shows any error, or asks the user for the missing step. */
  readonly restore = async (): Promise<void> => {
    // Storage is read only while no session is in memory. A retry thus uses the id that the
    // service issued last.
    this.session ??= await this.storedSession();
    if (!this.session) {
      this.userStore.setIsLogin(false);
      return;
    }
    this.setFailure('');
    try {
      await this.onCheckSession(this.session);
    } catch (error) {
      await this.onFailure(error as Error);
    }
  };

  /**
   * The order of the cases matters. A rejected device is handled in any launch state, even with
   * the login page open. An ended session leads away from the launch page, and other errors stay
   * there as `failure`, so that the user can retry.
   */
  private async onFailure(error: Error) {
    if (error instanceof DeviceAuthError) {
      // `restore` is an arrow property, so it keeps its `this` when the dialog calls it, and it
      // continues with the session in memory.
      showAuthDeviceQrCode({ data: error.deviceVerifyData, onAuthSuccess: this.restore });
    } else if (this.userStore.launchState !== AppLaunchState.AppLaunchStateInit) {
      // The login page is already shown, and uses the stores of this launch.
      alertHelper.alert(error);
    } else if (error instanceof KWError && error.code === SESSION_ENDED) {
      // Otherwise the ended session would stay stored and be tried again at the next launch.
      await endSession();
      alertHelper.alert(error);
    } else {
      this.setFailure(error.message);
    }
  }

  @action private setFailure(message: string) {
    this.failure = message;
  }

  private async storedSession(): Promise<StoredSession | undefined> {
    // Unreadable storage counts as having no session, and so does a stored user without a session
    // id.
    const session = await this.userStore.loadLastUserMessage().catch(() => undefined);
    return session?.sessionid ? session : undefined;
  }

  /** Restores the given session, or the stored one. While a restore is running, another call does nothing. */
  readonly onCheckSession = async (given?: StoredSession): Promise<void> => {
    if (this.isCheckingSession) return;
    this.isCheckingSession = true;
    const { userStore, bizParamsStore, permissionSvc } = this;
    try {
      const session = given ?? (await this.storedSession());
      if (!session) {
        // Reached only when a caller passes no session. `restore` checks beforehand and shows the
        // login page without an error.
        userStore.setIsLogin(false);
        throw new Error(t('signInAgain'));
      }
      await this.appStore.loginModeLoaded;
      // The loads below run under the session applied here, so they cannot start earlier.
      await this.refreshSession(session);
      await this.sessionSvc.loadUser();
      // The first of these to fail fails the launch, before the user is marked as logged in.
      await Promise.all([
        bizParamsStore.loadSystemParams(true),
        bizParamsStore.loadRolesParams(),
        permissionSvc.loadPermissionIds(),
        userStore.loadCustomHomePageConfig(),
      ]);
      this.logInFinished();
      this.delayLoadData();
    } catch (error) {
      kwlog(`登录失败: ---- ${(error as Error).message}`);
      throw error;
    } finally {
      // Cleared after a failure too, or no retry could run.
      this.isCheckingSession = false;
    }
  };

  private async renew({ sessionid = '', bizUnitId, epid }: StoredSession): Promise<LoginData | undefined> {
    // `bizUnitId` wins over `epid`, and a number becomes text: 7001 is sent as '7001'. With
    // neither, the value is ''.
    const asked = { sessionId: sessionid, bizUnitId: String(bizUnitId || epid || '') };
    return (await this.logInApi.refreshSession(asked)).data;
  }

  async refreshSession(session: StoredSession): Promise<LoginData> {
    kwlog(t('signingInAgain'));
    this.setLogUser(session.mobile, session.sn, { zrCode: session.mac, epid: session.epid });
    // Start with the line that responded last time, and test it while the session is refreshed.
    const lastLine = this.userStore.changeLine || session.baseURL || '';
    // Not awaited here: the pending test goes to `apply`, so it costs no time before the refresh.
    const lineTest = lastLine ? testServerLine(lastLine) : undefined;
    const data = this.opened ?? (await this.renew(session));
    // Good for one attempt only. If a later step fails, the retry asks the service again.
    this.opened = undefined;
    if (!data) throw new Error(t('signInAgain'));
    runInAction(() => {
      this.userStore._shopId = session.invid;
      // Keeps a line that is already chosen, and otherwise takes the stored one.
      this.userStore.changeLine ||= lastLine;
    });
    // Set before `apply`, so that a retry after a failure there sends the new id.
    this.session = { ...session, sessionid: data.sessionId };
    await this.sessionSvc.apply(data, lineTest);
    await this.sessionSvc.keep();
    return data;
  }

  logInFinished() {
    const { user: { mac, sn, mobile } = {}, bizUnitId } = this.userStore;
    crashReport.setUser({ id: mobile });
    this.setLogUser(mobile, sn, { zrCode: mac, epid: bizUnitId });
    this.userStore.setIsLogin(true);
  }

  /** Loads what can wait until the main view is shown. */
  delayLoadData() {
    afterNextFrame(this.loadTheRest);
  }

  private readonly loadTheRest = async () => {
    const { userStore } = this;
    // Noted before the first await, to be compared once the sync is done.
    const { sessionid } = userStore.user ?? {};
    try {
      userStore.loadPersonalSettingMessage();
      await this.syncSvc.syncRequiredData();
    } catch (error) {
      kwlog(`launch: ${(error as Error).message}`);
      // The main view is already in use, so a failed sync is only logged and the industry is not
      // asked for.
      return;
    }
    // The user may have left the session meanwhile.
    if (userStore.user?.sessionid !== sessionid) return;
    // `Number` accepts both 1 and '1'; a missing value becomes NaN and asks for nothing.
    if (Number(userStore.basicDictModel.vekAppNeedSelectIndustry) === 1) userStore.setIsIndustry();
    kwlog('launch同步业务参数完成');
  };

  private setLogUser(mobile: unknown, sn: unknown, extra: object) {
    loganLogger.setExtraInfo({
      userId: String(mobile ?? ''),
      groupdId: String(sn ?? ''),
      extraUserInfo: JSON.stringify(extra),
    });
  }
}
