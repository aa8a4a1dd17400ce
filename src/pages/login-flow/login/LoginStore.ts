import { getLoginExtProps, getNetworkConfig } from '@client/base/config/networkConfig';
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { loganLogger } from '@client/base/log/loganLogger';
import { loadStored } from '@client/base/storage/loadStored';
import { localStorage } from '@client/base/storage/localStorage';
import { isFlag, isText } from '@client/base/storage/shapes';
import { isPhoneNumber } from '@client/base/util/appUtils';
import type { AccountSet } from '@client/contract/accountSets';
import type { ChatIdentity, DemoItem, ErpItem, LoginData } from '@client/contract/login';
import type { ServerResult } from '@client/contract/operation';
import { AppBits, AuthType } from '@client/contract/values';
import type { ChatAppUser } from '@client/platform/chat-app/types';
import { crashReport } from '@client/platform/crash-report';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import { Platform } from 'react-native';
import { PositionApi } from '@/core/api/PositionApi';
import { AppStore } from '@/core/app/AppStore';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { SessionSvc } from '@/core/session/SessionSvc';
import { UserStore } from '@/core/session/UserStore';
import { SyncSvc } from '@/core/sync/SyncSvc';
import { UserEventStatisticsSvc } from '@/core/usage/UserEventStatisticsSvc';
import { changeAccountSet } from '../account-set/changeAccountSet';
import { requireMakerCode } from '../account-set/requireMakerCode';
import { findAccessibleErps, LogInApi, loginFields } from '../LogInApi';
import { type DemoChoice, type ErpChoice, LoginError, LoginErrorCode } from '../LoginError';
import { demoChoices, erpChoices } from './accountChoices';
import { Countdown } from './Countdown';

type LoginResult = ServerResult<LoginData>;

/** A login that the service has granted. */
interface GrantedLogin {
  data: LoginData;
  /** The password that was used. */
  password?: string;
}

interface ChosenAccount {
  isDemoAccount?: boolean;
  selectedAccount?: AccountSet;
}

const RESEND_AFTER = 60;
const MODE_KEY = 'wbz-getLoginModeCacheKey';
const CONSENT_KEY = 'wbz-getAgreeLoginCacheKey';

const { t } = i18n;

/** All login methods, and the state of the login pages. */
@injectable()
export class LoginStore {
  static readonly moduleName = 'login';

  @observable account = '';
  @observable verifyCode = '';
  @observable password = '';
  @observable usePasswordLogin = false;
  @observable hasSendVerifyCode = false;
  @observable agreeLoginContract = false;
  /** The chat app is on this device. */
  @observable hasWeChat = false;
  /** The carrier knows this device's number. */
  @observable isShowOneKeyLogin = false;
  @observable isLoggingIn = false;
  /** Why the last login was rejected. Cleared when the user changes something. */
  @observable fault = '';
  /** The account sets to choose from, when the login requires a choice. */
  @observable.ref epList: AccountSet[] = [];

  private readonly countdown = new Countdown();
  private codeRequest?: Promise<void>;
  private granted?: GrantedLogin;
  /** The user's chat app identity, until a mobile number is bound to it. */
  private chatIdentity?: ChatIdentity;

  constructor(
    private readonly logInApi: LogInApi,
    readonly userStore: UserStore,
    private readonly syncSvc: SyncSvc,
    private readonly sessionSvc: SessionSvc,
    readonly appStore: AppStore,
    private readonly positionApi: PositionApi,
    private readonly permissionSvc: PermissionSvc,
    private readonly bizParamsStore: BizParamsStore,
    readonly userEventStatisticsSvc: UserEventStatisticsSvc,
  ) {
    makeObservable(this);
  }

  // Page state

  get sendingVerifyCode(): boolean {
    return this.countdown.secondsLeft > 0;
  }

  get verifyBtnTitle(): string {
    const count = this.countdown.secondsLeft;
    return count > 0 ? t('get_verification_code_after_desc', { count }) : t('_login.getCode');
  }

  @computed get enableGetVerifyCode(): boolean {
    return isPhoneNumber(this.account) && !this.sendingVerifyCode;
  }

  @computed get enableLogin(): boolean {
    const secret = this.usePasswordLogin ? this.password : this.verifyCode;
    return secret !== '' && isPhoneNumber(this.account);
  }

  @computed get enableEditVerifyCode(): boolean {
    return this.hasSendVerifyCode && isPhoneNumber(this.account);
  }

