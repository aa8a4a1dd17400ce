import { i18n } from '@client/base/i18n/i18n';
import { sameId } from '@client/base/util/sameId';
import type { PrinterConfig } from '@client/contract/printerConfig';
import { PrintError } from '../sdk/PrintError';
import { withTimeout } from '../sdk/timers';
import type { PrinterDevice } from '../sdk/types';
import { bluetoothConfigs, sameText } from './configs';
import { connectErrors } from './connectErrors';
import type { PrintBleState } from './PrintBleState';
import type { PrinterConnection } from './PrinterConnection';
import type { PrinterFinder } from './PrinterFinder';
import type { SceneMemory } from './SceneMemory';
import type { ResolvedPrinter, SceneId } from './types';

const SCAN_TIMEOUT_MS = 15_000;

type Resolution = Promise<ResolvedPrinter | undefined>;

const namesPrinter = ({ code, params }: PrinterConfig): boolean => Boolean(code || params?.mac);

/** Finds the printer of a print: in the scene cache, among the bonded devices, or by a scan. */
export class PrinterResolver {
  private lastResolution: Promise<unknown> = Promise.resolve();

  constructor(
    private readonly state: PrintBleState,
    private readonly memory: SceneMemory,
    private readonly finder: PrinterFinder,
    private readonly connection: PrinterConnection,
  ) {}

  /**
   * Resolves a relay's MAC address or name, else a configuration id, else a scene, and leaves that printer matched
   * and its type current. With none of them it gives the matched printer.
   */
  getPrintDeviceId(scene?: SceneId, macOrName?: string, configId?: string | number): Resolution {
    // One at a time: each of them changes the matched printer, and there is only one scan.
    const resolution = this.lastResolution.then(() => this.resolve(scene, macOrName, configId));
    this.lastResolution = resolution.catch(() => {});
    return resolution;
  }

  async getBleDeviveIdByPrinterId(scene: SceneId, configId: string | number): Resolution {
    const config = this.configs.find(({ id }) => sameId(id, configId));
    this.state.logHandle(`printerId =${configId} printerItem =${JSON.stringify(config)}`);
    if (!config || !namesPrinter(config)) return undefined;
    // Without a code the cache could only give the scene's last printer, which may be another one.
    const cached = config.code ? await this.memory.getBleDeviveIdByScene(scene, config.code) : undefined;
    return cached?.deviceId ? cached : this.locate(config, scene, true);
  }

  async getPrinterByScan(scene: SceneId): Resolution {
    const config = this.configOfScene(scene);
    this.state.logHandle(`printerItem------${JSON.stringify(config)}`);
    if (!config || !namesPrinter(config)) throw new PrintError(i18n.t('_print.connect.saveAgain'));
    return this.locate(config, scene, false);
  }

  /** Matches a found printer and caches it, with the current type, for the scene. */
  async conncetByScanDevice(
    device: PrinterDevice,
    scene: SceneId,
    cachesUnderName = false,
  ): Promise<ResolvedPrinter> {
    await this.finder.stopScan();
    await this.connection.detectBleDevice(device);
    const result = this.matched();
    await this.memory.setBleDeviveIdByScene(scene, cachesUnderName ? device.name : '', device.address);
    this.state.logHandle(`设置当前curType------${JSON.stringify(result)}`);
    return result;
  }

  /** Fills in the missing MAC address or name of configurations whose printer is connected, and has them saved. */
  synUUIDByPrinterList(): void {
    const connected = this.state.currentConnectBle();
    this.state.logHandle(`currentConnectBle------${JSON.stringify(connected)}`);
    for (const config of this.configs) {
      const { code, params } = config;
      if (code && params?.mac) continue;
      const printer = connected.find(({ name, address }) =>
        code ? name === code : sameText(address, params?.mac),
      );
      // Without a MAC address the configuration would stay incomplete, and be saved again after every task.
      if (!printer?.mac) continue;
      config.params = { ...params, mac: printer.mac };
      config.code ||= printer.name;
      const save = async () => this.state.options.savePrinterMac?.({ jsonParam: { ...config } });
      save().catch((error) => this.state.logHandle(`savePrinterMac ${error}`));
    }
  }

  private get configs(): PrinterConfig[] {
    return bluetoothConfigs(this.state.printerList);
  }

  private configOfScene(scene: SceneId): PrinterConfig | undefined {
    return this.configs.find((config) => String(config.scene) === String(scene));
  }

  private matched(): ResolvedPrinter {
    return { deviceId: this.state.currMatchBleDeviceID, typeId: this.state.currDefaultPrinterType?.id };
  }

  private async resolve(scene?: SceneId, macOrName?: string, configId?: string | number): Resolution {
    if (macOrName) return this.resolveAddress(scene ?? '', macOrName);
    if (!scene) return this.matched();
    if (configId) return this.getBleDeviveIdByPrinterId(scene, configId);
    const cached = await this.memory.getBleDeviveIdByScene(scene);
    if (cached?.deviceId) return cached;
    return this.configOfScene(scene) && this.getPrinterByScan(scene);
  }

  private async resolveAddress(scene: SceneId, macOrName: string): Resolution {
    const isNamed = (...texts: (string | undefined)[]) => texts.some((text) => sameText(text, macOrName));
    const config = this.configs.find(({ code, params }) => isNamed(code, params?.mac));
    await this.state.startSdk();
    const device = this.finder.knownDevices().find(({ id, name, mac }) => isNamed(id, name, mac));
    if (!device)
      return config?.id === undefined ? undefined : this.getBleDeviveIdByPrinterId(scene, config.id);

    const type =
      (await this.memory.getBlePrintTypeByUUID(device.id)) ?? (config && (await this.memory.typeOf(config)));
    this.state.setCurrMatchBleDeviceID(device.id);
    this.state.selectDefaultPrinterType(type);
    return this.matched();
  }

  private async locate(config: PrinterConfig, scene: SceneId, cachesUnderName: boolean): Resolution {
    const { state } = this;
    await state.startSdk();
    const { bondedDevices } = state.tavroPrintSvc.communicateSvc;
    state.logHandle(`bondedDevices------${JSON.stringify(bondedDevices)}`);
    // A connected printer does not advertise.
    const device =
      (await this.findAmong([...state.currentConnectBle(), ...bondedDevices], config)) ??
      (await this.scanFor(config));
    state.logHandle(`getBle 匹配到的到的设备:${JSON.stringify(device)}`);
    state.selectDefaultPrinterType(await this.memory.typeOf(config));
    return this.conncetByScanDevice(device, scene, cachesUnderName);
  }

  private async findAmong(devices: PrinterDevice[], { code, params }: PrinterConfig) {
    for (const device of devices) {
      const mac = await this.state.getDeviceMacWithDeviceId(device.address);
      if (sameText(device.name, code) || sameText(mac, params?.mac)) return device;
    }
    return undefined;
  }

  private scanFor(config: PrinterConfig): Promise<PrinterDevice> {
    const found = new Promise<PrinterDevice>((resolve, reject) => {
      this.finder.startScan((error) => {
        if (error) reject(error);
        else
          this.findAmong([...this.finder.devices.values()], config).then(
            (device) => device && resolve(device),
            reject,
          );
      });
    });
    return withTimeout(found, SCAN_TIMEOUT_MS, () => {
      void this.finder.stopScan();
      return connectErrors.timedOut();
    });
  }
}
