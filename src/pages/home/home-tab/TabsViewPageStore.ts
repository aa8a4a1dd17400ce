/*
 * Loads and holds what the home tab needs: the verification reminder, the advert, the new version,
 * the visible entries, the printers and the server lines. Requests go through the injected APIs,
 * and results that the screen follows are written to observables inside MobX actions. The user's
 * state is not copied but read from the shared user store. The owner must call dispose at the end,
 * because the reminder follows that store, which outlives this one.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { type Advert, type ClientRelease, type VerificationReminder } from '@client/contract/home';
import { permissionMap } from '@client/contract/permissions';
import { ConfigScene, ConnectType } from '@client/contract/printerConfig';
import { deviceInfo } from '@client/platform/device';
import { action, computed, makeObservable, observable, reaction, runInAction } from 'mobx';
import { BizParamApi } from '@/core/api/BizParamApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { PrintApi } from '@/core/print/PrintApi';
import { setServerLines } from '@/core/server-lines/chooseServerLine';
import { UserStore } from '@/core/session/UserStore';
import { BuryingPointSvc } from '@/core/usage/BuryingPointSvc';
import { HomeApi } from '../HomeApi';
import { parseClassicMenu } from '../home-custom/classicMenu';

const ANDROID_CLIENT = 70;
const PRINT_CHANNEL = 6;

/** State of the home tab and its pages, for as long as it is mounted. */
@injectable()
export class TabsViewPageStore {
  /** The tenant's real name is still to be verified. */
  @observable shouldAuthRemind = false;
  /** The user was reminded already. */
  @observable hasKnowAuthRemind = false;
  /**
   * Only the replacement of the whole model is observed; a change inside it would not reach the
   * screen.
   */
  @observable.ref autheModel: VerificationReminder = {};
  /** The home shows its search button. */
  @observable moreFunctionFlag = true;
  @observable unreadMsgCount = 0;
  /** When the back key was last pressed on the home tab, in milliseconds. */
  lastBackPressed?: number;

  /**
   * Starts as an empty function, so that AuthFeeRemind and dispose can call it without asking
   * whether a reaction exists.
   */
  private stopFollowing = () => {};
  /**
   * Tells a request that is still under way that the store was disposed in the meantime.
   */
  private isGone = false;

  constructor(
    readonly perssionSvc: PermissionSvc,
    readonly userStore: UserStore,
    readonly bizParamsStore: BizParamsStore,
    private readonly bizParamApi: BizParamApi,
    private readonly homeApi: HomeApi,
    private readonly printApi: PrintApi,
    readonly burySvc: BuryingPointSvc,
  ) {
    // MobX needs this call to make the decorated members observable.
    makeObservable(this);
  }

  /** The entries that the user's permissions allow. */
  @computed get routes(): { key: string; item: { title: string } }[] {
    // The order of the list is the order of the entries. The application entry needs the cloud
    // bill permission and is withheld from check accounts even if they have it.
    const { home, statistics, task } = permissionMap;
    const has = ({ id }: { id: string }) => this.perssionSvc.hasPermission(id);
    const tabs: { key: string; text: TextKey; isShown: boolean }[] = [
      { key: 'home', text: 'home', isShown: has(home) },
      { key: 'statics', text: 'statistics', isShown: has(statistics) },
      { key: 'task', text: 'task', isShown: has(task) },
      {
        key: 'application',
        text: 'application',
        isShown: this.hasCloudBillTab && !this.userStore.isCheckAccount,
      },
    ];
    // A shown entry adds one element and a hidden one adds an empty array, which flatMap removes.
    // The titles are translated here.
    return tabs.flatMap(({ key, text, isShown }) => (isShown ? { key, item: { title: i18n.t(text) } } : []));
  }

  @computed get hasCloudBillTab(): boolean {
    return this.perssionSvc.hasPermission(permissionMap.cloudBill.id);
  }

  @action setUnreadMsgCount(count?: number) {
    // A missing count becomes 0.
    this.unreadMsgCount = count || 0;
  }

  async getMoreFunctionFlag(): Promise<void> {
    // The flag keeps its present value when the menu says nothing about it. It is written in an
    // action because the code after an await is no longer part of one.
    const { showsMore } = parseClassicMenu(await this.userStore.getCustomHomePageConfig());
    runInAction(() => {
      this.moreFunctionFlag = showsMore ?? this.moreFunctionFlag;
    });
  }

