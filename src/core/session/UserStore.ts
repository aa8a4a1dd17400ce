import { getNetworkConfig } from '@client/base/config/networkConfig';
import { container, onGlobalDataClear, singleton } from '@client/base/container/storeContainer';
import { getUserLanguage, i18n, setLanguage } from '@client/base/i18n/i18n';
import type { LocaleTag } from '@client/base/i18n/locales';
import { netRequest } from '@client/base/request/netRequest';
import { send } from '@client/base/request/send';
import { loadStored } from '@client/base/storage/loadStored';
import { localStorage } from '@client/base/storage/localStorage';
import { isFlag, isText, listOf, recordOf } from '@client/base/storage/shapes';
import { isIdSet } from '@client/base/util/isIdSet';
import { sameId } from '@client/base/util/sameId';
import { isDuoHardware } from '@client/base/window/duoHardware';
import { isDuoUnfoldedPortrait } from '@client/base/window/duoInsets';
import { getDuoWindowSnapshot } from '@client/base/window/duoWindowSource';
import { type AccountSet, accountSetOps } from '@client/contract/accountSets';
import { documentOps } from '@client/contract/documents';
import { permissionMap } from '@client/contract/permissions';
import type {
  BasicParams,
  CustomPropOption,
  Id,
  MiniprogramShareConfig,
  NamedId,
  PriceType,
  RoleEntry,
  SelfView,
  SettlementAccount,
  ShopEntry,
  ShopRecord,
} from '@client/contract/session';
import type { DeviceVerifyData } from '@client/contract/userData';
import { AppBits, AppMode, type AuthType, DEVICE_REFUSED, StorageType } from '@client/contract/values';
import { biometrics } from '@client/platform/biometrics';
import { type AuthAvailability, UnavailableType } from '@client/platform/biometrics/types';
import { crashReport } from '@client/platform/crash-report';
import { deviceInfo } from '@client/platform/device';
import { multiWindow } from '@client/platform/multi-window';
import { deviceInfoUtil } from '@client/vek-component/device/deviceInfoUtil';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import { Platform } from 'react-native';
import { fetchAccountList } from '@/core/api/accountApi';
import { BizParamApi } from '@/core/api/BizParamApi';
import { CustomerApi } from '@/core/api/CustomerApi';
import { GoodsPropsApi } from '@/core/api/GoodsPropsApi';
import { ShopApi } from '@/core/api/ShopApi';
import { UserApi } from '@/core/api/UserApi';
import { AppStore } from '@/core/app/AppStore';
import { DocSvc } from '@/core/documents/DocSvc';
import type { PermissionSvc } from '@/core/params/PermissionSvc';
import { BuryingPointSvc } from '@/core/usage/BuryingPointSvc';
import { type BiometryConfig, type BiometryInfo, biometry, defaultBiometryConfig } from './biometry';
import { CacheSvc } from './CacheSvc';
import { DeviceAuthError } from './DeviceAuthError';
import { getDeviceToken } from './deviceToken';
import { type LastLogin, lastLogin } from './lastLogin';
import {
  defaultPersonalSettings,
  mergePersonalSettings,
  type PersonalSettingGroup,
  type PersonalSettingItem,
  SYSTEM_LANGUAGE,
} from './personalSettings';
import { changePrintAddresses } from './printAddresses';
import { storedSession } from './storedSession';
import { type StoredSession, type User, userFields, withoutSessionIds } from './User';
import {
  type CustomerProp,
  type GoodsCustomProp,
  readGoodsView,
  sortCustomProps,
  splitPriceTypes,
} from './userData';

export enum AppLaunchState {
  /** The launch screen restores the last session. */
  AppLaunchStateInit,
  AppLaunchStateLogOut,
  AppLaunchStateLogIn,
  AppLaunchStateIndustry,
}

/** Basic parameters with the lists that the client adds to them. */
export interface BasicDict extends BasicParams {
  role_list?: RoleEntry[];
  payType_list?: NamedId[];
  dep_auth_list?: NamedId[];
  role_auth_list?: RoleEntry[];
}

/** Home menus by menu code; a menu that was never saved is absent. */
export type CustomHomePageConfig = Record<string, { tds?: string } | undefined>;

/** Common parameters of every request of the session. */
export type CommonParams = Record<string, string | number | undefined>;

const PERSONAL_SETTINGS_KEY = 'PersonalSettinglocal';
const PUSH_ID_KEY = '-userEmbGuidOA';

const isSeparateStore = ({ typeid }: ShopEntry) => Number(typeid) === StorageType.defective_storage;