  /** A number that is pasted or filled in by the phone may contain spaces and the country code. */
  @action setAccount(account: string) {
    this.account = account.replace(/[\s-]/g, '').replace(/^(\+|00)86/, '');
    this.fault = '';
  }

  @action setVerifyCode(code: string) {
    this.verifyCode = code;
    this.fault = '';
  }

  @action setPassword(password: string) {
    this.password = password;
    this.fault = '';
  }

  @action setLoggingIn(flag: boolean) {
    this.isLoggingIn = flag;
  }

  @action setFault(message: string) {
    this.fault = message;
  }

  @action setUsePasswordLogin(flag: boolean) {
    this.usePasswordLogin = flag;
    this.fault = '';
    this.saveLoginMode(flag ? '1' : '0');
  }

  /** Switches to password login without changing the login method stored on this device. */
  @action enterPassword(password: string) {
    this.password = password;
    this.usePasswordLogin = true;
  }

  @action setHasWeChat(flag: boolean) {
    this.hasWeChat = flag;
  }

  @action setShowOneKeyLogin(flag: boolean) {
    this.isShowOneKeyLogin = flag;
  }

  // Stored on the device

  async loadLastLogInMessage(): Promise<void> {
    const last = await this.userStore.loadLastLogInMessage();
    // The user may have begun to type.
    if (this.account) return;
    this.setAccount(last?.code ?? this.userStore.biometryInfo.account ?? '');
  }

  saveLoginMode(mode: '0' | '1') {
    localStorage.save({ key: MODE_KEY, data: mode });
  }

  async loadLoginMode(): Promise<void> {
    const mode = await loadStored(MODE_KEY, isText);
    if (mode !== undefined) this.setUsePasswordLogin(mode === '1');
  }

  async loadAgreeLoginContract(): Promise<void> {
    const agreed = await loadStored(CONSENT_KEY, isFlag);
    if (agreed === undefined) return;
    runInAction(() => {
      this.agreeLoginContract = agreed;
    });
  }

  @action setAgreeLoginContract(flag: boolean) {
    this.agreeLoginContract = flag;
    localStorage.save({ key: CONSENT_KEY, data: flag });
  }

  // Login requests

  /** Concurrent calls send only one code. */
  sendVerifyCode(): Promise<void> {
    this.codeRequest ??= this.requestCode().finally(() => {
      this.codeRequest = undefined;
    });
    return this.codeRequest;
  }

  private async requestCode() {
    const { productCode } = getNetworkConfig();
    await this.logInApi.fetchVerifyCode({ mobile: this.account, productCode });
    runInAction(() => {
      this.hasSendVerifyCode = true;
    });
    this.countdown.start(RESEND_AFTER);
  }

  async verifyPhoneAndSendCode(): Promise<void> {
    if (!isPhoneNumber(this.account)) throw new LoginError(t('enterValidMobile'));
    await this.sendVerifyCode();
  }

  /** Like every login method, resolves to true once there is a session for `logInFinished` to complete. */
  async onLogIn(): Promise<boolean> {
    const password = this.usePasswordLogin ? this.password : undefined;
    return this.onGetLoginResponse(await this.logInUserCenter(), password);
  }

  logInUserCenter(): Promise<LoginResult> {
    if (!this.usePasswordLogin) return this.logInByCode();
    return this.logInApi.loginByPwd({ jsonParam: { ...loginFields(this.account), pwd: this.password } });
  }

  private logInByCode(): Promise<LoginResult> {
    const { deviceOsType, deviceOsVersion } = getNetworkConfig();
    return this.logInApi.login({
      jsonParam: { ...loginFields(this.account), captcha: this.verifyCode, deviceOsType, deviceOsVersion },
    });
  }

  /** `onAccepted` is called as soon as the service has accepted the carrier's token. */
  async onFlashLogIn(token: string, onAccepted?: () => void): Promise<boolean> {
    const result = await this.logInApi.flashLogin({
      saasId: '15',
      flashProductCode: Platform.OS === 'ios' ? 'morlundIos' : 'morlundAndroid',
      token,
      extProps: getLoginExtProps(),
    });
    requireServerLines(result);
    if (Number(result.code ?? 0) !== 0) throw new LoginError(t('oneTapSignInFailed'));
    onAccepted?.();
    return this.onGetLoginResponse(result);
  }

