import { singleton } from '@client/base/container/storeContainer';
import { LogTypeEnum, loganLogger } from '@client/base/log/loganLogger';
import { loadStored } from '@client/base/storage/loadStored';
import { localStorage } from '@client/base/storage/localStorage';
import { oneOf } from '@client/base/storage/shapes';
import { pageSize } from '@client/base/window/pageSize';
import { AppMode } from '@client/contract/values';
import { deviceInfo } from '@client/platform/device';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';

export { AppMode } from '@client/contract/values';

const LOGIN_MODE_KEY = 'appLoginMode';
/** On a lower phone, a page's fixed parts and the number keys leave space for fewer than three rows. */
const SMALL_PHONE_HEIGHT = 900;
/** Pads show their number keys beside the field. */
const SMALL_PAD_HEIGHT = 640;

/** Parses the service's format for application modes: one or several, joined by ",". */
const modesOf = (value: string | number | null | undefined): AppMode[] => {
  const parts = String(value ?? '').split(',');
  return Object.values(AppMode).filter((mode) => parts.includes(mode));
};

/** App-wide state: mode, layout and version. */
@singleton()
export class AppStore {
  /** The mode chosen on the login page. Persisted, because a restored session continues in it. */
  @observable loginMode = AppMode.VEK;
  @observable currentMode = AppMode.VEK;
  /** The modes that the user may switch between. */
  @observable.ref accessModes: readonly AppMode[] = [AppMode.VEK];
  /** "desktop" shows the pad's desktop frame. */
  @observable showMode = 'mobile';

  /** Resolves when the persisted login mode has loaded. Wait for it before restoring a session. */
  readonly loginModeLoaded: Promise<void>;

  private loginModeChosen = false;

  constructor() {
    makeObservable(this);
    this.loginModeLoaded = this.loadLoginMode();
  }

  @computed get isVEK(): boolean {
    return this.currentMode === AppMode.VEK;
  }

  @computed get isWms(): boolean {
    return this.currentMode === AppMode.WMS;
  }

  @computed get isVavUzo(): boolean {
    return this.currentMode === AppMode.WMS_PRO;
  }

  get appVersion(): string {
    return deviceInfo.appVersion;
  }

  get showAppVersion(): string {
    const { appVersion, buildNumber } = deviceInfo;
    return buildNumber ? `${appVersion} (${buildNumber})` : appVersion;
  }

  /** "small" if a page should scroll as a whole instead of keeping parts fixed. */
  get screenSize(): 'small' | 'normal' {
    const leastHeight = deviceInfo.isTablet ? SMALL_PAD_HEIGHT : SMALL_PHONE_HEIGHT;
    return pageSize().height < leastHeight ? 'small' : 'normal';
  }

  @action setLoginMode(mode: AppMode) {
    this.loginModeChosen = true;
    this.loginMode = mode;
    localStorage.save({ key: LOGIN_MODE_KEY, data: mode });
  }

  @action setCurrentAppMode(mode: AppMode) {
    this.currentMode = mode;
  }

  /** Sets the modes that the service grants. Switches mode if the current one is not among them. */
  @action setAccessAppMode(granted: string) {
    const modes = modesOf(granted);
    if (!modes.length) modes.push(AppMode.VEK);
    this.accessModes = modes;
    if (!modes.includes(this.currentMode)) this.currentMode = modes[0]!;
  }

  @action setShowMode(mode: string) {
    this.showMode = mode;
  }

  /** The modes in the saved value of a staff record. */
  appModeServiceToClient(value: string | number | null | undefined): AppMode[] {
    return modesOf(value);
  }

  appModeClientToService(modes: readonly AppMode[]): string {
    return modesOf(modes.join(',')).join(',');
  }

  /** Records the device's capabilities, to help diagnose reports of slowness. */
  checkDevicePerformance() {
    const { brand, model, systemName, systemVersion, totalMemory } = deviceInfo;
    const memory = Math.round(totalMemory / 2 ** 20);
    loganLogger.log(
      LogTypeEnum.PerfLog,
      `${brand} ${model}, ${systemName} ${systemVersion}, ${memory} MB, screen ${this.screenSize}`,
    );
  }

  private async loadLoginMode() {
    const stored = await loadStored(LOGIN_MODE_KEY, oneOf(Object.values(AppMode)));
    if (!stored || this.loginModeChosen) return;
    runInAction(() => {
      this.loginMode = stored;
      this.currentMode = stored;
    });
  }
}