/** The id 0 is the service's "all shops" entry. */
const isShop = (shop: ShopEntry) => String(shop.id) !== '0' && !isSeparateStore(shop);

const isYes = (value: unknown) => value === true || String(value) === '1';

/** The kinds of bill for which the service renders a share preview, by `BillType`. */
const sharePreviewTypes: Partial<Record<number, '1' | '2' | '3' | '4'>> = { 0: '1', 1: '2', 2: '3', 3: '4' };

/** The logged-in session: user, shop, settings, and the data that every screen reads. */
@singleton()
export class UserStore {
  /** Holds a copy of the assigned object, so change the user here and not in the original. */
  @observable.shallow user?: User;
  @observable launchState = AppLaunchState.AppLaunchStateInit;
  @observable bizUnitId?: Id;
  @observable _shopId?: Id;
  @observable authType?: AuthType;
  /** The base server line last switched to; the next login prefers it. */
  @observable changeLine = '';
  @observable.ref personal_setting?: PersonalSettingGroup[];
  @observable isInMultiWindow = false;
  @observable.ref customHomePageConfig?: CustomHomePageConfig;
  /** The last used print program, if any. */
  @observable.ref printAddress?: { ipaddr?: string; port?: string | number };
  /** The account sets that the user may enter. */
  @observable.ref epList: AccountSet[] = [];
  /** The shop chosen for deliveries. */
  @observable.ref deliverInv?: { id: Id; name: string };
  /** When the pad's sheet of RFID reads was opened; 0 while it is closed. */
  lastShowRFIDTime = 0;
  /** How the current session started: "login" for a manual login. */
  @observable loginType = '';
  @observable showCodeError = false;
  @observable isDeviceVerified = true;

  @observable.shallow basicDictModel: BasicDict = {};
  @observable fyId?: Id;
  @observable bossPhone = '';
  @observable.ref priceTypeList: PriceType[] = [];
  @observable.ref priceTypeExtraList: PriceType[] = [];
  @observable.ref private accounts?: { shopId?: Id; list: SettlementAccount[] };
  @observable.ref customerProps: CustomerProp[] = [];
  @observable.ref goodsCustomProps: GoodsCustomProp[] = [];
  @observable.ref customerPropsOptions: Record<string, CustomPropOption[]> = {};
  @observable.ref customPropDataTypeOptions: { name: string; value: string }[] = [];
  @observable goodsPropsTds = '';
  @observable goodsPropsRequires = '';
  @observable allPropsTds = '';
  @observable providePropsTds = '';
  @observable customerPropsTds = '';
  @observable.ref miniprogamShareConfig: MiniprogramShareConfig = {};

  private demoConfig?: Record<string, unknown>;
  private priceTypes?: 'asked' | 'known';
  /** The session that the user has left, so that a late response cannot restore it. */
  private leftSession?: string;

  constructor(
    readonly appStore: AppStore,
    private readonly userApi: UserApi,
    private readonly customerApi: CustomerApi,
    private readonly goodsPropsApi: GoodsPropsApi,
    private readonly bizParamApi: BizParamApi,
    private readonly cacheSvc: CacheSvc,
    private readonly shopApi: ShopApi,
    private readonly docSvc: DocSvc,
    readonly buryingPointSvc: BuryingPointSvc,
  ) {
    makeObservable(this);
    const stopListening = onGlobalDataClear(() => {
      stopListening();
      this.leaveSession();
    });
  }

  // Session and launch state

  private leaveSession() {
    this.leftSession = this.user?.sessionid;
  }

  private get hasLeft(): boolean {
    return this.leftSession !== undefined && this.leftSession === this.user?.sessionid;
  }

  @action setIsLogin(flag: boolean) {
    this.launchState = flag ? AppLaunchState.AppLaunchStateLogIn : AppLaunchState.AppLaunchStateLogOut;
    const { mobile } = this.user ?? {};
    if (!flag || !mobile) return;
    crashReport.setUser({ id: mobile });
    this.setBiometryInfo({ account: mobile });
  }

  @action setIsIndustry() {
    this.launchState = AppLaunchState.AppLaunchStateIndustry;
  }

  /** Never rejects: full storage must not stop the user from working. */
  async saveLastUserMessage(user: StoredSession): Promise<void> {
    if (user.sessionid && user.sessionid === this.leftSession) return;
    await storedSession.save(user).catch(() => {});
  }

  /** Rejects if none is stored. */
  loadLastUserMessage(): Promise<StoredSession> {
    return storedSession.load();
  }