  /** Loads the verification reminder and whether it is due. */
  async AuthFeeRemind(): Promise<void> {
    // The device token is part of the request for the reminder, so it has to be there first.
    const token = await this.userStore.getDeviceToken();
    const model = await this.homeApi.fetchAuthFeeQRCode({ devType: ANDROID_CLIENT, token });
    runInAction(() => {
      this.autheModel = model;
    });
    // The store may have been disposed while the requests ran. A reaction created after that would
    // have nobody to stop it.
    if (this.isGone) return;
    // A repeated call replaces the earlier reaction, so that only one writes the flag.
    this.stopFollowing();
    // Sets the flag at once and again whenever isAuthored changes, so a verification completed
    // later withdraws the reminder.
    this.stopFollowing = reaction(
      () => this.userStore.isAuthored,
      action((isAuthored) => {
        kwlog(`crmRealNameLevel ----${isAuthored}`);
        this.shouldAuthRemind = !isAuthored;
      }),
      { fireImmediately: true },
    );
  }

  /** Rejects with the reminder's text while the verification is still missing. */
  async checkAuthFeeRemind(): Promise<void> {
    // Asks the service again and does not rely on the user store, whose level may be older than
    // the verification.
    const { crmRealNameLevel } = await this.bizParamApi.fetchUserBasicParam({});
    kwlog(`crmRealNameLevel xxxx----${crmRealNameLevel}`);
    // The text form lets the number 0 and the string '0' both count as unverified. A missing level
    // passes.
    if (String(crmRealNameLevel) === '0') throw new Error(this.autheModel.content ?? '');
    runInAction(() => {
      this.shouldAuthRemind = false;
    });
  }

  /** Empty if there is none. Never rejects. */
  async loadAdvertConfig(): Promise<Advert> {
    try {
      const { code, data } = await this.homeApi.fetchAdvertConfig();
      // The advert needs both a code of 0, as a number or a text, and an address. Code 5 with a
      // valid address gives an empty advert.
      return Number(code) === 0 && data?.marketUrl ? data : {};
    } catch (error) {
      kwlog(`kwlog:loadAdvertConfig:error:${(error as Error).message}`);
      return {};
    }
  }

  async loadAppUpgradeInfo(): Promise<ClientRelease> {
    // Unlike the advert, a failed request rejects here, so the caller has to handle it.
    const { data = {} } = await this.homeApi.fetchClientRelease({ productVersion: deviceInfo.appVersion });
    return data;
  }

  /** The printers that are bound to the tenant. */
  async checkPrinterState() {
    // A check account gets an empty list without any request.
    if (this.userStore.isCheckAccount) return [];
    const { data } = await this.printApi.getPrinterBySN({ sn: this.userStore.user?.sn?.toString() });
    return data?.rows ?? [];
  }

  /** Saves the standard ticket and label configurations of a Bluetooth printer, and returns its password. */
  async genPrinterConfig(printerMac: string): Promise<string | undefined> {
    // This mac belongs to the client and is saved as clientDeviceNo, whereas printerMac identifies
    // the printer.
    const { sn, mac } = this.userStore.user ?? {};
    const { data: { printerType, btPassword } = {} } = await this.printApi.checkPrinterNew({
      printerMac,
      sn,
    });
    // The two configurations differ only in their scene and their name; the printer type, the
    // connection and the address are the same.
    const save = (scene: ConfigScene, rem: string) =>
      this.printApi.savePrintConfig({
        multiplePrint: Number(this.bizParamsStore.printerNumIsUnlimited ?? 0),
        jsonParam: {
          printerType,
          printerTypeId: printerType,
          clientDeviceNo: mac,
          printChannelId: PRINT_CHANNEL,
          connectTypeId: ConnectType.bluetooth,
          printCount: 1,
          scene,
          params: { rem, mac: printerMac, printerMac },
        },
      });
    // Both saves run at once. If one fails, the method rejects and gives no password, although the
    // other may already be stored.
    await Promise.all([
      save(ConfigScene.ticket, i18n.t('printReceipt')),
      save(ConfigScene.barcode, i18n.t('printBarcodes')),
    ]);
    return btPassword;
  }

  /** Switches to the tenant's own server lines. Never rejects. */
  async changeNewLine(): Promise<void> {
    try {
      const result = await this.homeApi.fetchVEKServerUrls({
        bizTenantSn: String(this.userStore.user?.sn ?? ''),
      });
      kwlog(`切换线路消息：${JSON.stringify(result)}`);
      const lines = result.data?.rows ?? [];
      // Without a line of the tenant's own, or after the user has logged out, nothing is changed.
      if (!lines[0] || !this.userStore.user) return;
      kwlog(`设置线路数组: ${JSON.stringify(lines)}`);
      // The whole list is set before the session moves to its first line.
      setServerLines(lines);
      this.userStore.switchServerLine(lines[0]);
    } catch {
      // The current lines stay in use.
    }
  }

  dispose(): void {
    // The flag covers a reaction that is yet to be created, and the next call ends the one that
    // already runs.
    this.isGone = true;
    this.stopFollowing();
  }
}
