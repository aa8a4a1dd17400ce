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

  /** The size in bytes into which callers cut print data. */
  abstract readonly pieceSize: number;

  abstract start(): Promise<void>;
  abstract startScan(callback?: ScanCallback): Promise<void>;
  abstract stopScan(): Promise<void>;
  abstract connect(deviceId: string, stopScanAfterwards?: boolean): Promise<void>;
  abstract disconnect(deviceId: string, stopServiceAfterwards?: boolean): Promise<void>;
  abstract isConnect(deviceId: string): Promise<boolean>;
  abstract getDeviceMac(deviceId: string): Promise<string>;
  /** One write, never split. Connects first if necessary. */
  abstract writeByDevice(device: DeviceRef, data: Command): Promise<void>;
  /** The raw bytes that one printer sends. Unlike the notify observers this works on both transports. */
  abstract onReply(deviceId: string, listener: (bytes: Uint8Array) => void): Unsubscribe;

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
    await this.writeByDevice(device, passwordCommand());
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
