import { singleton } from '@client/base/container/storeContainer';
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
import { AppMode, type AuthType } from '@client/contract/values';
import { action, computed, makeObservable, observable } from 'mobx';
import { notWritten } from '@/core/notWritten';
import type { BiometryConfig, BiometryInfo } from './biometry';
import type { PersonalSettingGroup, PersonalSettingItem } from './personalSettings';
import type { StoredSession, User } from './User';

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

export interface CustomerProp {
  sid: Id;
  name: string;
  code?: string;
  parenttypeid?: Id;
  options: CustomPropOption[];
}

export interface GoodsCustomProp {
  id?: Id;
  sid: Id;
  name: string;
  code?: string;
  /** 1 number, 2 text, 3 single choice, 4 multiple choice. */
  parenttypeid?: Id;
  parentid?: Id;
  children: CustomPropOption[];
}

/** Home menus by menu code; a menu that was never saved is absent. */
export type CustomHomePageConfig = Record<string, { tds?: string; id?: Id } | undefined>;

/** Common parameters of every request of the session. */
export type CommonParams = Record<string, string | number | undefined>;

/** The logged-in session: who works where, with which settings, and the data that every screen reads. */
@singleton()
export class UserStore {
  @observable.ref user?: User;
  @observable launchState = AppLaunchState.AppLaunchStateInit;
  @observable bizUnitId?: Id;
  @observable _shopId?: Id;
  @observable authType?: AuthType;
  /** The base server line last switched to; the next login prefers it. */
  @observable changeLine = '';
  @observable.ref personal_setting?: PersonalSettingGroup[];
  @observable.ref biometryInfo: BiometryInfo = { configByUser: {} };
  @observable isInMultiWindow = false;
  @observable.ref customHomePageConfig: CustomHomePageConfig = {};
  @observable.ref printAddress: { ipaddr?: string; port?: string } = {};
  @observable.ref epList: unknown[] = [];
  @observable.ref deliverInv?: { id: Id; name: string };
  @observable lastShowRFIDTime = 0;
  /** How the current login came about: "login" when the user logged in by hand. */
  @observable loginType = '';
  @observable showCodeError = false;
  @observable isDeviceVerified = true;

  @observable.ref basicDictModel: BasicDict = {};
  @observable fyId?: Id;
  @observable bossPhone = '';
  @observable.ref priceTypeList: PriceType[] = [];
  @observable.ref priceTypeExtraList: PriceType[] = [];
  @observable.ref accountList: SettlementAccount[] = [];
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

  constructor() {
    makeObservable(this);
  }

  // Session and launch state

  @action setIsLogin(flag: boolean): void {
    this.launchState = flag ? AppLaunchState.AppLaunchStateLogIn : AppLaunchState.AppLaunchStateLogOut;
  }

  @action setIsIndustry(): void {
    this.launchState = AppLaunchState.AppLaunchStateIndustry;
  }

  async saveLastUserMessage(_user: StoredSession): Promise<void> {
    notWritten('saveLastUserMessage');
  }

  async loadLastUserMessage(): Promise<StoredSession | undefined> {
    return notWritten('loadLastUserMessage');
  }

  async clearLastUserMessage(): Promise<void> {
    notWritten('clearLastUserMessage');
  }

  async saveLastSessionId(_sessionId: string): Promise<void> {
    notWritten('saveLastSessionId');
  }

  /** A server answer gave the session a new id: every request, the documents and the stored session follow. */
  async changeSessionId(_sessionId: string): Promise<void> {
    notWritten('changeSessionId');
  }

  async saveLastLogInMessage(_message: { code: string; password?: string }): Promise<void> {
    notWritten('saveLastLogInMessage');
  }

  async loadLastLogInMessage(): Promise<{ code: string; password?: string } | undefined> {
    return notWritten('loadLastLogInMessage');
  }

  async loadUserInfo(): Promise<void> {
    notWritten('loadUserInfo');
  }

  async loadCustomHomePageConfig(): Promise<CustomHomePageConfig> {
    return notWritten('loadCustomHomePageConfig');
  }

  async getCustomHomePageConfig(): Promise<CustomHomePageConfig> {
    return notWritten('getCustomHomePageConfig');
  }

  /** Tells the user of one account set apart from every other; prefix of per-user storage keys. */
  getUserIdentifier(): string {
    return notWritten('getUserIdentifier');
  }