  clearLastUserMessage(): Promise<void> {
    this.leaveSession();
    return storedSession.clear();
  }

  async saveLastSessionId(sessionId: string): Promise<void> {
    kwlog('saveLastSessionId:');
    this.leftSession = undefined;
    try {
      await storedSession.saveSessionId(sessionId);
    } catch {
      kwlog('save lastSessionId error');
    }
  }

  /** Applies a new session id to requests, the document service and the stored session. */
  async changeSessionId(sessionId: string): Promise<void> {
    if (!this.user || this.hasLeft) return;
    runInAction(() => {
      this.user = { ...this.user, sessionid: sessionId };
    });
    netRequest.setCommonParams(this.requestCommonParam());
    this.docSvc.setParam({ sessionid: sessionId, userCommonParam: this.requestCommonParam() });
    await this.saveLastSessionId(sessionId);
  }

  saveLastLogInMessage(message: LastLogin): Promise<void> {
    return lastLogin.save(message);
  }

  loadLastLogInMessage(): Promise<LastLogin | undefined> {
    return lastLogin.load();
  }

  /** Uniquely identifies a user in an account set. The prefix of per-user storage keys. */
  getUserIdentifier(): string {
    return [this.user?.sn, this.epid, this.user?.id].map((part) => part ?? '').join('-');
  }

  requestCommonParam(): CommonParams {
    const { productCode, deviceType } = getNetworkConfig();
    const { appVersion } = this.appStore;
    const sessionid = this.user?.sessionid;
    return {
      productCode,
      kwProductCode: productCode,
      kwUseFieldNameAlias: 1,
      doc_sign: 1,
      deviceType,
      productVersion: appVersion,
      vek_version: appVersion,
      ...(this.user && { sessionid, sessionId: sessionid }),
    };
  }

  /** Switches every client of the base server to `url`, which has no trailing slash. */
  @action switchServerLine(url: string) {
    kwlog(`changeLine-----${url}`);
    try {
      this.changeLine = url;
      changePrintAddresses(`${url}/api.do`);
      if (this.user) this.user.baseURL = url;
      kwlog(`线路已切换------${url}`);
      this.docSvc.setParam({
        baseURL: `${url}/`,
        epid: this.user?.bizUnitId,
        sessionid: this.user?.sessionid,
        userCommonParam: this.requestCommonParam(),
      });
      netRequest.setBaseUrl(url);
    } catch (error) {
      kwlog(`线路切换错误---${error}`);
    }
  }

  // Personal settings

  async loadPersonalSettingMessage(): Promise<PersonalSettingGroup[]> {
    const defaults = defaultPersonalSettings();
    let groups = defaults;
    try {
      const isGroup = recordOf<PersonalSettingGroup>({ data: listOf(recordOf()) });
      const stored = (await loadStored(PERSONAL_SETTINGS_KEY, listOf(isGroup))) ?? [];
      groups = mergePersonalSettings(defaults, stored);
      if (groups[0]?.data.some(({ code }) => code === 'ipad_separate')) {
        this.buryingPointSvc.sendBuyingPointMessage({ key: 'vek-tabletbilling' });
      }
    } catch {
      groups = defaults;
    }
    this.setPersonalSetting(groups);
    return groups;
  }

  @action setPersonalSetting(groups: PersonalSettingGroup[]) {
    this.personal_setting = groups;
  }

  async savePersonalSettingMessage(groups: PersonalSettingGroup[]): Promise<void> {
    await this.userApi.savePersonalSettings({ jsonParam: { settings: groups } });
  }

  /** Sets a setting of the first group. Other codes are ignored. */
  setValueByCode(code: string, value: number): Promise<void> {
    return this.changeItem(code, (item) => ({ ...item, value }));
  }

  /** Chooses one of the options of a setting of the first group. */
  chooseOption(code: string, optionCode: string): Promise<void> {
    return this.changeItem(code, (item) => ({
      ...item,
      children: item.children?.map((child) => ({ ...child, value: child.code === optionCode ? 1 : 0 })),
    }));
  }

  private async changeItem(code: string, change: (item: PersonalSettingItem) => PersonalSettingItem) {
    const [first, ...others] = this.personal_setting ?? [];
    if (!first?.data.some((item) => item.code === code)) return;
    const data = first.data.map((item) => (item.code === code ? change(item) : item));
    const groups = [{ ...first, data }, ...others];
    this.setPersonalSetting(groups);
    localStorage.save({ key: PERSONAL_SETTINGS_KEY, data: groups });
    await this.savePersonalSettingMessage(groups);
  }

