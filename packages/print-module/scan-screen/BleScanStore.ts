/*
 * Drives the printer scan screen. Mounting asks for permissions, scans after a short delay and,
 * where the system's rules allow it, rescans on a timer. Each successful report reloads the
 * sections from the service and then gives the automatic match a chance to look through them.
 * Matches by hand, by label and by the automatic set-up share one method, which lets one run at a
 * time. What the view observes is changed through a single action, and late callbacks look at the
 * mounted flag before they scan.
 */
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { i18n } from '@client/base/i18n/i18n';
import { ConfigScene } from '@client/contract/printerConfig';
import { bluetooth } from '@client/platform/bluetooth';
import { toError } from '@client/platform/crash-report/toError';
import type { EventSubscription } from '@client/platform/Emitter';
import { actionSheet } from '@client/ui/action-sheet/actionSheet';
import { RefreshState } from '@client/vek-component/refresh-list/RefreshState';
import { action, computed, makeObservable, observable } from 'mobx';
import { osRules } from '../sdk/osRules';
import { codeOf, PrintCode, radioFailure } from '../sdk/PrintError';
import type { PrintBleSvc } from '../service/PrintBleSvc';
import { type BleSection, type ListedPrinter, type PrinterSection, SectionShowType } from '../service/types';
import { AutoMatch } from './AutoMatch';
import { FirmwareStore } from './FirmwareStore';
import { tell, tellOnce } from './notices';
import { requestScanPermissions } from './scanPermissions';
import type { ScanProps } from './scanProps';

const FIRST_SCAN_DELAY_MS = 1000;
const RESCAN_MS = 5000;
/** This host shows a failed match as a toast and does not scan again. */
const TOAST_ONLY_APP = 'Morlund_Android';

const { PrinterPair, PrinterSearchMine, PrinterSearchResult, PrinterType } = SectionShowType;

type Timer = ReturnType<typeof setTimeout>;
type ShownState = Pick<
  BleScanStore,
  'allSections' | 'expand' | 'refreshState' | 'bleOne2MoreModel' | 'matching'
>;

/** The state of `PrintBleSettingView`: permissions, the rescan timer, the sections and matching. */
export class BleScanStore {
  /** The service's sections, with the rows of a collapsed one. */
  @observable.ref allSections: readonly BleSection[] = [];
  /** Whether the other printers are shown. */
  @observable expand = false;
  @observable refreshState = RefreshState.Idle;
  @observable bleOne2MoreModel: boolean;
  /** The address of the printer that is being matched. */
  @observable matching?: string = undefined;
  readonly firmware: FirmwareStore;
  /**
   * Created before the constructor's body runs, so AutoMatch may keep this reference but must not
   * read `firmware` in its own constructor.
   */
  readonly autoMatch = new AutoMatch(this);
  private isMounted = false;
  private isFirstLoad = true;
  private isAskingPermissions = false;
  /**
   * Counts the first rescans, which run even while the user has the list open. It is not reset, so
   * the allowance holds for the life of the store.
   */
  private extraRescans = 0;
  private hasToldScanError = false;
  private scanTimer?: Timer;
  private firstScanTimer?: Timer;
  private subscription?: EventSubscription;

  constructor(
    readonly service: PrintBleSvc,
    public props: ScanProps,
  ) {
    this.firmware = new FirmwareStore(service);
    this.bleOne2MoreModel = service.bleOne2MoreModel;
    makeObservable(this);
  }

  /** The sections as shown. */
  @computed get sectionData(): BleSection[] {
    // Collapsing empties a copy of the section. `allSections` keeps the hidden rows, so
    // `printersIn` and the automatic match still find them.
    return this.allSections
      .filter(({ type }) => !(this.props.isAdd && type === PrinterType))
      .map((section) =>
        section.type === PrinterSearchResult && !this.expand ? { ...section, data: [] } : section,
      );
  }

  mount(): void {
    const { service, props } = this;
    // Without Bluetooth `isMounted` stays false, and so `onHeaderRefresh` starts no scan either.
    if (!bluetooth.isAvailable) return;
    this.isMounted = true;
    this.subscription = DeviceEventEmitter.addListener('FirmwareUpgrade', () => void this.upgradeForHost());
    service.isPrintUpgrade = props.isPrintUpgrade ?? false;
    void this.checkBlePermissions();
    void this.loadSectionData();
    // The sections are shown at once with what the service has, and read again when the MACs have
    // been loaded.
    void service.loadMySelefBlePrintMacs().then(() => this.loadSectionData());
    if (props.matchBleAddress && props.isFromBT) this.autoMatch.autoUpgradePrinter();
  }

  unmount(): void {
    // Falls first, so that a permission answer or a report still on its way starts no new scan.
    this.isMounted = false;
    this.subscription?.remove();
    this.autoMatch.stop();
    this.stopScanning();
    void this.handleDisConnnect();
  }

  stopScanning(): void {
    clearTimeout(this.scanTimer);
    clearTimeout(this.firstScanTimer);
    // A print may be scanning for its own printer.
    if (!this.service.isBusy) void this.service.stopScan();
  }

