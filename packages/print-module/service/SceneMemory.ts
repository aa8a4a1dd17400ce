import type { PrinterConfig } from '@client/contract/printerConfig';
import type { PrinterTypeRecord } from '../sdk/types';
import { bluetoothConfigs, sameText } from './configs';
import { type PrintBleState, StoredKey } from './PrintBleState';
import type { PrinterTypes } from './PrinterTypes';
import { SceneCache } from './SceneCache';
import type { ResolvedPrinter, SceneId } from './types';

/** Remembers the printer and the printer type of each scene. Reading an entry makes it current. */
export class SceneMemory {
  readonly printers = new SceneCache<string>(StoredKey.printersByScene);
  private readonly types = new SceneCache<PrinterTypeRecord>(StoredKey.typesByScene);

  constructor(
    private readonly state: PrintBleState,
    private readonly printerTypes: PrinterTypes,
  ) {}

  /** Caches a printer, the matched one by default, and the current type. `code` is the printer's Bluetooth name. */
  async setBleDeviveIdByScene(scene: SceneId, code?: string, deviceId?: string): Promise<void> {
    this.state.logHandle(`code =${code}sceneId = ${scene}`);
    await Promise.all([
      this.printers.set(scene, code, deviceId || this.state.currMatchBleDeviceID || undefined),
      this.setBlePrintTypeByScene(scene, code),
    ]);
    this.state.logHandle(`cacheScene =${JSON.stringify(await this.printers.all())}`);
  }

  setBlePrintTypeByScene(scene: SceneId, code?: string): Promise<void> {
    return this.types.set(scene, code, this.state.currDefaultPrinterType);
  }

  /** A scene without an entry leaves no printer matched, unless nothing was ever cached. */
  async getBleDeviveIdByScene(scene: SceneId, code?: string): Promise<ResolvedPrinter | undefined> {
    const { state } = this;
    state.logHandle(`获取缓存sceneId = ${JSON.stringify(scene)}code=${code}`);
    if (!(await this.printers.all())) return undefined;
    const deviceId = await this.printers.get(scene, code);
    state.logHandle(`获取缓存bledeviceId = ${JSON.stringify(deviceId)}`);
    state.setCurrMatchBleDeviceID(deviceId);
    const type = await this.getBlePrintTypeByScene(scene, code);
    state.logHandle(`获取打印机类型 = ${JSON.stringify(type)}`);
    return type && { deviceId, typeId: type.id };
  }

  /** The cached type wins over the configuration's. */
  async getBlePrintTypeByScene(scene: SceneId, code?: string): Promise<PrinterTypeRecord | undefined> {
    const cached = await this.types.get(scene, code);
    this.state.logHandle(`缓存打印机类型 = ${JSON.stringify(cached)}`);
    const type = cached?.id ? cached : await this.getPrinterTypeByServer(String(scene), code);
    this.state.selectDefaultPrinterType(type);
    return type;
  }

  /** The type of the first scene under which the device is cached. */
  async getBlePrintTypeByUUID(deviceId: string): Promise<PrinterTypeRecord | undefined> {
    const entries = Object.entries((await this.printers.all()) ?? {});
    const [key = ''] = entries.find(([, id]) => sameText(id, deviceId)) ?? [];
    this.state.logHandle(`UUID获取打印机类型 = ${JSON.stringify(key)}`);
    return this.getBlePrintTypeByScene(key);
  }

  /** The type of the scene's Bluetooth configuration, if that was saved with a matched printer. */
  async getPrinterTypeByServer(scene: string, code?: string): Promise<PrinterTypeRecord | undefined> {
    const config = bluetoothConfigs(this.state.printerList).find(
      (each) => String(each.scene) === scene && (!code || String(each.code) === code),
    );
    this.state.logHandle(`getPrinterTypeByServer${JSON.stringify(config)}`);
    return config?.params?.printerMac ? this.typeOf(config) : undefined;
  }

  async typeOf({ printerTypeId, code }: PrinterConfig): Promise<PrinterTypeRecord | undefined> {
    if (!printerTypeId) return undefined;
    const type = await this.printerTypes.getCurrentPrinterType(printerTypeId);
    this.state.logHandle(`-------printerType------${JSON.stringify(type)}`);
    return { printername: code, ...type };
  }

  /** Makes a configuration's own printer and type current, for editing it. Uses no Bluetooth. */
  async restoreConfiguredPrinter(config: PrinterConfig): Promise<void> {
    const { scene, code, params } = config;
    const cachedId = code ? await this.printers.get(scene, code) : undefined;
    const type = await this.typeOf(config);
    this.state.setCurrMatchBleDeviceID(cachedId || params?.printerMac || params?.mac);
    this.state.currentPrintName = code ?? '';
    this.state.selectDefaultPrinterType(type);
  }
}
