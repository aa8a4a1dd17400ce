/*
 * Keeps the single printer configuration being edited and moves it between the saved list, the
 * form and the print services. A draft starts in addConfig or upDateConfig, is changed by swapping
 * in a new object, and ends in savePrintConfig, which checks it, stores it and reloads the list.
 * The draft is observable by reference only, so a field changed inside the object would not
 * re-render anything. The Bluetooth service is loaded when a step needs it, and the printer
 * matched there joins the draft when a Bluetooth configuration is checked and saved.
 */
import { getNetworkConfig } from '@client/base/config/networkConfig';
import { injectable } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { i18n } from '@client/base/i18n/i18n';
import { isIdSet } from '@client/base/util/isIdSet';
import {
  ConfigScene,
  ConnectType,
  type PrinterConfig,
  type PrinterParams,
} from '@client/contract/printerConfig';
import type { PrintLanguage, PrintTemplate } from '@client/contract/printing';
import { readConfigCode } from '@client/print-module/sdk/printerCode';
import { scanSound } from '@client/vek-component/scan/scanSound';
import { action, makeObservable, observable, runInAction } from 'mobx';
import { PositionApi } from '@/core/api/PositionApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { BlePrintHost } from '@/core/print/BlePrintHost';
import { BTPrintSvc, type PrintAddress } from '@/core/print/BTPrintSvc';
import { PrintApi } from '@/core/print/PrintApi';
import { PrinterConfigs } from '@/core/print/PrinterConfigs';
import { PrintSvc } from '@/core/print/PrintSvc';
import { UserStore } from '@/core/session/UserStore';
import {
  configToSave,
  faultOf,
  isProgram,
  type MatchedPrinter,
  newConfig,
  printConnectType,
} from './editedConfig';
import { printServerPage } from './printServerPage';

/**
 * Numbering starts at 1, not 0: a count of 2 gives the default entry, then USB1 and USB2 with the
 * values "1" and "2".
 */
const usbPorts = (count: number) => [
  { label: i18n.t('default'), value: '' },
  ...Array.from({ length: count }, (_, index) => ({ label: `USB${index + 1}`, value: String(index + 1) })),
];

const NO_LANGUAGE: PrintLanguage = { code: '', name: '', desc: '' };

/**
 * A function rather than a constant, so the descriptions are translated when the list is built and
 * not when the module loads.
 */
const builtInLanguages = (): PrintLanguage[] =>
  Object.entries({
    cn: i18n.t('simplifiedChinese'),
    tw: i18n.t('traditionalChinese'),
    en: i18n.t('english'),
    ru: i18n.t('russian'),
    ko: i18n.t('korean'),
    th: i18n.t('thai'),
    ja: i18n.t('japanese'),
    es: i18n.t('spanish'),
    my: i18n.t('burmese'),
  }).map(([code, desc]) => ({ code, name: code.toUpperCase(), desc }));

/**
 * Any type other than Bluetooth and cloud falls through to the print program name,
 * bluetoothProgram included.
 */
export function connectionNameOf(type: ConnectType): string {
  if (type === ConnectType.bluetooth) return i18n.t('bluetoothPrint');
  return type === ConnectType.cloud ? i18n.t('cloudPrint') : i18n.t('printProgram');
}

/** Shared by the list of printers and the page that edits one of them. */
@injectable()
export class BleSettingStore {
  static moduleName = 'BleSetting';
  /**
   * This field and the three below are what a subclass overrides to offer less. The screens read
   * them from the store and need not know which store they were given.
   */
  readonly modeRoute: 'SelectPrintModeScreen' | 'VAVUzo_SelectPrintModeScreen' = 'SelectPrintModeScreen';
  readonly connections: readonly ConnectType[] = Object.values(printConnectType);
  readonly offersLanguages: boolean = true;
  readonly addsByCode: boolean = true;