  /** Asks for the permissions, then scans. */
  async checkBlePermissions(): Promise<void> {
    if (this.isAskingPermissions) return;
    this.isAskingPermissions = true;
    this.hasToldScanError = false;
    // Runs while the question is still open: the timer then only re-arms itself. If the permission
    // is refused, `noteScanError` clears it.
    this.startScanTimer();
    try {
      await this.checkPermission();
      clearTimeout(this.firstScanTimer);
      if (this.isMounted)
        this.firstScanTimer = setTimeout(() => void this.onHeaderRefresh(), FIRST_SCAN_DELAY_MS);
    } catch (error) {
      const { message } = this.noteScanError(error);
      const { KWRNDeviceModule } = this.service.options;
      const openSettings = () => KWRNDeviceModule?.iPadSystemSetting?.({ type: 'blueTooth' });
      if (this.isMounted) tell(message, osRules().asksBeforePrintFrom ? openSettings : undefined);
    } finally {
      this.isAskingPermissions = false;
    }
  }

  async onHeaderRefresh(): Promise<void> {
    if (this.service.isBusy) return;
    if (osRules().showsRefreshIndicator) this.set({ refreshState: RefreshState.HeaderRefreshing });
    await this.handleDisConnnect();
    // Checked after the await, because the screen may have closed during the disconnect.
    if (this.isMounted) this.service.startScan((error) => void this.handleReport(error));
  }

  /** The printers of these sections, shown or not. */
  printersIn(...types: PrinterSection['type'][]): ListedPrinter[] {
    return types.flatMap((type) =>
      this.allSections.flatMap((section) => (section.type === type ? section.data : [])),
    );
  }

  /** Resolves with whether the match succeeded. The user has been told either way. */
  async matchesToDevice(device: ListedPrinter, auto = false): Promise<boolean> {
    // `matching` is set before the first await, so a second tap during a match ends here.
    if (this.matching) return false;
    // AutoMatch shows its own loading toast, so the toasts here are for matches begun by hand.
    // Read before the awaits, since a stop in the meantime would set `beginTime` back to 0.
    const isByHand = !this.autoMatch.beginTime;
    const { currMatchBleDeviceID: earlier } = this.service;
    if (isByHand) toast.loading();
    this.set({ matching: device.address });
    clearTimeout(this.firstScanTimer);
    try {
      // A running discovery makes a classic connect slow and unreliable.
      await this.service.stopScan();
      await this.service.detectBleDevice(device);
      // The model was chosen for the earlier printer.
      if (isByHand && earlier && earlier !== device.address) this.service.selectDefaultPrinterType();
      // Inside the try, so a failed reload counts as a failed match too. The row keeps its
      // matching mark until the new sections are in place.
      await this.loadSectionData();
    } catch (error) {
      this.reportFailedMatch(device, error);
      return false;
    } finally {
      this.set({ matching: undefined });
    }
    if (isByHand) toast.success(i18n.t('_print.scan.matched'));
    DeviceEventEmitter.emit('matchSuccess', { auto });
    this.props.matchSuccess?.({ auto });
    return true;
  }

  /** Matches the found printer with exactly the name on a scanned label. */
  async matchesToDeviceName({ name }: { name?: string }): Promise<boolean> {
    const printers = this.printersIn(PrinterSearchMine, PrinterSearchResult);
    this.service.logHandle(`搜索到的打印机---- ${printers.map((printer) => printer.name)}`);
    // The name must be equal to the letter, case included. If several printers share it, the first
    // one in the list is taken.
    const device = printers.find((printer) => printer.name === name);
    // The `true` reaches only the event and the callback. The toasts still go by `beginTime`, so a
    // scanned label normally shows them.
    if (device) return this.matchesToDevice(device, true);
    this.service.logHandle('没有搜索到的打印机');
    tell(i18n.t('_print.connect.notFound'));
    return false;
  }

  /** Asks, then forgets the matched printer and its type. */
  disMatchBleDevice({ name }: ListedPrinter): void {
    const { service, props } = this;
    alertHelper.alertConfirm(i18n.t('_print.scan.unmatch', { name }), async () => {
      await service.disConnect();
      // The screen's own scene comes first, then the service's, and the ticket scene if neither is
      // set.
      await service.deleteBleCacheID(props.sceneId ?? service.sceneId ?? ConfigScene.ticket);
      await this.loadSectionData();
    });
  }

  async handleSelectPrinterType(): Promise<void> {
    const types = await this.service.getAllPrinterTypes();
    const sheet = {
      title: i18n.t('_print.section.printerType'),
      options: types.map(({ name }) => name),
      cancelText: i18n.t('cancel'),
    };
    actionSheet.showActionSheetWithOptions(sheet, (index) => {
      const type = types[index];
      // An index that has no type changes nothing.
      if (!type) return;
      // The type is stored together with the paired printer's name, which is undefined while none
      // is paired.
      this.service.selectDefaultPrinterType({ ...type, printername: this.printersIn(PrinterPair)[0]?.name });
      void this.loadSectionData();
    });
  }

