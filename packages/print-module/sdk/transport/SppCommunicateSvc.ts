import { i18n } from '@client/base/i18n/i18n';
import { bluetooth } from '@client/platform/bluetooth';
import { isBluetoothError } from '@client/platform/bluetooth/BluetoothError';
import type { ClassicDevice } from '@client/platform/bluetooth/types';
import { fromBase64 } from '@client/platform/bytes';
import { deviceInfo } from '@client/platform/device';
import type { Command } from '../commands/PrinterCommandSvc';
import { Constants } from '../constants';
import { PrintCode, PrintError, radioFailure } from '../PrintError';
import { describeError, logFailure, PrintLogUtl } from '../PrintLogUtl';
import type { PrinterDevice, ScanCallback } from '../types';
import { CommunicateBase } from './CommunicateBase';

/** This product never asks the system to switch Bluetooth on. */
const PRODUCT_WITHOUT_PROMPT = 'BriskoAndroid';

const recordOf = ({ id, name }: ClassicDevice): PrinterDevice => ({ id, name, address: id });

/** The classic Bluetooth transport. A device's id is its MAC address. It never calls the notify observers. */
export class SppCommunicateSvc extends CommunicateBase {
  readonly pieceSize = 1024;
  isStart = false;
  private lastDiscovery?: Promise<void>;

  async start(force = false): Promise<void> {
    if (this.isStart && !force) return;
    await this.assertLocationPermission();
    await this.assertBluePermission();
    try {
      if (await bluetooth.classic.isEnabled()) await this.loadBondedDevices();
      else await this.requestBluetoothEnabled();
    } catch (error) {
      PrintLogUtl.i(`SPP 初始化失败 ${describeError(error)}`);
      return;
    }
    this.stopService();
    this.subscribe();
    this.isStart = true;
  }

  /** Resolves when the discovery has ended. */
  async startScan(callback?: ScanCallback): Promise<void> {
    await this.assertLocationPermission();
    await this.assertBluePermission();
    await this.discover(async () => {
      await this.stopScan();
      this.devices.clear();
      this.scanResultCallBack = callback;
    });
  }

  async requestBluetoothEnabled(): Promise<void> {
    const { isReviewer, product } = this.productInfo;
    if (isReviewer || product === PRODUCT_WITHOUT_PROMPT || (await bluetooth.classic.isEnabled())) return;
    await bluetooth.classic.requestEnable();
  }

  async stopScan(): Promise<void> {
    this.isScanning = false;
    await this.stopDiscovery();
  }

  protected async openConnection(deviceId: string): Promise<void> {
    PrintLogUtl.i(`开始SPP蓝牙连接 设备= ${deviceId}`);
    await this.assertBluePermission();
    this.subscribe();
    this.connectingDeviceId = deviceId;
    try {
      if (await this.isConnect(deviceId)) {
        PrintLogUtl.i(`蓝牙已经连接,不需要重新连接 ${deviceId}`);
        return;
      }
      await this.pair(deviceId);
      const device = await bluetooth.classic.connect(deviceId);
      PrintLogUtl.i(`蓝牙(${device.name})连接成功`);
      this.printerConnected({ ...recordOf(device), mac: device.id });
      await this.senPwdReal(deviceId);
      this.announceConnections();
    } catch (error) {
      PrintLogUtl.i(`蓝牙连接失败->${describeError(error)}`);
      this.closeInBackground(deviceId);
      if (error instanceof PrintError) throw error;
      throw radioFailure(error) ?? new PrintError(Constants.DEVICE_CONN_FAIL_TITLE, PrintCode.connectFailed);
    } finally {
      this.connectingDeviceId = '';
    }
  }

  protected async closeConnection(deviceId: string): Promise<void> {
    PrintLogUtl.i(`开始断开设备蓝牙连接 ${deviceId}`);
    const wasConnected = await this.isConnect(deviceId);
    // Also without a link: it cancels a pending connect and clears one that has died unnoticed.
    const isClosed = await bluetooth.classic.disconnect(deviceId);
    if (wasConnected) PrintLogUtl.i(`蓝牙(${deviceId}) ${isClosed ? '断开成功' : '断开失败'}`);
    else PrintLogUtl.i(`蓝牙(${deviceId}) 已经断开（原来就没有连接）`);
  }

  isConnect(deviceId: string): Promise<boolean> {
    return bluetooth.classic.isConnected(deviceId);
  }

  protected async writeToLink(id: string, data: Command): Promise<void> {
    try {
      await bluetooth.classic.write(id, fromBase64(data));
    } catch (error) {
      PrintLogUtl.i(`写入失败 ${describeError(error)}`);
      this.closeInBackground(id);
      throw radioFailure(error) ?? new PrintError(i18n.t('_print.sdk.transferFailed'));
    }
  }