  /** The configuration being edited. A new one has no id. */
  @observable.ref printConfig = newConfig(ConnectType.bluetooth);
  /** The list entry that was opened. */
  currentItem?: PrinterConfig;
  /**
   * The default entry stays first when loadPrintLanguages swaps the built-in rows for those of the
   * server.
   */
  @observable.ref printLanugeList = [NO_LANGUAGE, ...builtInLanguages()];
  /**
   * Three ports are a placeholder until loadClouldBoxType learns the real count. The form shows no
   * port row before that.
   */
  @observable.ref USBPortList = usbPorts(3);

  constructor(
    readonly userStore: UserStore,
    private readonly printApi: PrintApi,
    readonly printSvc: PrintSvc,
    private readonly bizParamsStore: BizParamsStore,
    private readonly btPrintSvc: BTPrintSvc,
    private readonly api: PositionApi,
    private readonly configs: PrinterConfigs,
    private readonly bleHost: BlePrintHost,
  ) {
    // Puts the decorators into effect. Without this call the fields are plain and observers miss
    // their changes.
    makeObservable(this);
  }

  /** Undefined until the first load. */
  get configList(): readonly PrinterConfig[] | undefined {
    return this.configs.list;
  }

  /**
   * A plain getter is enough: an observer that reads it still tracks printConfig.
   */
  get connectType(): ConnectType {
    return this.printConfig.connectTypeId;
  }

  get navRightItems() {
    return this.connections.map((type) => ({ title: connectionNameOf(type), type }));
  }

  /** Saving a barcode printer must first switch off the other way of printing barcodes. */
  get mustCloseSlm(): boolean {
    const isOn = this.bizParamsStore.isOn('sc_useSlm');
    return isOn && this.printConfig.scene === ConfigScene.barcode;
  }

  getPrintConfig(): Promise<void> {
    return this.printSvc.getPrintConfig();
  }

  /**
   * Clearing currentItem is what marks the draft as new: the edit screen then offers no deletion,
   * and loadClouldBoxType refuses to ask for ports.
   */
  @action addConfig(connectType: ConnectType): void {
    this.currentItem = undefined;
    this.printConfig = newConfig(connectType);
  }

  /** Opens a listed configuration. Its own Bluetooth printer becomes the matched one. */
  async upDateConfig(item: PrinterConfig): Promise<void> {
    // Runs before anything is replaced, so when the printer can't be restored the method rejects
    // and the earlier draft stays.
    if (item.connectTypeId === ConnectType.bluetooth)
      await (await this.bleHost.load()).restoreConfiguredPrinter(item);
    // Not observable, so it must be set before replace: the render that the new draft triggers
    // reads it.
    this.currentItem = item;
    // The copy leaves the list entry untouched by later edits. A missing or zero count opens as 1.
    this.replace({ ...item, printCount: item.printCount || 1 });
  }

  @action replace(config: PrinterConfig): void {
    this.printConfig = config;
  }

  /**
   * Starts from the draft as it is at the moment of the call, so several calls in a row add up.
   */
  change(fields: Partial<PrinterConfig>): void {
    this.replace({ ...this.printConfig, ...fields });
  }

  /**
   * Merges inside params, which change alone would replace whole: passing only a port keeps the
   * ipaddr. A key given as undefined still overwrites the old value.
   */
  changeParams(params: PrinterParams): void {
    this.change({ params: { ...this.printConfig.params, ...params } });
  }

  /** The number becomes the title too, and all other parameters are dropped. */
  setDeviceNumber(typed: string): void {
    const code = typed.trim();
    this.change({ code, params: { rem: code } });
  }

  /**
   * The session address follows at once and does not wait for the configuration to be saved.
   */
  setProgramAddress(address: Pick<PrinterParams, 'ipaddr' | 'port'>): void {
    this.changeParams(address);
    this.setSessionAddress(address);
  }