  requestCommonParam(): CommonParams {
    return notWritten('requestCommonParam');
  }

  /** Moves every client of the base server to the line `url`, given without a closing slash. */
  switchServerLine(_url: string): void {
    notWritten('switchServerLine');
  }

  // Personal settings

  async loadPersonalSettingMessage(): Promise<PersonalSettingGroup[]> {
    return notWritten('loadPersonalSettingMessage');
  }

  @action setPersonalSetting(groups: PersonalSettingGroup[]): void {
    this.personal_setting = groups;
  }

  async savePersonalSettingMessage(_groups: PersonalSettingGroup[]): Promise<void> {
    notWritten('savePersonalSettingMessage');
  }

  async setValueByCode(_code: string, _value: number): Promise<void> {
    notWritten('setValueByCode');
  }

  async getItemByCode(code: string): Promise<PersonalSettingItem | undefined> {
    return this.getItemByCodeSync(code);
  }

  getItemByCodeSync(code: string): PersonalSettingItem | undefined {
    return this.personal_setting?.flatMap((group) => group.data).find((item) => item.code === code);
  }

  async updateUserLanguage(): Promise<void> {
    notWritten('updateUserLanguage');
  }

  // Device and biometrics

  async getDeviceToken(): Promise<string> {
    return notWritten('getDeviceToken');
  }

  async setIsInMultiWindow(): Promise<void> {
    notWritten('setIsInMultiWindow');
  }

  async getIsAuthAvailable(): Promise<void> {
    notWritten('getIsAuthAvailable');
  }

  setBiometryInfo(_part: { account?: string; biometryType?: string }): void {
    notWritten('setBiometryInfo');
  }

  setBiometryInfoConfigByUser(_part: Partial<BiometryConfig>, _account?: string): void {
    notWritten('setBiometryInfoConfigByUser');
  }

  deleteUerBiometryInfo(): void {
    notWritten('deleteUerBiometryInfo');
  }

  @computed get biometryInfoConfigByUser(): BiometryConfig {
    return notWritten('biometryInfoConfigByUser');
  }

  async getDemoConfig(): Promise<Record<string, unknown> | undefined> {
    return notWritten('getDemoConfig');
  }

  @action setDeviceVerified(flag: boolean): void {
    this.isDeviceVerified = flag;
  }

  /** Kind of the attached RFID reader; "ttySMT" in it marks a tunnel machine. */
  getRFIDType(): string {
    return notWritten('getRFIDType');
  }

  async loadUserEmbGuidOA(): Promise<string | undefined> {
    return notWritten('loadUserEmbGuidOA');
  }

  async saveUserEmbGuidOA(_id: string): Promise<void> {
    notWritten('saveUserEmbGuidOA');
  }

  // Flags of the personal settings and the device

  @computed get saleVoiceSet(): { isOpen: boolean; childrenCode: string } {
    return notWritten('saleVoiceSet');
  }
  @computed get isSeprateIpad(): boolean {
    return notWritten('isSeprateIpad');
  }
  @computed get horizontalMode(): boolean {
    return notWritten('horizontalMode');
  }
  @computed get isLandscapeListSplit(): boolean {
    return notWritten('isLandscapeListSplit');
  }
  @computed get isLandscapeSplitDetail(): boolean {
    return notWritten('isLandscapeSplitDetail');
  }
  @computed get isPDA(): boolean {
    return notWritten('isPDA');
  }
  @computed get RFIDBill(): boolean {
    return notWritten('RFIDBill');
  }
  @computed get isRFIDManual(): boolean {
    return notWritten('isRFIDManual');
  }
  @computed get checkGoodsConfirm(): boolean {
    return notWritten('checkGoodsConfirm');
  }
  @computed get isCanEditBill(): boolean {
    return notWritten('isCanEditBill');
  }
  @computed get canShowUnit(): boolean {
    return notWritten('canShowUnit');
  }
  @computed get scanNum(): number {
    return notWritten('scanNum');
  }
  @computed get showScanRetrnNumTip(): boolean {
    return notWritten('showScanRetrnNumTip');
  }
  @computed get isWmsAutoFillOwe(): boolean {
    return notWritten('isWmsAutoFillOwe');
  }
  /** Ask before lines of the same goods are merged. */
  @computed get isGoodsMergeNotice(): boolean {
    return notWritten('isGoodsMergeNotice');
  }
  /** Search inputs of a bill open the keyboard by themselves. */
  @computed get isAutoShowKbdOnBilling(): boolean {
    return notWritten('isAutoShowKbdOnBilling');
  }
  @computed get useImageCache(): boolean {
    return notWritten('useImageCache');
  }
  /** Read-ahead offset of long goods lists. */
  @computed get init(): number {
    return notWritten('init');
  }
  /** Draw distance of long goods lists. */
  @computed get distance(): number {
    return notWritten('distance');
  }