  async getItemByCode(code: string): Promise<PersonalSettingItem | undefined> {
    return this.getItemByCodeSync(code);
  }

  getItemByCodeSync(code: string): PersonalSettingItem | undefined {
    return this.itemsWithCode(code)[0];
  }

  /** A code may occur in several groups. */
  private itemsWithCode(code: string): PersonalSettingItem[] {
    return (this.personal_setting ?? []).flatMap(({ data }) => data).filter((item) => item.code === code);
  }

  private isSet(code: string): boolean {
    return this.itemsWithCode(code).some(({ value }) => value === 1);
  }

  /** For settings that start on: the last item with the value 0 or 1 decides. */
  private isNotSwitchedOff(code: string): boolean {
    return this.itemsWithCode(code).findLast(({ value }) => value === 0 || value === 1)?.value !== 0;
  }

  private chosenOption(code: string): string | undefined {
    return this.itemsWithCode(code)
      .flatMap(({ children }) => children?.find(({ value }) => value === 1) ?? [])
      .at(-1)?.code;
  }

  /** Sends the chosen language to the service, then activates it. */
  async updateUserLanguage(): Promise<void> {
    const { children = [] } =
      this.personal_setting?.[0]?.data.find(({ code }) => code === 'language_preference') ?? {};
    const chosen = (children.find(({ value }) => value === 1) ?? children[0])?.code ?? SYSTEM_LANGUAGE;
    const language = chosen === SYSTEM_LANGUAGE ? undefined : (chosen as LocaleTag);
    await this.userApi.updateUserLanguage(getUserLanguage(language));
    await setLanguage(language);
    // Reload, so that the settings' names are in the new language.
    if (this.personal_setting) await this.loadPersonalSettingMessage();
  }

  @computed get saleVoiceSet(): { isOpen: boolean; childrenCode: string } {
    return {
      isOpen: this.itemsWithCode('sale_voice_broadcast').every(({ value }) => value === 1),
      childrenCode: this.chosenOption('sale_voice_broadcast') ?? 'mandarin',
    };
  }

  @computed get isSeprateIpad(): boolean {
    if (this.appStore.showMode === 'desktop' || (Platform.OS as string) === 'harmony') return false;
    if (isDuoHardware()) return true;
    if (!deviceInfoUtil.isPadSize() && !deviceInfoUtil.isTablet) return false;
    return !this.personal_setting || this.isSet('ipad_separate');
  }

  /** The two-pane landscape layout. Not `@computed`, because a foldable phone's window size is not observable. */
  get horizontalMode(): boolean {
    if (this.appStore.isVavUzo) return false;
    if (this.appStore.showMode === 'desktop') return true;
    if (isDuoHardware()) {
      const { width, height } = getDuoWindowSnapshot();
      if (isDuoUnfoldedPortrait(width, height)) return false;
    }
    return deviceInfoUtil.isTablet && (this.RFIDBill || this.isSeprateIpad);
  }

  /** Lists open their detail beside them in landscape. */
  @computed get isLandscapeListSplit(): boolean {
    const item = this.itemsWithCode('landscape_list_split').at(-1);
    return item ? item.value === 1 : deviceInfoUtil.isTablet;
  }

  @computed get isLandscapeSplitDetail(): boolean {
    const item = this.itemsWithCode('landscape_detail_split').at(-1);
    return item ? item.value === 1 : deviceInfoUtil.isTablet;
  }

  /** A handheld terminal with a built-in scanner. */
  @computed get isPDA(): boolean {
    if (!this.personal_setting) return false;
    return this.appStore.isWms || this.appStore.isVavUzo || this.isSet('pda_mode');
  }

  @computed get RFIDBill(): boolean {
    return Platform.OS !== 'ios' && (!this.personal_setting || this.isSet('rfid_bill'));
  }

  @computed get isRFIDManual(): boolean {
    return Platform.OS !== 'ios' && (!this.personal_setting || this.isSet('rfid_manual'));
  }

  /** "ybx", "bf" or, for the tunnel machine, a string containing "ttySMT". Empty without a reader. */
  getRFIDType(): string {
    return this.chosenOption('rfid_type') ?? '';
  }

  @computed get checkGoodsConfirm(): boolean {
    return this.isNotSwitchedOff('check_goods_confirm');
  }

  /** A tap on a bill opens its form rather than its read-only detail. */
  @computed get isCanEditBill(): boolean {
    return this.isSet('edit_bill_directly');
  }

  /** Quantities are shown with the unit of their goods. */
  @computed get canShowUnit(): boolean {
    return this.isNotSwitchedOff('show_goods_unit');
  }

