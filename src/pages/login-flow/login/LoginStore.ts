import { getLoginExtProps, getNetworkConfig } from '@client/base/config/networkConfig';
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { loganLogger } from '@client/base/log/loganLogger';
import { localStorage } from '@client/base/storage/localStorage';
import { isPhoneNumber } from '@client/base/util/appUtils';
import type { AccountSet } from '@client/contract/accountSets';
import type { DemoItem, ErpItem, LoginData } from '@client/contract/login';
import type { ServerResult } from '@client/contract/operation';
import { AppBits, AppMode, AuthType } from '@client/contract/values';
import { crashReport } from '@client/platform/crash-report';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import { AppStore } from '@/core/app/AppStore';
import { SessionSvc } from '@/core/session/SessionSvc';
import { UserStore } from '@/core/session/UserStore';
import { SyncSvc } from '@/core/sync/SyncSvc';
import { findAccessibleErps, LogInApi } from '../LogInApi';
import {
  type DemoChoice,
  type ErpChoice,
  type ListedAccountSet,
  LoginError,
  LoginErrorCode,
} from '../LoginError';
import { Countdown } from './Countdown';

type LoginResult = ServerResult<LoginData>;

const RESEND_AFTER = 60;
const MODE_KEY = 'wbz-getLoginModeCacheKey';
const CONSENT_KEY = 'wbz-getAgreeLoginCacheKey';

const { t } = i18n;

/** Every way of logging in, and what the login pages show meanwhile. */
@injectable()
export class LoginStore {
  static readonly moduleName = 'login';

  @observable account = '';
  @observable verifyCode = '';
  @observable password?: string;
  @observable usePasswordLogin = false;
  @observable hasSendVerifyCode = false;
  @observable agreeLoginContract = false;
  /** The account sets to choose from after a refusal for that reason. */
  @observable.ref epList: AccountSet[] = [];
  private readonly countdown = new Countdown();

  constructor(
    private readonly logInApi: LogInApi,
    readonly userStore: UserStore,
    private readonly syncSvc: SyncSvc,
    private readonly sessionSvc: SessionSvc,
    private readonly appStore: AppStore,
  ) {
    makeObservable(this);
  }