  /** Takes the scanned code of a print program. */
  async updatePrinterInfo(text: string, alertOnError = true): Promise<void> {
    if (!text) return;
    const code = readConfigCode(text);
    // A string result means that the code could not be read. A readable one must still carry both
    // the client id and the server address.
    if (typeof code === 'string' || !code.clientId || !code.serverIp) {
      // Without alertOnError only a notJson result is passed over in silence. A readable code that
      // lacks its client id or server address still sounds and alerts.
      if (!alertOnError && code === 'notJson') return;
      scanSound.playSound(scanSound.ADD_MAT_FAILURE_FILE);
      alertHelper.alert(i18n.t('notPrintProgramCode'));
      return;
    }
    const { clientId, serverIp, serverPort, printType } = code;
    // Looked up before any field is set, so a failed lookup rejects with the draft unchanged.
    // Without a printType nothing is loaded, and the name is cleared below.
    const model =
      printType && (await (await this.bleHost.load()).getCurrentPrinterType(Number.parseInt(printType, 10)));
    this.setProgramAddress({ ipaddr: serverIp, port: serverPort });
    // Also removes the model id left by an earlier code, which sendPrintInfoToBtServer would
    // otherwise take for a known model.
    this.change({ printerTypeId: printType || undefined });
    this.changeParams({ printConfig: text, proxyId: clientId, name: model ? model.name : '' });
  }

  /** Validates and saves the edited configuration. Rejects with a message for the user. */
  async savePrintConfig(closesSlm = false): Promise<void> {
    // Edits replace the draft object, so holding this reference means that what is checked is also
    // what is saved, even if the user types during the awaits below.
    const edited = this.printConfig;
    const printer = edited.connectTypeId === ConnectType.bluetooth ? await this.matchedPrinter() : undefined;
    const fault = faultOf(edited, printer);
    if (fault) throw new Error(fault);
    // Comes after the check, so an invalid draft leaves the switch alone, and before the save, so
    // a failure here keeps the configuration from being stored.
    if (closesSlm) await this.changeParamValue();

    const config = configToSave(edited, printer);
    await this.configs.save(config);
    if (config.connectTypeId !== ConnectType.cloud) {
      // Skipped when the host holds no service, since this step does not load one.
      await this.bleHost.service?.setBleDeviveIdByScene(config.scene, config.params?.name);
    }
    // Must finish before sendPrintInfoToBtServer, which takes its configuration from the reloaded
    // list and not from the draft.
    await this.getPrintConfig();
    if (!isProgram(config)) return;
    this.setSessionAddress({ ipaddr: config.params?.ipaddr, port: config.params?.port });
    // Not awaited, so a slow or absent print program does not hold up the save.
    void this.sendPrintInfoToBtServer();
  }

  /** Reports its own outcome, and resolves with whether the configuration is gone. */
  async deletePrintConfig(id: number): Promise<boolean> {
    const options = { success: i18n.t('recordSaved'), failure: 'toast' } as const;
    return (await runWithLoading(() => this.configs.remove(id), options)).ok;
  }

  /** Switches "sc_useSlm" off, on the server and here. */
  async changeParamValue(): Promise<void> {
    // The server comes first: if it refuses, the local value stays on and mustCloseSlm still holds
    // for a barcode printer.
    await this.api.saveParamValue({ code: 'sc_useSlm', val: '0' });
    this.bizParamsStore.syncSystemParamMap('sc_useSlm', { name: 'sc_useSlm', val: '0' });
  }

  /** Loads the ports of a saved cloud box. Rejects when there is no choice of ports. */
  async loadClouldBoxType(): Promise<true> {
    // The guard looks at the entry that was opened, but the request uses the draft's code, so a
    // number retyped on a saved printer is looked up as typed.
    const { code = '' } = this.printConfig;
    if (this.connectType !== ConnectType.cloud || !this.currentItem?.code)
      throw new Error('Not a saved cloud printer');
    const count = Number((await this.printApi.fetchClouldBoxType({ code })).data?.info?.usb_port_num);
    // Negated on purpose: a missing usb_port_num becomes NaN, which fails every comparison and so
    // is rejected along with 0 and 1. A count of 2 passes.
    if (!(count > 1)) throw new Error('No choice of ports');
    // Code after an await is no longer inside an action, so the assignment needs its own.
    runInAction(() => {
      this.USBPortList = usbPorts(count);
    });
    return true;
  }

