import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import type { Unsubscribe } from '@client/platform/Listeners';
import { observable, runInAction } from 'mobx';
import type { Command } from '../commands/PrinterCommandSvc';
import { BluetoothManagerEventType, ConnectState, MqttDeviceEventEmitterType } from '../constants';
import { osRules } from '../osRules';
import { PrintLogUtl } from '../PrintLogUtl';
import { hasPrinterPrefix, needsPassword } from '../printerModels';
import { printerLogMd } from '../printMd';
import type { PrinterDevice, ProductInfo, ScanCallback } from '../types';
import { passwordCommand, TransportBase } from './TransportBase';

export type DeviceRef = Pick<PrinterDevice, 'id'>;

/** A transport of `TavroPrintSvc`. It can hold several printers at once. */
export abstract class CommunicateBase extends TransportBase {
  productInfo: ProductInfo = {};
  /** By device id. */
  readonly connectedDevices = observable.map<string, PrinterDevice>(undefined, { deep: false });
  /** The printers of the current scan, by device id. */
  readonly devices = new Map<string, PrinterDevice>();
  /** The devices that are paired with the phone; classic Bluetooth only. */
  bondedDevices: PrinterDevice[] = [];
  scanResultCallBack?: ScanCallback;
  protected subscriptions: Unsubscribe[] = [];
  private readonly pendingConnects = new Map<string, Promise<void>>();

  /** The size in bytes into which callers cut print data. */
  abstract readonly pieceSize: number;

  abstract start(): Promise<void>;
  abstract startScan(callback?: ScanCallback): Promise<void>;
  abstract stopScan(): Promise<void>;
  abstract isConnect(deviceId: string): Promise<boolean>;
  abstract getDeviceMac(deviceId: string): Promise<string>;
  /** The raw bytes that one printer sends. Unlike the notify observers this works on both transports. */
  abstract onReply(deviceId: string, listener: (bytes: Uint8Array) => void): Unsubscribe;

  protected abstract openConnection(deviceId: string, stopScanAfterwards: boolean): Promise<void>;
  protected abstract closeConnection(deviceId: string, stopScanAfterwards: boolean): Promise<void>;
  protected abstract writeToLink(deviceId: string, data: Command): Promise<void>;

  /** Callers share a connect that is already running, so that none of them writes ahead of the password. */
  connect(deviceId: string, stopScanAfterwards = false): Promise<void> {
    const running = this.pendingConnects.get(deviceId);
    if (running) return running;
    const connecting = this.openConnection(deviceId, stopScanAfterwards).finally(() => {
      if (this.pendingConnects.get(deviceId) === connecting) this.pendingConnects.delete(deviceId);
    });
    this.pendingConnects.set(deviceId, connecting);
    return connecting;
  }

  /** The printer leaves `connectedDevices` when the radio reports the link lost. */
  disconnect(deviceId: string, stopScanAfterwards = false): Promise<void> {
    this.pendingConnects.delete(deviceId);
    return this.closeConnection(deviceId, stopScanAfterwards);
  }

  /** One write, never split. Connects first if necessary. */
  async writeByDevice({ id }: DeviceRef, data: Command): Promise<void> {
    if (!data) {
      PrintLogUtl.i('写数据为空,直接返回resolved');
      return;
    }
    if (this.pendingConnects.has(id) || !(await this.isConnect(id))) await this.connect(id);
    await this.writeToLink(id, data);
  }

  /** Stops listening to the radio. */
  stopService(): void {
    for (const unsubscribe of this.subscriptions) unsubscribe();
    this.subscriptions = [];
  }

  isZrDeviceByName(device?: { name?: string }): boolean {
    const name = device?.name ?? '';
    return hasPrinterPrefix(name) && !(name.endsWith('L') && osRules().leName === 'ignore');
  }

  async senPwdReal(deviceId: string): Promise<void> {
    const device = this.connectedDevices.get(deviceId);
    if (!device || !needsPassword(device.name)) {
      PrintLogUtl.i('没有设备 或者不需要发送密码');
      return;
    }
    await this.writeToLink(deviceId, passwordCommand());
    PrintLogUtl.i('发送密码完成');
  }

  protected printerFound(device: PrinterDevice): void {
    const isNew = !this.devices.has(device.id);
    this.devices.set(device.id, device);
    if (isNew) this.scanResultCallBack?.(true, [...this.devices.values()]);
  }

  protected printerConnected(device: PrinterDevice): void {
    runInAction(() => this.connectedDevices.set(device.id, device));
  }

  protected forgetPrinter(deviceId: string): void {
    runInAction(() => this.connectedDevices.delete(deviceId));
  }

  protected printerLost(deviceId: string): void {
    const device = this.connectedDevices.get(deviceId);
    if (!device) return;
    printerLogMd(ConnectState.disConnect, deviceId);
    this.forgetPrinter(deviceId);
    this.announceLoss(device);
  }

  protected adapterSwitchedOff(): void {
    this.isScanning = false;
    for (const deviceId of [...this.connectedDevices.keys()]) this.forgetPrinter(deviceId);
    this.announceLoss(undefined);
  }

  protected announceConnections(): void {
    DeviceEventEmitter.emit(MqttDeviceEventEmitterType.MqttUpdateIpAddr);
  }

  private announceLoss(device: PrinterDevice | undefined): void {
    DeviceEventEmitter.emit(BluetoothManagerEventType.BluetoothManagerDisconnectedPeripheral, device);
    this.announceConnections();
  }
}