  // What the pages ask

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
    return !!secret && isPhoneNumber(this.account);
  }

  @computed get enableEditVerifyCode(): boolean {
    return this.hasSendVerifyCode && isPhoneNumber(this.account);
  }

  @action setAccount(account: string) {
    this.account = account;
  }

  @action setVerifyCode(code: string) {
    this.verifyCode = code;
  }

  @action setPassword(password: string) {
    this.password = password;
  }

  @action setUsePasswordLogin(flag: boolean) {
    this.usePasswordLogin = flag;
    this.saveLoginMode(flag ? '1' : '0');
  }

  // What the device remembers

  async loadLastLogInMessage(): Promise<void> {
    const last = await this.userStore.loadLastLogInMessage();
    runInAction(() => {
      this.account = last?.code ?? this.userStore.biometryInfo.account ?? '';
    });
  }

  saveLoginMode(mode: '0' | '1') {
    localStorage.save({ key: MODE_KEY, data: mode });
  }

  async loadLoginMode(): Promise<void> {
    const mode = await localStorage.load<string>({ key: MODE_KEY }).catch(() => undefined);
    if (mode !== undefined) this.setUsePasswordLogin(mode === '1');
  }

  async loadAgreeLoginContract(callback?: (agreed: boolean) => void): Promise<void> {
    const agreed = await localStorage.load<boolean>({ key: CONSENT_KEY }).catch(() => undefined);
    if (agreed !== undefined) {
      runInAction(() => {
        this.agreeLoginContract = agreed;
      });
    }
    callback?.(agreed ?? false);
  }

  @action setAgreeLoginContract(flag: boolean) {
    this.agreeLoginContract = flag;
    localStorage.save({ key: CONSENT_KEY, data: flag });
  }

  // Logging in

  async sendVerifyCode(): Promise<void> {
    await this.logInApi.fetchVerifyCode({
      mobile: this.account,
      productCode: getNetworkConfig().productCode,
    });
    runInAction(() => {
      this.hasSendVerifyCode = true;
    });
    this.countdown.start(RESEND_AFTER);
  }

  async onLogIn(): Promise<LoginResult> {
    const result = await this.logInUserCenter();
    await this.onGetLoginResponse(result);
    return result;
  }

  logInUserCenter(): Promise<LoginResult> {
    const fields = this.loginFields();
    if (this.usePasswordLogin) {
      return this.logInApi.loginByPwd({ jsonParam: { ...fields, pwd: this.password ?? '' } });
    }
    const { deviceOsType, deviceOsVersion } = getNetworkConfig();
    return this.logInApi.login({
      jsonParam: { ...fields, captcha: this.verifyCode, deviceOsType, deviceOsVersion },
    });
  }

  private loginFields() {
    const { sassId, productCode } = getNetworkConfig();
    return { code: this.account, saasId: sassId, productCode, extProps: getLoginExtProps() };
  }

  async onGetLoginResponse({ data }: LoginResult): Promise<void> {
    kwlog(`extProps----${JSON.stringify(data?.extProps)}`);
    if (!data?.extProps.vekUrls?.length) {
      throw new LoginError(t('MlYlxg'), { code: LoginErrorCode.noServerLines });
    }
    await this.setNetWorkDatas(data, data.mobile);
    await this.loginCommonHandler(data);
  }

  /** The session is the current one from now on; it is kept for the next launch once the login is complete. */
  async setNetWorkDatas(data: LoginData, mobile: string): Promise<void> {
    await this.sessionSvc.apply(data, mobile || this.account);
  }

  /** Fails when the user must choose or be authorised first. */
  async loginCommonHandler({ extProps }: LoginData): Promise<void> {
    await this.sessionSvc.loadUser();
    const isStaff = Number(extProps.altimoExt?.authType) === AuthType.ProAuthType;

    const erpItems = parseList<ErpItem>('allErpItems', extProps.allErpItems);
    const demoItems = parseList<DemoItem>('demoItemsStr', extProps.demoItemsStr);
    if (erpItems.length > 1) {
      const allErpItems = await this.wrapAccountListToErpItems(erpItems);
      throw new LoginError(t('vccn7ob'), { code: LoginErrorCode.chooseTenant, allErpItems });
    }
    if (demoItems.length > 1) {
      throw new LoginError(t('vccn7ob'), {
        code: LoginErrorCode.chooseTenant,
        demoItems: await this.wrapAccountListToDemoItems(demoItems),
      });
    }
    if (!extProps.zrCode && this.appStore.loginMode === AppMode.VEK) {
      const { staffNotAuthorised, mobileNotAuthorised } = LoginErrorCode;
      throw new LoginError(t('4aidbbi'), { code: isStaff ? staffNotAuthorised : mobileNotAuthorised });
    }

    const accountSets = await this.loadAccountList();
    if (isStaff && !accountSets.length) throw new LoginError(t('jxZ7hw'));
    if (accountSets.length > 1) {
      runInAction(() => {
        this.epList = accountSets;
      });
      const { chooseDemoAccountSet, chooseAccountSet } = LoginErrorCode;
      const isDemo = Number(extProps.demoFlag) === 1 && !isStaff;
      throw new LoginError(t('vccn7ob'), { code: isDemo ? chooseDemoAccountSet : chooseAccountSet });
    }
    this.userStore.loadCustomHomePageConfig().catch((error) => kwlog(`home page: ${error}`));
  }

  /** Loads what every screen needs, then opens the client. */
  async logInFinished(): Promise<void> {
    const { userStore } = this;
    try {
      crashReport.setUser({ id: this.account });
      await userStore.loadPersonalSettingMessage();
      await this.syncSvc.syncRequiredData(false);
      kwlog('login同步业务参数完成');
      await this.sessionSvc.keep();
      loganLogger.setExtraInfo({
        userId: this.account,
        groupdId: String(userStore.user?.sn ?? ''),
        extraUserInfo: JSON.stringify({ zrCode: userStore.user?.mac, epid: userStore.bizUnitId }),
      });
      if (Number(userStore.basicDictModel.vekAppNeedSelectIndustry) === 1) userStore.setIsIndustry();
      else userStore.setIsLogin(true);
    } catch (error) {
      kwlog(`登录失败: ---> ${(error as Error).message}`);
      userStore.setIsLogin(false);
      throw error;
    }
  }

  // Account sets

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

  /** Each kind of demo account is offered once. */
  async wrapAccountListToDemoItems(items: DemoItem[]): Promise<DemoChoice[]> {
    const { altimo, pro } = await this.loadAllProductAccountList();
    const isPro = ({ devType }: DemoItem) => Number(devType) === AuthType.ProAuthType;
    const isAltimo = ({ devType }: DemoItem) =>
      [AuthType.AuthTypeMain, AuthType.AuthTypeSub].includes(Number(devType));
    const firstPro = items.find(isPro);
    const firstAltimo = items.find(isAltimo);
    const setsOf = (item: DemoItem) => {
      if (item === firstPro) return pro;
      return item === firstAltimo ? altimo : undefined;
    };
    return items.map((item) => {
      const sets = setsOf(item)?.filter(({ bizTenantSn }) => String(bizTenantSn) === String(item.sn));
      return sets ? { ...item, accountList: withKeys(item.sn, sets) } : item;
    });
  }

  async wrapAccountListToErpItems(items: ErpItem[]): Promise<ErpChoice[]> {
    const { data } = await findAccessibleErps();
    return items.map((item) => {
      const erp = data?.rows.find(({ sn }) => String(sn) === String(item.sn));
      return erp ? { ...item, ...erp, accountList: withKeys(erp.sn, erp.tenants ?? []) } : item;
    });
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

const withKeys = (sn: string, sets: AccountSet[]): ListedAccountSet[] =>
  sets.map((set) => ({ ...set, key: `${sn}_${set.id}` }));

function parseList<Item>(name: string, text: string | undefined): Item[] {
  try {
    return (text && JSON.parse(text)) || [];
  } catch (error) {
    kwlog(`解析${name}失败${error}`);
    kwlog(`${name}:${text}`);
    return [];
  }
}
