import { alertHelper } from '@client/base/dialogs/alertHelper';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { i18n } from '@client/base/i18n/i18n';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { ConfigScene, ConnectType, type PrinterConfig } from '@client/contract/printerConfig';
import type { PrintLanguage } from '@client/contract/printing';
import { clipboard } from '@client/platform/clipboard';
import { toError } from '@client/platform/crash-report/toError';
import type { EventSubscription } from '@client/platform/Emitter';
import { scanSound } from '@client/vek-component/scan/scanSound';
import { action, makeObservable, observable } from 'mobx';
import type { PrintBleSettingHandle } from '../scan-screen/PrintBleSettingView';
import type { ScanProps } from '../scan-screen/scanProps';
import {
  type ConfigCode,
  DEFAULT_PROGRAM_PORT,
  type LabelCode,
  MASKED_PASSWORD,
  maskPrinterCode,
  readPrinterCode,
} from '../sdk/printerCode';
import type { PrintUse } from '../service/modelRules';
import type { PrintBleSvc } from '../service/PrintBleSvc';
import { localPrintTest } from './localPrintTest';
import type { PrintConfigStore } from './PrintConfigStore';
import { configOf, draftOf, type PrinterDraft } from './printerDraft';

const SCAN_PAUSE_MS = 2000;
const RESTORE_DELAY_MS = 300;
const LOOPBACK = '127.0.0.1';
const OTHER_PORT = '22222';

const { bluetooth, program, cloud, bluetoothProgram } = ConnectType;

export interface AddPrinterProps extends Pick<ScanProps, 'isFromBT' | 'isPrintUpgrade' | 'needClose'> {
  configStore: PrintConfigStore;
  /** The configuration to edit. Without an id it holds the first values of a new one. */
  deviceInfo?: PrinterConfig;
  /** A print program's configuration code. It starts the two-step set-up. */
  printInfo?: object;
  /** The printer was saved, or its set-up has ended. */
  onDone?(): void;
}

export interface AddPrinterState extends PrinterDraft {
  /** The label that was read last. */
  bleInfo?: Omit<LabelCode, 'kind'>;
  printLanugeList: readonly PrintLanguage[];
  configData: { enableCloud?: boolean };
  enableBTServer: boolean;
  enablePrintApp: boolean;
  /** The USB ports of the cloud box. */
  portCount: number;
  /** The add panel is open until the printer is identified, which sets `selectScene`. */
  addShow: boolean;
  selectScene: boolean;
  manualAdd: boolean;
  /** The tip that ends the set-up is shown. */
  modalShow: boolean;
}

type Binding = Pick<PrinterDraft, 'printConfig' | 'clientId' | 'code' | 'printerTypeId' | 'printerTypeName'> &
  Partial<Pick<PrinterDraft, 'ipaddr' | 'port'>>;

const UNBOUND: Binding = { printConfig: '', clientId: '', code: '', printerTypeId: '', printerTypeName: '' };

/** A match must not replace a printer that the user has identified in another way. */
export const shouldAdoptBleMatch = (state: AddPrinterState, { auto }: { auto: boolean }): boolean =>
  !state.manualAdd && (state.connectTypeId === bluetooth || (auto && state.addShow && !state.selectScene));

/** The state of `PrintBleAddDeviceView`: reading codes, the edited fields, the set-up and the print test. */
export class AddPrinterStore {
  @observable.ref state: AddPrinterState;
  /** The embedded Bluetooth view, while it is shown. */
  readonly bleSettingViewRef: { current: PrintBleSettingHandle | null } = { current: null };
  private scanEnable = true;
  private isMounted = false;
  /** What was read or typed for each connect type, to show it again when the user returns to that type. */
  private readonly bindings = new Map<ConnectType, Binding>();
  private readonly portLoads = new LatestRequest();
  private subscriptions: EventSubscription[] = [];
  private scanTimer?: ReturnType<typeof setTimeout>;
  private restoreTimer?: ReturnType<typeof setTimeout>;

  constructor(
    readonly service: PrintBleSvc,
    public props: AddPrinterProps,
  ) {
    const { deviceInfo, configStore } = props;
    const scene = deviceInfo?.scene || Number(configStore.getSupportScene()?.[0]);
    this.state = {
      ...draftOf({ ...deviceInfo, scene }),
      printLanugeList: [],
      configData: {},
      enableBTServer: false,
      enablePrintApp: false,
      portCount: 0,
      addShow: deviceInfo?.id === undefined,
      selectScene: false,
      manualAdd: false,
      modalShow: false,
    };
    makeObservable(this);
  }