  /** The quantity that one scan adds. */
  @computed get scanNum(): number {
    return Number(this.chosenOption('scan_num') ?? 1);
  }

  /** A returned quantity found by scanning is checked against earlier sales. */
  @computed get showScanRetrnNumTip(): boolean {
    return this.isSet('scan_return_num_tip');
  }

  @computed get isWmsAutoFillOwe(): boolean {
    return this.appStore.isWms && this.isSet('wms_auto_fill_owe');
  }

  /** Ask before lines of the same goods are merged. */
  @computed get isGoodsMergeNotice(): boolean {
    return this.isSet('goods_merge_notice');
  }

  /** A bill's search inputs open the keyboard automatically. */
  @computed get isAutoShowKbdOnBilling(): boolean {
    return this.isSet('auto_show_keyboard');
  }

  /** The goods search of a bill opens the full keyboard instead of the numeric one. */
  @computed get usesFullKeyboardForGoods(): boolean {
    return this.isSet('selmates_keyboard');
  }

  readonly useImageCache = true;
  /** Read-ahead offset of long goods lists. */
  readonly init = 300;
  /** Draw distance of long goods lists. */
  readonly distance = 250;

  // Device and biometrics

  getDeviceToken(): Promise<string> {
    return getDeviceToken();
  }

  @action setIsInMultiWindow() {
    this.isInMultiWindow = Platform.OS === 'android' && multiWindow.isInMultiWindow();
  }

  /** Checks which biometrics the device offers, and stores the result or the reason why there are none. */
  async getIsAuthAvailable(): Promise<void> {
    const { available, biometryType, error }: AuthAvailability = await biometrics
      .isAuthAvailable()
      .catch(() => ({ available: false }));
    const known = Object.values<string>(UnavailableType).includes(error ?? '');
    this.setBiometryInfo({
      biometryType: available ? biometryType : known ? error : UnavailableType.UNKNOWN,
    });
  }

  get biometryInfo(): BiometryInfo {
    return biometry.info;
  }

  setBiometryInfo(part: { account?: string; biometryType?: string }) {
    biometry.set(part);
  }

  /** Omitted fields keep their value. */
  setBiometryInfoConfigByUser(part: Partial<BiometryConfig>, account = this.user?.mobile) {
    if (account) biometry.setConfig(account, part);
  }

  deleteUerBiometryInfo() {
    if (this.user?.mobile) biometry.remove(this.user.mobile);
  }

  @computed get biometryInfoConfigByUser(): BiometryConfig {
    return biometry.info.configByUser[this.user?.mobile ?? ''] ?? defaultBiometryConfig;
  }

  async getDemoConfig(): Promise<Record<string, unknown> | undefined> {
    if (this.user) {
      this.demoConfig ??=
        (await loadStored(`DemoFlag${this.user.id}`, recordOf<Record<string, unknown>>())) ?? {};
    }
    return this.demoConfig;
  }

  /** Never rejects. */
  async saveDemoConfig(config: Record<string, unknown>, userId = this.user?.id): Promise<void> {
    this.demoConfig = config;
    await localStorage.save({ key: `DemoFlag${userId}`, data: config }).catch(() => {});
  }

  @action setDeviceVerified(flag: boolean) {
    this.isDeviceVerified = flag;
  }

  loadUserEmbGuidOA(): Promise<string | undefined> {
    return loadStored(this.getUserIdentifier() + PUSH_ID_KEY, isText);
  }

  saveUserEmbGuidOA(id: string): Promise<void> {
    return localStorage.save({ key: this.getUserIdentifier() + PUSH_ID_KEY, data: id });
  }

  // The user's role and visibility

  @computed get isProProductMode(): boolean {
    return Number(this.user?.appBits) === AppBits.Pro;
  }

  /** A general manager sees every shop. */
  @computed get isGM(): boolean {
    const own = String([this.user?.roleIds, this.user?.roleid].find(isIdSet) ?? '').split(',');
    return (this.basicDictModel.role_list ?? []).some(
      ({ id, typename }) => typename === 'gm' && own.includes(String(id)),
    );
  }

  /** An auditor's account, which is read-only. */
  @computed get isCheckAccount(): boolean {
    return isYes(this.user?.checkAccount);
  }

  /** The company has several shops, without their separate stores, whether or not the user works in them. */
  @computed get isMultiShop(): boolean {
    return this.hasShopChoice || (this.basicDictModel.inv ?? []).filter(isShop).length > 1;
  }