  async getDeviceMac(deviceId: string): Promise<string> {
    return deviceId;
  }

  onReply(deviceId: string, listener: (bytes: Uint8Array) => void) {
    return bluetooth.classic.onData(({ id, bytes }) => id === deviceId && listener(bytes));
  }

  requestAccessFineLocationPermission(): Promise<boolean> {
    return bluetooth.permissions.requestLocation({
      title: i18n.t('_print.sdk.locationTitle'),
      message: i18n.t('_print.sdk.locationReason'),
      buttonNeutral: i18n.t('_print.sdk.later'),
      buttonNegative: i18n.t('cancel'),
      buttonPositive: i18n.t('_print.sdk.agree'),
    });
  }

  async requestBluePermission(): Promise<boolean> {
    const isOldAndroid = deviceInfo.apiLevel > 0 && deviceInfo.apiLevel < 31;
    if (isOldAndroid || this.productInfo.isReviewer) {
      PrintLogUtl.i('不需要请求权限');
      return true;
    }
    const isGranted = await bluetooth.permissions.requestBluetooth();
    PrintLogUtl.i(isGranted ? '用户同意蓝牙权限' : '用户不同意开启蓝牙权限');
    return isGranted;
  }

  startDiscovery(): Promise<void> {
    return this.discover(async () => {
      if (!this.productInfo.isReviewer) await this.assertLocationPermission();
    });
  }

  async stopDiscovery(): Promise<void> {
    PrintLogUtl.i('SPP-停止扫描设备');
    const notUsable = (code: PrintCode) => new PrintError(i18n.t('_print.sdk.notUsable'), code);
    if (!(await bluetooth.classic.isEnabled())) throw notUsable(PrintCode.adapterOff);
    if (!(await this.requestBluePermission())) throw notUsable(PrintCode.noPermission);
    await bluetooth.classic.cancelDiscovery();
  }

  /** Also called before a scan and a connect, since the user may grant a permission after `start` has failed. */
  private subscribe(): void {
    if (this.subscriptions.length) return;
    const { classic } = bluetooth;
    this.subscriptions = [
      classic.onEnabledChanged((isEnabled) => this.adapterChanged(isEnabled)),
      classic.onDeviceFound((device) => this.isZrDeviceByName(device) && this.printerFound(recordOf(device))),
      classic.onDeviceLost((deviceId) => {
        PrintLogUtl.i(` onDeviceDisconnected 蓝牙连接断开 ${deviceId}`);
        this.printerLost(deviceId);
      }),
    ];
  }

  private adapterChanged(isEnabled: boolean): void {
    PrintLogUtl.i(`SPP-蓝牙状态-${isEnabled}`);
    if (isEnabled) {
      logFailure(this.startDiscovery(), 'SPP 搜索失败 ');
      return;
    }
    this.bondedDevices = [];
    this.adapterSwitchedOff();
  }

  private async discover(prepare: () => Promise<void>): Promise<void> {
    let discovery: Promise<void> | undefined;
    try {
      await this.requestBluetoothEnabled();
      await prepare();
      this.subscribe();
      await this.loadBondedDevices();
      discovery = bluetooth.classic.discover();
      if (!this.isScanning) this.lastDiscovery = discovery;
      this.isScanning = true;
      await discovery;
    } catch (error) {
      if (isBluetoothError(error, 'discoveryRunning')) return;
      if (!isBluetoothError(error, 'adapterOff')) throw radioFailure(error) ?? error;
      throw new PrintError(i18n.t('_print.sdk.adapterOff'), PrintCode.adapterOff);
    } finally {
      // A cancelled discovery may end after the next one has started.
      if (discovery && discovery === this.lastDiscovery) this.isScanning = false;
    }
  }

  private async loadBondedDevices(): Promise<void> {
    this.bondedDevices = (await bluetooth.classic.bondedDevices()).map(recordOf);
  }

  private async pair(deviceId: string): Promise<void> {
    // The list is read anew: pairing a device that has been bonded meanwhile would never finish.
    await this.loadBondedDevices();
    if (this.bondedDevices.some(({ address }) => address === deviceId)) return;
    PrintLogUtl.i('蓝牙未配对，重新配对');
    if (!(await bluetooth.classic.pair(deviceId))) throw new PrintError(i18n.t('_print.sdk.pairingFailed'));
  }

  private closeInBackground(deviceId: string): void {
    logFailure(this.disconnect(deviceId), '断开蓝牙失败 ');
  }

  private async assertLocationPermission(): Promise<void> {
    if (await this.requestAccessFineLocationPermission()) return;
    throw new PrintError(i18n.t('_print.sdk.locationOff'));
  }

  private async assertBluePermission(): Promise<void> {
    if (await this.requestBluePermission()) return;
    throw new PrintError(i18n.t('_print.sdk.permissionRefused'), PrintCode.noPermission);
  }
}
