import { i18n } from '@client/base/i18n/i18n';
import type { Command } from './commands/PrinterCommandSvc';
import { BTType, TcpContentType } from './constants';
import { type ProgressEmitter, transferFirmware } from './firmware/transferFirmware';
import { osRules } from './osRules';
import { PrintCode, PrintError } from './PrintError';
import { describeError, PrintLogUtl } from './PrintLogUtl';
import { PrintTaskSvc } from './PrintTaskSvc';
import { setTrackingSource } from './printMd';
import { BleCentralSvc } from './transport/BleCentralSvc';
import type { CommunicateBase, DeviceRef } from './transport/CommunicateBase';
import { SppCommunicateSvc } from './transport/SppCommunicateSvc';
import type { PrinterTypeRecord, PrintTask, ProductInfo, ScanCallback } from './types';

export interface SdkCallbacks {
  /** Called after every change of a task's state. */
  refreshPrintTask?: (task: PrintTask) => void;
}

export interface PrintTagOptions {
  /** The first connected printer by default. */
  deviceId?: string;
  /** CPCL text by default. */
  contentType?: TcpContentType;
}

const TRANSPORTS = { [BTType.SPP]: SppCommunicateSvc, [BTType.BLE]: BleCentralSvc };

/** The entry point of the print SDK. The app uses one instance, `getInstance()`, which outlives sessions. */
export class TavroPrintSvc {
  private static instance?: TavroPrintSvc;

  static getInstance(): TavroPrintSvc {
    TavroPrintSvc.instance ??= new TavroPrintSvc();
    return TavroPrintSvc.instance;
  }

  /** Undefined until `init`. */
  productInfo?: ProductInfo;
  communicateSvc: CommunicateBase = new TRANSPORTS[osRules().defaultTransport]();
  readonly printTaskSvc = new PrintTaskSvc(this);
  private callbacks: SdkCallbacks = {};
  /** The printers of direct prints and firmware transfers that are running or waiting. */
  private readonly directUses = new Set<DeviceRef>();
  private readonly waitingDisconnects = new Set<string>();

  /** May be called again; the queue and a transport of the same type are kept. Without `btType` the transport stays. */
  async init(productInfo: ProductInfo, callbacks: SdkCallbacks = {}): Promise<void> {
    const Transport = productInfo.btType && TRANSPORTS[productInfo.btType];
    if (Transport && !(this.communicateSvc instanceof Transport)) {
      this.communicateSvc.stopService();
      this.communicateSvc = new Transport();
    }
    this.setProductInfo(productInfo);
    this.callbacks = callbacks;
    await this.communicateSvc.start();
  }

  setProductInfo(productInfo: ProductInfo): void {
    this.productInfo = productInfo;
    this.communicateSvc.productInfo = productInfo;
    setTrackingSource(this);
  }

  /** The last printer whose disconnection waits for the queue; empty when none. */
  get needDisconnectPrinterId(): string {
    return [...this.waitingDisconnects].at(-1) ?? '';
  }

  /** Whether a task, a direct print or a firmware transfer is unfinished. */
  get isBusy(): boolean {
    return this.getPrintTask().length > 0 || this.directUses.size > 0;
  }

  startScan(callback?: ScanCallback): Promise<void> {
    return this.communicateSvc.startScan(callback);
  }

  stopScan(): Promise<void> {
    return this.communicateSvc.stopScan();
  }

  connect(deviceId: string, stopScanAfterwards?: boolean): Promise<void> {
    this.waitingDisconnects.delete(deviceId);
    return this.communicateSvc.connect(deviceId, stopScanAfterwards);
  }

  /** A printer that still has work is disconnected when the queue has run empty. */
  async disconnect(deviceId: string): Promise<void> {
    if (this.isNeeded(deviceId)) this.waitingDisconnects.add(deviceId);
    else await this.communicateSvc.disconnect(deviceId);
  }

  writeByDevice(device: DeviceRef, data: Command): Promise<void> {
    return this.communicateSvc.writeByDevice(device, data);
  }

  /** Prints on a connected printer ahead of the queued tasks. */
  async printTag(
    content: string,
    printerType: PrinterTypeRecord,
    options: PrintTagOptions = {},
  ): Promise<void> {
    const [connectedId] = this.communicateSvc.connectedDevices.keys();
    const { deviceId = connectedId, contentType = TcpContentType.barcode } = options;
    if (!deviceId) throw new PrintError(i18n.t('_print.connect.noPrinter'), PrintCode.noPrinter);
    const task = { content, contentType, deviceId, printerType: printerType.id };
    await this.useDirectly(deviceId, () => this.printTaskSvc.doPrintOneTask(task));
  }

  /** Downloads the image and sends it to the printer. No task prints in the meantime. */
  upgradeFirmware(deviceId: string, upgradeUrl: string, progress?: ProgressEmitter): Promise<void> {
    return this.useDirectly(deviceId, () =>
      transferFirmware(this.communicateSvc, deviceId, upgradeUrl, progress),
    );
  }

  addPrintTask(task: PrintTask): void {
    this.printTaskSvc.add(task);
  }

  /** The tasks that are queued or printing. */
  getPrintTask(): PrintTask[] {
    return this.printTaskSvc.printTasks;
  }

  getFailPrintTasks(): PrintTask[] {
    return this.printTaskSvc.failPrintTasks;
  }

  refreshPrintTask(task: PrintTask): void {
    this.callbacks.refreshPrintTask?.(task);
  }

  /** Carries out the waiting disconnections of printers that have no work left. Never rejects. */
  async safeDoDisConnect(): Promise<void> {
    for (const deviceId of [...this.waitingDisconnects]) {
      if (this.isNeeded(deviceId)) continue;
      this.waitingDisconnects.delete(deviceId);
      await this.communicateSvc
        .disconnect(deviceId)
        .catch((error) => PrintLogUtl.i(`断开蓝牙失败 ${describeError(error)}`));
    }
  }

  private isNeeded(deviceId: string): boolean {
    return (
      this.getPrintTask().some((task) => task.deviceId === deviceId) ||
      [...this.directUses].some(({ id }) => id === deviceId)
    );
  }

  private async useDirectly(id: string, work: () => Promise<void>): Promise<void> {
    const use = { id };
    this.directUses.add(use);
    try {
      await this.printTaskSvc.exclusively(work);
    } finally {
      this.directUses.delete(use);
      await this.safeDoDisConnect();
    }
  }
}