  get panel(): 'add' | 'byHand' | 'form' {
    const { addShow, selectScene, manualAdd } = this.state;
    if (!addShow || selectScene) return 'form';
    return manualAdd ? 'byHand' : 'add';
  }

  get connectTypes(): ConnectType[] {
    const { enableBTServer, enablePrintApp, configData } = this.state;
    const offered = [
      enableBTServer && program,
      enablePrintApp && bluetoothProgram,
      configData.enableCloud && cloud,
    ];
    return [bluetooth, ...offered.flatMap((type) => type || [])];
  }

  get printUseType(): readonly PrintUse[] {
    if (this.state.connectTypeId === program) {
      return [{ type: String(ConfigScene.ticket), name: i18n.t('_print.use.receipt') }];
    }
    const { configStore } = this.props;
    const all = configStore.getAllScenes();
    const supported = configStore.getSupportScene();
    return supported?.length
      ? supported.flatMap((id) => all.find(({ type }) => type === String(id)) ?? [])
      : all;
  }

  /** Empty unless the cloud box has several ports. */
  get usbPorts(): { key: string; name: string }[] {
    const { portCount: length, connectTypeId } = this.state;
    if (connectTypeId !== cloud || !(length > 1)) return [];
    const ports = Array.from({ length }, (_, index) => ({ key: `${index + 1}`, name: `USB${index + 1}` }));
    return [{ key: '', name: i18n.t('_print.add.default') }, ...ports];
  }

  mount(): void {
    const { service, props } = this;
    this.isMounted = true;
    this.scanEnable = true;
    void this.getCloundBoxType();
    this.subscriptions = [
      DeviceEventEmitter.addListener('ble_templateSelected', ({ templateid }) => {
        if (templateid) this.change({ templateid });
      }),
      DeviceEventEmitter.addListener('ble_scan_result', (text) => void this.updatePrinterInfo(text)),
      DeviceEventEmitter.addListener('matchSuccess', (match) => this.handleMatch(match)),
    ];
    if (props.printInfo) {
      void this.openPrintConfig(JSON.stringify(props.printInfo));
      const report = { event: 'print_client_update_log', eventName: 'closeBTPrint', data: props.printInfo };
      void service.postPrintEvent(report);
    }
    const log = (error: unknown) => service.logHandle(`AddPrinterStore ${error}`);
    this.loadOffers().catch(log);
    props.configStore.getPrintLanguages().then((printLanugeList) => this.change({ printLanugeList }), log);
    this.restorePrinter().catch(log);
  }

  unmount(): void {
    this.isMounted = false;
    for (const subscription of this.subscriptions) subscription.remove();
    clearTimeout(this.scanTimer);
    clearTimeout(this.restoreTimer);
    // A print may be scanning for its own printer.
    if (!this.service.isBusy) void this.service.stopScan();
  }

  @action change(changes: Partial<AddPrinterState>): void {
    this.state = { ...this.state, ...changes };
  }

  /** Reads a scanned text, unless another was read in the last two seconds. Resolves with whether it was taken. */
  async updatePrinterInfo(text: string): Promise<boolean> {
    if (!text || !this.scanEnable) return false;
    this.scanEnable = false;
    this.service.logHandle(`扫码数据 = ${JSON.stringify(maskPrinterCode(text))}`);
    try {
      return await this.readCode(text);
    } finally {
      if (this.isMounted) {
        this.scanTimer = setTimeout(() => {
          this.scanEnable = true;
        }, SCAN_PAUSE_MS);
      }
    }
  }

  /** The two-step set-up from a print program's code. It stops at the first step that is cancelled or fails. */
  async openPrintConfig(text: string): Promise<void> {
    this.change({ connectTypeId: bluetoothProgram, addShow: false });
    const start = { title: i18n.t('_print.setUp.startTitle'), confirmTitle: i18n.t('_print.setUp.next') };
    if (!(await askToConfirm(i18n.t('_print.setUp.startMessage'), start))) return;
    if (!(await this.updatePrinterInfo(text))) return;
    const test = { title: i18n.t('_print.setUp.testTitle'), confirmTitle: i18n.t('_print.setUp.test') };
    if (!(await askToConfirm(i18n.t('_print.setUp.testMessage'), test))) return;
    if ((await this.onPrintTest()) && (await this.save())) this.change({ modalShow: true });
  }