  /** The user has several shops to choose from. */
  @computed get hasShopChoice(): boolean {
    return this.showShopData.length > 1;
  }

  /** The shops that the user may choose in statistics and filters. */
  @computed get showShopData(): ShopEntry[] {
    const { invAllShop, inv, invbyuser } = this.basicDictModel;
    return (isYes(invAllShop) ? inv : invbyuser) ?? [];
  }

  /** The shops whose stock the user may see. */
  @computed get invByStock(): ShopEntry[] {
    return this.basicDictModel.invByStockV2 ?? [];
  }

  @computed get availablePriceTypeItems(): PriceType[] {
    return this.priceTypeList.filter(({ delflag }) => isYes(delflag));
  }

  @computed get availablePriceTypeExtraItems(): PriceType[] {
    return this.priceTypeExtraList.filter(({ delflag }) => isYes(delflag));
  }

  /** The shop whose stock the user's shop uses; its own when it is bound to none. */
  @computed get bindInvId(): string {
    const bound = this.user?.shopDetailsMessage?.bindinvid;
    return String((Number(bound) > 0 ? bound : this.user?.invid) ?? '');
  }

  @computed get bindInvName(): string {
    const { bindinvid, show_bindinvid } = this.user?.shopDetailsMessage ?? {};
    return (Number(bindinvid) > 0 && show_bindinvid) || this.user?.invname || '';
  }

  @computed get hasOpenSepStore(): boolean {
    return (this.basicDictModel.inv ?? []).some(isSeparateStore);
  }

  /** The tenant has passed the real-name verification, or needs none. */
  @computed get isAuthored(): boolean {
    return String(this.basicDictModel.crmRealNameLevel ?? '') !== '0';
  }

  @computed get epid(): Id | undefined {
    return this.bizUnitId ?? this.user?.epid;
  }

  @computed get unitId(): Id | undefined {
    return this.epid;
  }

  @computed get shopId(): Id | undefined {
    return this._shopId;
  }

  @computed get appMode(): AppMode {
    if (this.appStore.isVavUzo) return AppMode.WMS_PRO;
    return this.appStore.isWms ? AppMode.WMS : AppMode.VEK;
  }

  /** The user may see the sum bars of lists. */
  canShowSumBar(): boolean {
    return container.resolve<PermissionSvc>('PermissionSvc').hasPermission(permissionMap.home.sumBar.id);
  }

  // Loading the user's data. Each loader takes a response that was already fetched, or fetches it. A failed load keeps
  // the previous data.

  /** Loads the session's user. Rejects if the service rejects the device. */
  async loadUserInfo(): Promise<void> {
    const [info] = await Promise.all([this.getUserInfoBySessionId(), this.loadBasicParamData(true)]);
    runInAction(() => {
      this.user = { ...this.user, ...userFields(info), sessionid: this.user?.sessionid };
      this._shopId = this.user.invid;
    });
  }

  getUserInfoBySessionId(sessionid = this.user?.sessionid ?? '') {
    return this.userApi.fetchUserInfoBySessionId({ sessionId: sessionid, sessionid });
  }

  /** Ends the session immediately if any response says that the device is rejected. */
  private checkDevice({ errorCode, data }: Pick<BasicParams, 'errorCode' | 'data'>) {
    if (String(errorCode) !== DEVICE_REFUSED) return;
    // A late response for a previous session must not end the current one.
    if (!this.hasLeft) {
      this.setIsLogin(false);
      this.clearLastUserMessage();
      this.setDeviceVerified(false);
    }
    throw new DeviceAuthError(data?.retData as DeviceVerifyData);
  }

  async loadBasicParamData(cached = false): Promise<BasicParams> {
    const device = {
      deviceIdentity: deviceInfo.uniqueId,
      deviceName: deviceInfo.name,
    };
    // A slow cache read must not overwrite a newer server response.
    const fresh: { basic?: BasicParams; roles?: RoleEntry[]; payTypes?: NamedId[] } = {};
    const [basic, roles, payTypes] = await Promise.all([
      this.cacheSvc.fetchUserBasicParam(
        device,
        (update) => {
          fresh.basic = update;
          this.checkDevice(update);
          this.setBasicParams(update);
        },
        !cached,
      ),
      this.cacheSvc.fetchPostBaseData(
        {},
        action(({ dataList }) => {
          fresh.roles = dataList;
          this.basicDictModel.role_list = dataList;
        }),
        !cached,
      ),
      this.cacheSvc.fetchDictData(
        { dictSource: 610 },
        action(({ dataList }) => {
          fresh.payTypes = dataList;
          this.basicDictModel.payType_list = dataList;
        }),
        !cached,
      ),
    ]);
    const newest = fresh.basic ?? basic;
    this.checkDevice(newest);
    runInAction(() => {
      this.setBasicParams(newest);
      this.basicDictModel.role_list = fresh.roles ?? roles.dataList;
      this.basicDictModel.payType_list = fresh.payTypes ?? payTypes.dataList;
    });
    return newest;
  }