  // Who the user is and what he may see

  @computed get isProProductMode(): boolean {
    return notWritten('isProProductMode');
  }
  @computed get isGM(): boolean {
    return notWritten('isGM');
  }
  @computed get isCheckAccount(): boolean {
    return notWritten('isCheckAccount');
  }
  @computed get isMultiShop(): boolean {
    return notWritten('isMultiShop');
  }
  @computed get showShopData(): ShopEntry[] {
    return notWritten('showShopData');
  }
  @computed get invByStock(): ShopEntry[] {
    return notWritten('invByStock');
  }
  @computed get availablePriceTypeItems(): PriceType[] {
    return notWritten('availablePriceTypeItems');
  }
  @computed get availablePriceTypeExtraItems(): PriceType[] {
    return notWritten('availablePriceTypeExtraItems');
  }
  /** The shop to whose stock the user's shop is bound; "" when it is not. */
  @computed get bindInvId(): string {
    return String(this.user?.shopDetailsMessage?.bindinvid ?? '');
  }
  @computed get bindInvName(): string {
    return this.user?.shopDetailsMessage?.show_bindinvid || this.user?.invname || '';
  }
  @computed get hasOpenSepStore(): boolean {
    return notWritten('hasOpenSepStore');
  }
  @computed get isAuthored(): boolean {
    return notWritten('isAuthored');
  }
  @computed get epid(): Id | undefined {
    return this.bizUnitId;
  }
  @computed get unitId(): Id | undefined {
    return this.bizUnitId;
  }
  @computed get shopId(): Id | undefined {
    return this._shopId;
  }
  @computed get appMode(): AppMode {
    return notWritten('appMode');
  }
  /** The user may see the sum bars of lists. */
  canShowSumBar(): boolean {
    return notWritten('canShowSumBar');
  }

  // Loading of the user's data. A loader takes a result that was fetched already, or fetches it.

  async loadBasicParamData(_cached = false): Promise<BasicParams> {
    return notWritten('loadBasicParamData');
  }

  async loadAuthDepRoleData(_epid: Id): Promise<Record<string, never>> {
    return notWritten('loadAuthDepRoleData');
  }

  async loadUserShopMessage(_shopMessage?: ShopRecord): Promise<void> {
    notWritten('loadUserShopMessage');
  }

  async loadShopDetailMessage(_invid: Id): Promise<ShopRecord> {
    return notWritten('loadShopDetailMessage');
  }

  async loadPriceTypeItems(_result?: { dataList?: PriceType[]; rows?: PriceType[] }): Promise<PriceType[]> {
    return notWritten('loadPriceTypeItems');
  }

  async loadAccounts(_result?: { dataList?: SettlementAccount[] }): Promise<SettlementAccount[]> {
    return notWritten('loadAccounts');
  }

  async loadCustomerProps(): Promise<void> {
    notWritten('loadCustomerProps');
  }

  async loadCustomPropDataTypeOptions(): Promise<void> {
    notWritten('loadCustomPropDataTypeOptions');
  }

  async getSelfView(_listSelfView?: SelfView[]): Promise<void> {
    notWritten('getSelfView');
  }

  async loadMiniprogamShareConfig(): Promise<void> {
    notWritten('loadMiniprogamShareConfig');
  }

  async getUserInfoBySessionId(_sessionid?: string): Promise<unknown> {
    return notWritten('getUserInfoBySessionId');
  }

  /** Has the service draw the share preview of a saved bill; never fails. */
  async shareFlagUpdate(_bill: { pk?: Id; type?: number }): Promise<void> {
    notWritten('shareFlagUpdate');
  }

  /** The gather search starts in multiple choice. */
  async loadSearchMultipleValue(): Promise<boolean> {
    return notWritten('loadSearchMultipleValue');
  }
}