  /** Resolves to false if the identity is not bound to a mobile number yet; see `combineWechatAndLogin`. */
  async wechatLogin({ unionid, openid, name, iconurl }: ChatAppUser): Promise<boolean> {
    const identity = { unionId: unionid, openId: openid, nickName: name, avatar: iconurl };
    this.chatIdentity = identity;
    const result = await this.logInApi.loginByChatApp({
      jsonParam: { ...loginFields(''), ...identity },
    });
    return result.data ? this.onGetLoginResponse(result) : false;
  }

  /** Logs in by SMS code and binds the chat identity to the mobile number. */
  async combineWechatAndLogin(): Promise<boolean> {
    const result = await this.logInByCode();
    const data = requireServerLines(result);
    if (this.chatIdentity) {
      const bound = await this.positionApi.combineWechat({ ...this.chatIdentity, sessionId: data.sessionId });
      data.sessionId = bound.data?.sessionId ?? data.sessionId;
    }
    return this.onGetLoginResponse(result);
  }

  // From a granted login to a session

  async onGetLoginResponse(result: LoginResult, password?: string): Promise<boolean> {
    kwlog(`extProps----${JSON.stringify(result.data?.extProps)}`);
    const data = requireServerLines(result);
    const mobile = data.mobile || this.account;
    this.granted = { data: { ...data, mobile }, password };
    // Saved now, so that the user need not retype it if a later step is interrupted.
    this.userStore.saveLastLogInMessage({ code: mobile, password });
    return this.resumeLogin();
  }

  /** Continues the last granted login. A code or token is single-use, so the login is not sent again. */
  async resumeLogin(): Promise<boolean> {
    if (!this.granted) return false;
    const { data } = this.granted;
    await this.setNetWorkDatas(data);
    await this.loginCommonHandler(data);
    return true;
  }

  /** Makes the session current. It is stored for the next launch only once the login is complete. */
  setNetWorkDatas(data: LoginData): Promise<void> {
    return this.sessionSvc.apply(data);
  }

  /** Rejects with a `LoginError` if the user must first make a choice or be authorised. */
  async loginCommonHandler(data: LoginData): Promise<void> {
    const { altimoExt, allErpItems, demoItemsStr, demoFlag } = data.extProps;
    await this.sessionSvc.loadUser();
    const isStaff = Number(altimoExt?.authType) === AuthType.ProAuthType;

    const erpItems = parseList<ErpItem>('allErpItems', allErpItems);
    const demoItems = parseList<DemoItem>('demoItemsStr', demoItemsStr);
    if (erpItems.length > 1) {
      const choices = await this.wrapAccountListToErpItems(erpItems);
      throw new LoginError(t('chooseCompanyToSignIn'), {
        code: LoginErrorCode.chooseTenant,
        allErpItems: choices,
      });
    }
    if (demoItems.length > 1) {
      const choices = await this.wrapAccountListToDemoItems(demoItems);
      throw new LoginError(t('chooseCompanyToSignIn'), {
        code: LoginErrorCode.chooseTenant,
        demoItems: choices,
      });
    }
    requireMakerCode(data, this.appStore.loginMode);

    const accountSets = await this.loadAccountList();
    if (isStaff && !accountSets.length) throw new LoginError(t('mobileNotLinkedToCompany'));
    if (accountSets.length > 1) {
      runInAction(() => {
        this.epList = accountSets;
      });
      const { chooseDemoAccountSet, chooseAccountSet } = LoginErrorCode;
      const isDemo = Number(demoFlag) === 1 && !isStaff;
      throw new LoginError(t('chooseCompanyToSignIn'), {
        code: isDemo ? chooseDemoAccountSet : chooseAccountSet,
      });
    }
    // Always saved: another tenant's staff member with the same id may have chosen a demo account on this device.
    await this.userStore.saveDemoConfig({ isDemoAccount: Number(demoFlag) === 1 });
    this.userStore.loadCustomHomePageConfig().catch((error) => kwlog(`home page: ${error}`));
  }