  completeSetUp(): void {
    this.change({ modalShow: false });
    DeviceEventEmitter.emit('ble_complete_config', { type: 'zr_BLEPrintServer' });
    this.service.options.KWRNDeviceModule?.upgradePrinter?.({ status: '0' });
    this.props.onDone?.();
  }

  /** Resolves with whether the test was sent. The user has been told if not. */
  async onPrintTest(): Promise<boolean> {
    const { ipaddr, port, clientId, id, scene } = this.state;
    if (!ipaddr || !port) {
      alertHelper.alert(i18n.t('_print.add.noAddress'));
      return false;
    }
    const request = { proxyId: clientId, scene, ...(id !== undefined && { printerConfigId: id }) };
    const { ok } = await runWithLoading(() => this.service.onPrinterTest(request));
    if (this.service.needLocalPrintTest()) {
      const address = { host: ipaddr, port: Number.parseInt(port, 10) };
      void localPrintTest(address, (text) => void this.updatePrinterInfo(text));
    }
    return ok;
  }

  /** Any choice closes the add panel, so that the printer that is already matched can be saved too. */
  onSegDeviceTypeChange(connectTypeId: ConnectType): void {
    this.change({ manualAdd: false, addShow: false });
    if (connectTypeId === this.state.connectTypeId) return;
    this.rememberBinding();
    this.change({
      ...UNBOUND,
      connectTypeId,
      ipaddr: LOOPBACK,
      port: connectTypeId === bluetoothProgram ? DEFAULT_PROGRAM_PORT : OTHER_PORT,
    });
    if (connectTypeId === program) this.onSegPrinerUseTypeChange(String(ConfigScene.ticket));
    clearTimeout(this.restoreTimer);
    this.restoreTimer = setTimeout(
      () => this.bind(connectTypeId, this.bindings.get(connectTypeId)),
      RESTORE_DELAY_MS,
    );
  }

  /** Templates belong to a scene, so another scene starts with its default. */
  onSegPrinerUseTypeChange(scene: string): void {
    if (scene !== this.state.scene) this.change({ scene, templateid: undefined });
  }

  /** Opens or leaves the panel for a typed number. */
  setManualAdd(manualAdd: boolean): void {
    this.change({ manualAdd, connectTypeId: manualAdd ? cloud : bluetooth });
  }

  /** The scanned code and the USB port belonged to another device. */
  setDeviceNumber(code: string): void {
    this.portLoads.start();
    this.change({ code, printConfig: '', clientId: '', devicePort: '', portCount: 0 });
  }

  async confirmDeviceNumber(): Promise<void> {
    const number = this.state.code.trim();
    if (!number) return alertHelper.alert(i18n.t('_print.add.noNumber'));
    const options = { title: i18n.t('_print.add.reminder'), confirmTitle: i18n.t('_print.confirm') };
    if (!(await askToConfirm(i18n.t('_print.add.numberQuestion', { number }), options))) return;
    this.change({ selectScene: true });
    await this.getCloundBoxType();
  }

  /** Loads the number of USB ports of a cloud box. Never rejects. */
  async getCloundBoxType(): Promise<void> {
    const { code, connectTypeId } = this.state;
    const isLatest = this.portLoads.start();
    if (!code || connectTypeId !== cloud) return;
    try {
      const { data } = await this.service.getCloundBoxType({ code: code.trim() });
      if (isLatest()) this.change({ portCount: Number(data?.info?.usb_port_num) });
    } catch (error) {
      this.service.logHandle(`getCloundBoxType Error${JSON.stringify(toError(error).message)}`);
    }
  }

  /** Saves through the host, which reports the outcome. A later save updates the same configuration. */
  async save(): Promise<boolean> {
    const { configStore, deviceInfo } = this.props;
    const sections = this.bleSettingViewRef.current?.sectionData;
    const saved = await configStore.saveConfig(configOf(this.state, deviceInfo), sections);
    if (saved) this.change({ id: saved.id });
    return saved !== undefined;
  }