  @action private setBasicParams(params: BasicParams) {
    const { role_list, payType_list, dep_auth_list, role_auth_list } = this.basicDictModel;
    this.basicDictModel = { ...params, role_list, payType_list, dep_auth_list, role_auth_list };
    this.fyId = params.fyId;
    this.bossPhone = params.bossPhone ?? '';
  }

  async loadAuthDepRoleData(epid: Id): Promise<object> {
    const asked = { epid: String(epid), pagesize: 0 };
    const departments = await this.bizParamApi.fetchDepDataByepid(asked);
    runInAction(() => {
      this.basicDictModel.dep_auth_list = departments.data?.rows ?? [];
    });
    const roles = await this.bizParamApi.fetchRoleDataByepid(asked);
    runInAction(() => {
      this.basicDictModel.role_auth_list = roles.data?.rows ?? [];
    });
    return {};
  }

  /** The account sets that the login may enter. */
  async loadAccountList(): Promise<AccountSet[]> {
    const { data } = await send(accountSetOps.accessible, { sessionId: this.user?.sessionid });
    runInAction(() => {
      this.epList = data?.rows ?? [];
    });
    return this.epList;
  }

  async loadUserShopMessage(shopMessage?: ShopRecord): Promise<void> {
    const shopDetailsMessage = shopMessage ?? (await this.loadShopDetailMessage(this.user?.invid ?? ''));
    runInAction(() => {
      this.user = { ...this.user, shopDetailsMessage };
    });
    kwlog(`${i18n.t('shopDetailsLoadedPrefix')}${JSON.stringify(withoutSessionIds(this.user ?? {}))}`);
  }

  loadShopDetailMessage(invid: Id): Promise<ShopRecord> {
    return this.shopApi.getShopMessage({ pk: String(invid) });
  }

  /** The shop whose stock another shop uses; that shop itself when it is bound to none. */
  async loadStockShopId(invid: Id): Promise<Id> {
    const { bindinvid } = await this.loadShopDetailMessage(invid);
    return isIdSet(bindinvid) ? bindinvid : invid;
  }

  async loadPriceTypeItems(result?: { dataList?: PriceType[]; rows?: PriceType[] }): Promise<PriceType[]> {
    try {
      const answer: typeof result =
        result ?? (await this.bizParamApi.fetchPriceTypeData({ curpageno: 1, pagesize: 999 }));
      const rows = answer.dataList ?? answer.rows ?? [];
      const { standard, extra } = splitPriceTypes(rows);
      runInAction(() => {
        this.priceTypeList = standard;
        this.priceTypeExtraList = extra;
      });
      this.priceTypes = 'known';
      kwlog(`dataList:${JSON.stringify(rows)}`);
      return rows;
    } catch (error) {
      kwlog(`loadPriceTypeItems error:${(error as Error).message}`);
      throw error;
    }
  }

  /** Loads the price types if they were never loaded. An empty result is not requested again. */
  requirePriceTypes() {
    if (this.priceTypes) return;
    this.priceTypes = 'asked';
    this.loadPriceTypeItems().catch(() => {
      this.priceTypes = undefined;
    });
  }

  /** The settlement accounts of the user's shop. Empty until they have arrived. */
  @computed get accountList(): SettlementAccount[] {
    return this.hasAccounts ? (this.accounts?.list ?? []) : [];
  }

  /** The accounts have arrived, and the user has not been moved to another shop since. */
  get hasAccounts(): boolean {
    const { accounts, user } = this;
    return Boolean(accounts) && (accounts?.shopId === undefined || sameId(accounts.shopId, user?.invid));
  }

  async loadAccounts(result?: { dataList?: SettlementAccount[] }): Promise<SettlementAccount[]> {
    const shopId = this.user?.invid;
    try {
      const answer: typeof result = result ?? (await fetchAccountList({ invid: String(shopId ?? '') }));
      // If the user has been moved meanwhile, those of the new shop may be there already.
      if (sameId(shopId, this.user?.invid)) {
        runInAction(() => {
          this.accounts = { shopId, list: answer.dataList ?? [] };
        });
      }
      kwlog(`loadAccounts response:${JSON.stringify(answer)}`);
      return this.accountList;
    } catch (error) {
      kwlog(`loadAccounts error:${error}`);
      throw error;
    }
  }