  /** The model changes even if the printer can't be connected now. */
  async handleSwitchValueChange(isOneToMany: boolean): Promise<void> {
    // Set before the await, so the switch moves at once. The next `loadSectionData` replaces it
    // with the service's value.
    this.set({ bleOne2MoreModel: isOneToMany });
    await this.service.setBleOne2MoreModel(isOneToMany).catch((error) => tell(toError(error).message));
  }

  expandClick(): void {
    this.set({ expand: !this.expand });
  }

  async loadSectionData(): Promise<void> {
    const allSections = await this.service.bleSectionData(this.props.needShowOneToMore);
    // The array is replaced as a whole: `allSections` is observed by reference, so a change inside
    // it would not redraw the view.
    this.set({ allSections, bleOne2MoreModel: this.service.bleOne2MoreModel });
  }

  @action private set(changes: Partial<ShownState>): void {
    Object.assign(this, changes);
  }

  private async checkPermission(): Promise<void> {
    await this.service.checkPermission();
    await requestScanPermissions();
  }

  /** A connected printer is invisible to a scan, and to other phones. */
  private async handleDisConnnect(): Promise<void> {
    // Leaves the connection alone outside the one-to-many model, and while the service is busy
    // with it.
    if (this.service.bleOne2MoreModel && !this.service.isBusy) await this.service.disConnect();
  }

  private startScanTimer(): void {
    clearTimeout(this.scanTimer);
    if (!osRules().rescans) return;
    this.scanTimer = setTimeout(() => {
      // Waits another round without using up one of the extra rescans.
      if (this.service.isBusy || this.isAskingPermissions) return this.startScanTimer();
      // With an allowance of 2, the first two rounds rescan in any case. From the third on, an
      // open list that has found printers ends the timer, and it stays off until
      // `checkBlePermissions` starts it again.
      const isExtra = this.extraRescans < osRules().extraRescans;
      if (isExtra) this.extraRescans += 1;
      else if (this.expand && this.printersIn(PrinterSearchResult).length) return;
      // Re-armed before the scan, so that an error reported by this scan can still clear the new
      // timer.
      this.startScanTimer();
      void this.onHeaderRefresh();
    }, RESCAN_MS);
  }

  private async handleReport(error?: Error): Promise<void> {
    if (!this.isMounted) return;
    if (error) {
      // The rescan would otherwise bring the same alert back every five seconds.
      const isRepeated = this.hasToldScanError;
      const { message } = this.noteScanError(error);
      if (!isRepeated) tellOnce(message);
      return;
    }
    // A good report makes the next error news again: two errors in a row give one alert, but
    // error, success, error gives two.
    this.hasToldScanError = false;
    this.set({ refreshState: RefreshState.Idle });
    const isFirstReport = this.isFirstLoad;
    // Cleared before the await, or a second report arriving during the reload would also count as
    // the first.
    this.isFirstLoad = false;
    await this.loadSectionData();
    if (isFirstReport) {
      const mine = this.printersIn(PrinterSearchMine);
      this.service.logHandle(`蓝牙扫描minedata-------${mine.map(({ name }) => name)}`);
      // The first report opens the list if it holds printers of the user's own, and never closes
      // one that is already open. Later reports leave the choice to the user.
      this.set({ expand: this.expand || mine.length > 0 });
    }
    // Must follow the reload, because AutoMatch searches the sections that were just stored.
    await this.autoMatch.handelAutoMatchBleAddress();
  }

  private noteScanError(thrown: unknown): Error {
    const error = radioFailure(thrown) ?? toError(thrown);
    this.service.logHandle(`蓝牙扫描error-------${error.message}`);
    this.hasToldScanError = true;
    // A report with an error returns before the indicator is reset there, so it is ended here.
    this.set({ refreshState: RefreshState.Idle });
    // Each rescan would show the system's prompt again. "Refresh" resumes.
    const code = codeOf(error);
    if (code === PrintCode.adapterOff || code === PrintCode.noPermission) clearTimeout(this.scanTimer);
    return error;
  }

  private reportFailedMatch({ address }: ListedPrinter, error: unknown): void {
    const { service } = this;
    const message = toError(error).message || i18n.t('_print.scan.connectFailed');
    service.logHandle(`error----------${message}`);
    if (service.getApplicationCode() === TOAST_ONLY_APP) {
      toast.show(message);
      return;
    }
    toast.dismiss(() => tell(message));
    // These reports bypass `handleReport`: they only reload the sections, so an error here brings
    // no second alert and no automatic match is tried.
    if (this.isMounted) service.startScan((failure) => failure || void this.loadSectionData(), address);
  }

  private async upgradeForHost(): Promise<void> {
    await this.firmware.firmwareUpgrade();
    if (!this.props.isFromBT) return;
    // A printed test page brings no message; other results show theirs.
    const printTest = () =>
      void this.service.printerTest(({ code, message }) => code !== PrintCode.printed && tell(message));
    alertHelper.alertConfirm(i18n.t('_print.setUp.testMessage'), printTest, undefined, {
      title: i18n.t('_print.setUp.testTitle'),
      confirmTitle: i18n.t('_print.setUp.test'),
    });
  }
}