  private async readCode(text: string): Promise<boolean> {
    const code = readPrinterCode(text);
    if (code.kind !== 'config')
      this.service.logHandle(`二维码数据----- ${JSON.stringify(maskPrinterCode(text))}`);
    if (code.kind === 'config') await this.takeConfigCode(code, text);
    else if (code.kind === 'label') this.takeLabel(code);
    else if (code.kind === 'link' && code.deviceId) this.identify(cloud, { ...UNBOUND, code: code.deviceId });
    else {
      const faults = {
        link: i18n.t('_print.add.badLink'),
        text: i18n.t('_print.add.noPrinterInfo', { text }),
        invalid: i18n.t('_print.add.invalidCode'),
      };
      scanSound.playSound(scanSound.ADD_MAT_FAILURE_FILE);
      alertHelper.alert(faults[code.kind]);
      return false;
    }
    return true;
  }

  private async takeConfigCode(code: ConfigCode, printConfig: string): Promise<void> {
    const { clientId, serverIp: ipaddr, serverPort: port, printType } = code;
    const binding = { ...UNBOUND, printConfig, clientId, ipaddr, port };
    if (code.isCloud) return this.identify(cloud, { ...binding, code: clientId });
    const model = printType
      ? await this.service.getCurrentPrinterType(Number.parseInt(printType, 10))
      : undefined;
    this.identify(bluetoothProgram, {
      ...binding,
      printerTypeId: printType,
      printerTypeName: model?.name ?? '',
    });
  }

  private takeLabel({ kind: _, ...bleInfo }: LabelCode): void {
    const { service } = this;
    // The system's pairing dialog asks for it.
    clipboard.copy(bleInfo.password).catch((error) => service.logHandle(`clipboard ${error}`));
    service.logHandle(`解析后数据----- ${JSON.stringify({ ...bleInfo, password: MASKED_PASSWORD })}`);
    this.change({ bleInfo });
    void this.bleSettingViewRef.current?.matchesToDeviceName(bleInfo);
  }

  private identify(connectTypeId: ConnectType, binding: Binding): void {
    this.rememberBinding();
    if (binding.code !== this.state.code) this.change({ devicePort: '' });
    this.change({ selectScene: this.state.addShow });
    this.bind(connectTypeId, binding);
  }

  private bind(connectTypeId: ConnectType, binding?: Binding): void {
    clearTimeout(this.restoreTimer);
    this.restoreTimer = undefined;
    this.change({ ...binding, connectTypeId, portCount: 0 });
    void this.getCloundBoxType();
  }

  private rememberBinding(): void {
    // The fields are still empty after a change of type.
    if (this.restoreTimer) return;
    const { connectTypeId, printConfig, clientId, code, printerTypeId, printerTypeName, ipaddr, port } =
      this.state;
    const address = ipaddr ? { ipaddr, port } : undefined;
    this.bindings.set(connectTypeId, {
      printConfig,
      clientId,
      code,
      printerTypeId,
      printerTypeName,
      ...address,
    });
  }

  private handleMatch(match: { auto: boolean }): void {
    const { state, service } = this;
    service.logHandle('匹配111成功------');
    if (shouldAdoptBleMatch(state, match)) this.change({ selectScene: true, connectTypeId: bluetooth });
    else {
      service.logHandle(
        `matchSuccess(全局) 已忽略：connectTypeId=${state.connectTypeId} manualAdd=${state.manualAdd}`,
      );
    }
  }

  private async loadOffers(): Promise<void> {
    const { configStore } = this.props;
    const [configData, btServer, printApp] = await Promise.all([
      configStore.getConfigData(),
      configStore.getEnableBTServer(),
      configStore.getEnablePrintApp(),
    ]);
    this.change({ configData, enableBTServer: btServer === '1', enablePrintApp: printApp === '1' });
  }

  /** An edited Bluetooth configuration shows its own printer, not the one that was used last. */
  private async restorePrinter(): Promise<void> {
    const { deviceInfo } = this.props;
    if (deviceInfo?.id === undefined || deviceInfo.connectTypeId !== bluetooth) return;
    await this.service.restoreConfiguredPrinter(deviceInfo);
    await this.bleSettingViewRef.current?.loadSectionData();
  }
}