  /** Never rejects; a failure leaves the lists unchanged. */
  async loadCustomerProps(): Promise<void> {
    try {
      const [definitions, options] = await Promise.all([
        this.customerApi.getCustomerProps(),
        this.customerApi.getCustomerPropOptions(),
      ]);
      const sorted = sortCustomProps(definitions.dataList ?? [], options.dataList ?? []);
      runInAction(() => {
        this.customerPropsOptions = sorted.optionsOf;
        this.customerProps = sorted.ofCustomers;
        this.goodsCustomProps = sorted.ofGoods;
      });
    } catch (error) {
      kwlog(`loadCustomerProps error:${error}`);
    }
  }

  /** Never rejects. */
  async loadCustomPropDataTypeOptions(): Promise<void> {
    try {
      const { data } = await this.goodsPropsApi.fetchCustomPropDataTypes({ pageSize: 100 });
      if (!data?.rows) return;
      const options = data.rows.map(({ name, code }) => ({ name, value: code }));
      runInAction(() => {
        this.customPropDataTypeOptions = options;
      });
    } catch (error) {
      kwlog(`loadCustomPropDataTypeOptions error:${error}`);
    }
  }

  /** Loads the user's choice of goods fields. Empty parts keep their previous value. */
  async getSelfView(listSelfView?: SelfView[]): Promise<void> {
    const views =
      listSelfView ??
      (await this.userApi.fetchSelfView({ jsonparam: { menuCode: 'altimo_goods_prop' } })).listSelfView;
    const { shown, required, all } = readGoodsView(views ?? []);
    runInAction(() => {
      this.goodsPropsTds = shown || this.goodsPropsTds;
      this.goodsPropsRequires = required || this.goodsPropsRequires;
      this.allPropsTds = all || this.allPropsTds;
    });
  }

  /** Uses the value stored for the user, if there is one. */
  async loadMiniprogamShareConfig(): Promise<void> {
    const key = `${this.getUserIdentifier()}-loadMiniprogamShareConfig`;
    const stored = await loadStored(key, recordOf<MiniprogramShareConfig>());
    const config =
      stored ?? (await this.bizParamApi.fetchMiniprogramShareConfigData({ jsonParam: {} })).data ?? {};
    runInAction(() => {
      this.miniprogamShareConfig = config;
    });
    if (!stored && config.userName) localStorage.save({ key, data: config });
  }

  async loadCustomHomePageConfig(): Promise<CustomHomePageConfig> {
    const { data = {} } = await this.userApi.fetchHomePageConfig();
    runInAction(() => {
      this.customHomePageConfig = data;
    });
    return data;
  }

  async getCustomHomePageConfig(): Promise<CustomHomePageConfig> {
    return this.customHomePageConfig ?? this.loadCustomHomePageConfig();
  }

  /** Updates the session's copy after a menu has been saved. */
  @action setCustomHomeMenu(menuCode: string, tds: string) {
    // Without a copy the next read loads all menus from the server.
    if (this.customHomePageConfig)
      this.customHomePageConfig = { ...this.customHomePageConfig, [menuCode]: { tds } };
  }

  /** Marks a saved bill as shared. Call it once its picture was shared. Never rejects. */
  async shareFlagUpdate({ pk, type }: { pk?: Id; type?: number }): Promise<void> {
    if (!pk) return;
    try {
      await send(documentOps.sharePreview, { pk: String(pk), type: sharePreviewTypes[type ?? -1] });
    } catch (error) {
      kwlog(`shareFlagUpdate error:${error}`);
    }
  }

  private get searchMultipleKey() {
    return `${this.getUserIdentifier()}-searchMultipleValue`;
  }

  /** Whether the aggregate search starts in multi-select mode. */
  loadSearchMultipleValue(): Promise<boolean> {
    return loadStored(this.searchMultipleKey, isFlag).then(Boolean);
  }

  saveSearchMultipleValue(isMultiple: boolean): Promise<void> {
    return localStorage.save({ key: this.searchMultipleKey, data: isMultiple });
  }
}

// Registered by name for the services that are injected into this store.
container.register('UserStore', { useFactory: () => container.resolve(UserStore) });

// Remove the session id from subsequent requests when the session ends.
onGlobalDataClear(() => {
  netRequest.setCommonParams({ sessionid: undefined, sessionId: undefined });
  crashReport.setUser(null);
});