  /** Rejects and keeps the built-in list when the server has none. */
  async loadPrintLanguages(): Promise<void> {
    const rows = (await this.printApi.fetchPrintLanguages()).data?.rows;
    // An empty array passes this check and leaves the default entry as the only choice.
    if (!rows) throw new Error('No print languages');
    runInAction(() => {
      this.printLanugeList = [NO_LANGUAGE, ...rows];
    });
  }

  async loadTemplates(scene: number): Promise<PrintTemplate[]> {
    return (await this.printApi.fetchPrintTemplates({ scene })).data?.rows ?? [];
  }

  /** Tells a print program without a printer model how to reach the server. A failure is only logged. */
  async sendPrintInfoToBtServer(): Promise<void> {
    // Of several print programs, only the last in the list is told.
    const config = this.configList
      ?.filter(({ connectTypeId }) => connectTypeId === ConnectType.program)
      .at(-1);
    if (!config) return;
    kwlog(`BTPrintConfig-----${JSON.stringify(config)}`);
    // A missing id becomes NaN, which is not above 0, so the program is contacted. An id of "12"
    // ends the method here.
    if (Number(config.printerTypeId) > 0) return;
    const { user } = this.userStore;
    // The parameters are turned into a string inside the JSON, so they end up encoded twice. The
    // common parameters are spread last and win over fields of the same name.
    const info = {
      url: `${user?.baseURL}/api.do`,
      zrcode: user?.mac,
      jsonParam: { ...config, params: JSON.stringify(config.params) },
      ...this.userStore.requestCommonParam(),
    };
    await this.btPrintSvc
      .sendXML2BTPrint(`${JSON.stringify(info)}=btServerInfo`, config.params)
      .catch(() => {});
  }

  /** Has the print program print a test page: through the server if it has a client id, otherwise directly. */
  async printerTest(): Promise<void> {
    const { id, scene, params } = this.printConfig;
    // The server request is not awaited and its failure is only logged, while a direct test is
    // awaited and shows its failure in an alert.
    if (isIdSet(params?.proxyId)) {
      const test = { proxyId: Number(params.proxyId), scene, printerConfigId: id };
      this.printApi.printTestData(test).catch((error) => kwlog(`printTestData ${error}`));
    } else await this.btPrintSvc.onPrintTest(scene, params).catch(alertHelper.alert);
  }

  /** Empty until the configuration is saved. */
  getPrintTemplateLinkUrl(): string {
    const { user } = this.userStore;
    const { id, scene, printerTypeId } = this.printConfig;
    if (!id || !user) return '';
    return printServerPage('', {
      sessionId: user.sessionid,
      scenes: scene,
      sn: user.sn,
      zrCode: user.mac,
      printerConfigId: id,
      // The page expects the model id under this name.
      printerConnType: printerTypeId,
      appName: getNetworkConfig().productCode,
    });
  }

  /**
   * Merges into the address already held, so setting only the port keeps the host.
   */
  @action private setSessionAddress(address: PrintAddress): void {
    this.userStore.printAddress = { ...this.userStore.printAddress, ...address };
  }

  private async matchedPrinter(): Promise<MatchedPrinter> {
    const service = await this.bleHost.load();
    const deviceId = service.currMatchBleDeviceID;
    // Without a matched device no MAC is requested, and mac takes the same empty value as
    // deviceId.
    return {
      deviceId,
      mac: deviceId && (await service.getDeviceMac(deviceId)),
      typeId: service.getUserSelectedPrinterTypeId(),
    };
  }
}