  /** Loads what every screen needs, then opens the client. */
  async logInFinished(): Promise<void> {
    const { userStore } = this;
    const { mobile = '', sn, mac } = userStore.user ?? {};
    try {
      crashReport.setUser({ id: mobile });
      await userStore.loadPersonalSettingMessage();
      await Promise.all([
        this.permissionSvc.loadPermissionIds(),
        this.bizParamsStore.loadSystemParams(),
        this.bizParamsStore.loadRolesParams(),
      ]);
      // The basic parameters came with the login and are not requested again.
      await this.syncSvc.syncRequiredData();
      kwlog('login同步业务参数完成');
      await this.sessionSvc.keep();
    } catch (error) {
      kwlog(`登录失败: ---> ${(error as Error).message}`);
      kwlog('当前服务器地址已重置 ');
      userStore.clearLastUserMessage();
      userStore.setIsLogin(false);
      throw error;
    }
    loganLogger.setExtraInfo({
      userId: mobile,
      groupdId: String(sn ?? ''),
      extraUserInfo: JSON.stringify({ zrCode: mac, epid: userStore.bizUnitId }),
    });
    this.rememberLogin(mobile);
    runInAction(() => {
      userStore.loginType = 'login';
    });
    if (Number(userStore.basicDictModel.vekAppNeedSelectIndustry) === 1) userStore.setIsIndustry();
    else userStore.setIsLogin(true);
  }

  private rememberLogin(mobile: string) {
    const { data, password } = this.granted ?? {};
    this.setBoimentry({ account: mobile, pwd: password, hasPwd: Number(data?.extProps.hasPwd) === 1 });
    this.granted = undefined;
  }

  /** Stores what a later biometric login needs. Without a password the stored one is kept. */
  setBoimentry({ account, pwd, hasPwd }: { account?: string; pwd?: string; hasPwd: boolean }) {
    if (account) this.userStore.setBiometryInfo({ account });
    this.userStore.setBiometryInfoConfigByUser({ hasPwd, password: pwd || undefined }, account);
  }

  // Account sets

  /** Completes the login in the chosen account set, or switches a running session to it. */
  async switchAccount(
    accountSet: AccountSet,
    { isDemoAccount = false, selectedAccount = accountSet }: ChosenAccount = {},
    isInApp = false,
  ): Promise<void> {
    const { extProps } = await (isInApp ? changeAccountSet(accountSet) : this.refreshSession(accountSet));
    await this.userStore.saveDemoConfig({ isDemoAccount, selectedAccount }, extProps.bizStaffId);
    if (!isInApp) await this.logInFinished();
  }

  /** Moves the session to another account set of the same login. */
  async refreshSession({ bizUnitId }: AccountSet): Promise<LoginData> {
    const { sessionid = '', mobile = '' } = this.userStore.user ?? {};
    const { data } = await this.logInApi.refreshSession({ sessionId: sessionid, bizUnitId });
    if (!data) throw new LoginError(t('signInAgain'));
    requireMakerCode(data, this.appStore.loginMode);
    await this.setNetWorkDatas({ ...data, mobile });
    await this.sessionSvc.loadUser();
    return data;
  }

  async loadAccountList(): Promise<AccountSet[]> {
    const { data } = await this.logInApi.getAccessableAccountSetList(this.sessionId());
    return data?.rows ?? [];
  }

  async loadAllProductAccountList(): Promise<{ altimo: AccountSet[]; pro: AccountSet[] }> {
    const load = async (appBits: AppBits) => {
      const asked = { ...this.sessionId(), appBits, singleSn: 0 as const };
      return (await this.logInApi.getAccessableAccountSetList(asked)).data?.rows ?? [];
    };
    const [altimo, pro] = await Promise.all([load(AppBits.Altimo), load(AppBits.Pro)]);
    return { altimo, pro };
  }

  async wrapAccountListToDemoItems(items: DemoItem[]): Promise<DemoChoice[]> {
    return demoChoices(items, await this.loadAllProductAccountList());
  }

  async wrapAccountListToErpItems(items: ErpItem[]): Promise<ErpChoice[]> {
    return erpChoices(items, (await findAccessibleErps()).data?.rows);
  }

  private sessionId() {
    return { sessionId: this.userStore.user?.sessionid ?? '' };
  }

  @action resetData() {
    this.account = '';
    this.verifyCode = '';
    this.usePasswordLogin = false;
    this.hasSendVerifyCode = false;
    this.countdown.stop();
  }
}

function requireServerLines({ data }: LoginResult): LoginData {
  if (!data?.extProps?.vekUrls?.length) {
    throw new LoginError(t('noServerForAccount'), { code: LoginErrorCode.noServerLines });
  }
  return data;
}

function parseList<Item>(name: string, text: string | undefined): Item[] {
  try {
    return (text && JSON.parse(text)) || [];
  } catch (error) {
    kwlog(`解析${name}失败${error}`);
    kwlog(`${name}:${text}`);
    return [];
  }
}
