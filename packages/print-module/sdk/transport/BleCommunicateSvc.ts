/*
 * Drives a single Bluetooth LE printer: scans, connects, sends the password where the
 * advertisement asks for it, and writes. `currConnDeviceId` and `characteristics` hold the state
 * of the one link, and `write` relies on both. A failed write leads to a new scan, a short pause
 * and a full `connect`, after which the same data is sent again. The scan matters for this,
 * because the password step finds out from `devices` whether the printer wants a password. While a
 * scan is wanted, a watch on the adapter state restarts it whenever Bluetooth comes on.
 */
import { i18n } from '@client/base/i18n/i18n';
import { bluetooth } from '@client/platform/bluetooth';
import type {
  AdapterState,
  Characteristic,
  CharacteristicProperty,
  Peripheral,
} from '@client/platform/bluetooth/types';
import { fromBase64, toBase64, toHex } from '@client/platform/bytes';
import type { Unsubscribe } from '@client/platform/Listeners';
import type { Command } from '../commands/PrinterCommandSvc';
import { osRules } from '../osRules';
import { PrintError } from '../PrintError';
import { describeError, logFailure, PrintLogUtl } from '../PrintLogUtl';
import { sleep, withTimeout } from '../timers';
import type { PrinterDevice, ScanCallback } from '../types';
import { advertisedMac } from './advertisedMac';
import { passwordCommand, TransportBase } from './TransportBase';

const SCAN_SECONDS = 10;
const MOST_RETRIES = 3;
const RECONNECT_PAUSE_MS = 400;
/** The start of the manufacturer data of printers that require the password. */
const PASSWORD_MARK = '7a69636f78';

const scanError = () => new PrintError(i18n.t('_print.sdk.scanFailed'));

/** A Bluetooth LE transport with one connection, which reconnects and retries failed writes. Used with `renderer`. */
export class BleCommunicateSvc extends TransportBase {
  /** Every named device of the current scan. */
  readonly devices = new Map<string, PrinterDevice>();
  /**
   * Stays set when the link breaks by itself, which is how `reconnect` knows its target.
   * `disconnect` clears it.
   */
  currConnDeviceId = '';
  bleState?: AdapterState;
  /** The time of the first successful write since this was last set to 0. */
  firstWriteTime = 0;
  /** The device of the last password step had advertised manufacturer data. */
  preDeviceNeedPwd = false;
  private isStarted = false;
  private scanResultCallBack?: ScanCallback;
  /**
   * Those of the current link. `openLink` replaces them, and `stopService` empties them so that
   * later writes fail as not writable.
   */
  private characteristics: Characteristic[] = [];
  private stateWatch?: Unsubscribe;

  async start(): Promise<void> {
    if (this.isStarted) return;
    const { le } = bluetooth;
    await le.start();
    // Set after the radio has started, so a failed start can be tried again. The handlers below
    // are added once and stay for the life of this object.
    this.isStarted = true;
    le.onPeripheralFound((peripheral) => this.deviceFound(peripheral));
    le.onNotification(({ id, bytes }) => id === this.currConnDeviceId && this.notifyHandler(toBase64(bytes)));
    le.onScanStopped(() => {
      this.isScanning = false;
    });
  }

  startScan(callback?: ScanCallback): void {
    if (!this.isStarted) {
      PrintLogUtl.e('请先调用 TavroPrintSvc.start 方法初始化蓝牙');
      return;
    }
    PrintLogUtl.i('开始扫描蓝牙设备');
    this.scanResultCallBack = callback;
    this.devices.clear();
    // Ends the watch of the previous scan, so that a state change doesn't start scans for two
    // callbacks.
    this.stateWatch?.();
    // Takes a state or the promise of one, so that a failure to read the state ends in the same
    // handler as a failed scan.
    const scanIn = (state: AdapterState | Promise<AdapterState>) =>
      this.scanIn(state).catch((error) => {
        callback?.(false, scanError());
        PrintLogUtl.sentry(error, 'ble-scan');
      });
    this.stateWatch = bluetooth.le.onStateChanged(scanIn);
    void scanIn(bluetooth.le.state());
  }

  async stopScan(): Promise<void> {
    this.isScanning = false;
    await bluetooth.le.stopScan();
  }

  async connect(deviceId: string, stopScanAfterwards = false): Promise<void> {
    PrintLogUtl.i('调用 蓝牙连接');
    if (!deviceId) {
      PrintLogUtl.e('蓝牙id不正确,请检查');
      throw new PrintError(i18n.t('_print.sdk.checkBluetooth'));
    }
    try {
      await this.start();
      // There is room for one link, so the old one is closed first, even if it is to the same
      // device.
      if (this.currConnDeviceId) await this.disconnect();
      this.connectingDeviceId = deviceId;
      const started = Date.now();
      await this.openLink(deviceId);
      if (stopScanAfterwards) await this.stopScan();
      // The last step before success. The caller's first write therefore comes after the password.
      await this.senPwdReal(deviceId);
      PrintLogUtl.i('蓝牙已连接');
      PrintLogUtl.i(`蓝牙连接耗时->${Date.now() - started}`);
      this.connectingDeviceId = '';
    } catch (error) {
      PrintLogUtl.e(`蓝牙连接失败->${describeError(error)}`);
      PrintLogUtl.sentry(error, 'ble-connect');
      this.startScan();
      throw error;
    }
  }

  async isBleConnect(): Promise<boolean> {
    // The empty id is answered here without asking the radio.
    return this.currConnDeviceId !== '' && bluetooth.le.isConnected(this.currConnDeviceId);
  }

  /**
   * Decides by the advertisement of the current scan, not by the name. A device that the scan
   * hasn't seen gets no password.
   */
  async senPwdReal(deviceId: string): Promise<void> {
    PrintLogUtl.i(`发送密码 deviceId=${deviceId}`);
    const advertised = this.devices.get(deviceId)?.manufacturerData;
    this.preDeviceNeedPwd = Boolean(advertised);
    if (!advertised) {
      // The comparison is made on hex text: the ten digits of the mark cover the first five bytes,
      // and whatever follows them is ignored.
      PrintLogUtl.i('没有设备 或者不需要发送密码');
    } else if (toHex(fromBase64(advertised)).startsWith(PASSWORD_MARK)) {
      // Not logged and not retried on its own: a retry reconnects, which sends the password again.
      await this.transmit(passwordCommand(), true);
      PrintLogUtl.i('发送密码完成');
    }
  }

  /** With `retry`, a failed write is tried again after a reconnect, at most three times. */
  async write(data: Command, withResponse = false, retry = true): Promise<void> {
    if (!data) {
      PrintLogUtl.i('写数据为空,直接返回resolved');
      return;
    }
    PrintLogUtl.i(`发送的16进制数据:  ${toHex(fromBase64(data))}`);
    // `retries` counts the repeats already made, so it runs from 0 to 3 and the data is sent at
    // most four times.
    for (let retries = 0; ; retries += 1) {
      try {
        await this.transmit(data, withResponse);
        if (retries) PrintLogUtl.sentry(new Error(`重试${retries}次，打印成功`), 'ble-rewrite-success');
        return;
      } catch (error) {
        PrintLogUtl.e(`写数据失败,打印失败 ：${error}`);
        if (!retry || retries === MOST_RETRIES) {
          PrintLogUtl.sentry(error, 'ble-write');
          throw new PrintError(i18n.t('_print.sdk.printAgain'));
        }
      }
      // Outside the `try`, so a failed reconnect ends the write with the error of the connect and
      // uses up no further attempts.
      await this.reconnect(retries + 1);
    }
  }

  async disconnect(stopServiceAfterwards = false): Promise<void> {
    try {
      const wasConnected = await this.isBleConnect();
      if (wasConnected) await bluetooth.le.disconnect(this.currConnDeviceId);
      // Cleared after the radio call, which needs the id. If that call throws, the id stays and
      // the disconnect can be repeated.
      this.currConnDeviceId = '';
      PrintLogUtl.i(wasConnected ? '已断开蓝牙连接' : '当前无设备连接中,无需断开');
      // `stopService` calls `disconnect` in turn. The id is already empty here, which keeps the
      // two from calling each other again.
      if (wasConnected && stopServiceAfterwards) await this.stopService();
    } catch (error) {
      PrintLogUtl.sentry(error, 'ble-disconnect');
      throw error;
    }
  }

  async stopService(restartScan = true): Promise<void> {
    PrintLogUtl.i('正在停止服务...');
    // From here on, switching Bluetooth on doesn't resume the scan. That takes a new `startScan`.
    this.stateWatch?.();
    if (this.currConnDeviceId) await this.disconnect();
    this.characteristics = [];
    PrintLogUtl.i('服务已停止');
    if (restartScan) this.startScan();
    else await this.stopScan();
  }

  /** Empty for a device that the current scan has not seen. */
  async getDeviceMac(deviceId: string): Promise<string> {
    return advertisedMac(this.devices.get(deviceId)?.manufacturerData);
  }

  private async scanIn(state: AdapterState | Promise<AdapterState>): Promise<void> {
    this.bleState = await state;
    if (this.bleState === 'on') {
      await bluetooth.le.scan(SCAN_SECONDS);
      this.isScanning = true;
      return;
    }
    PrintLogUtl.e('没有开启蓝牙');
    // Stops before reporting. If stopping fails, the handler in `startScan` reports the error
    // instead, so the callback hears of it once either way.
    await this.stopService(false);
    this.scanResultCallBack?.(false, scanError());
  }

  private deviceFound({ id, name, rssi, isConnectable, manufacturerData: bytes }: Peripheral): void {
    if (!name) return;
    const isNew = !this.devices.has(id);
    // Stays undefined without manufacturer data, which `senPwdReal` takes as no password needed.
    const manufacturerData = bytes && toBase64(bytes);
    this.devices.set(id, { id, name, address: id, manufacturerData, isConnectable });
    PrintLogUtl.i(`${name} ${id} ${manufacturerData} ${rssi}`);
    // Repeated advertisements refresh the record above but don't call back. The callback gets the
    // whole list, not just the new device.
    if (isNew) this.scanResultCallBack?.(true, [...this.devices.values()]);
  }

  private async openLink(deviceId: string): Promise<void> {
    const { le } = bluetooth;
    const { timeoutMs, mtu } = osRules().leConnect;
    // Where the platform rules give no timeout, the connect waits for as long as the radio does.
    await (timeoutMs ? withTimeout(le.connect(deviceId), timeoutMs) : le.connect(deviceId));
    // Set as soon as the link is open, so that a failure in the steps below leaves an id by which
    // the link can be closed.
    this.currConnDeviceId = deviceId;
    if (mtu) await le.requestMtu(deviceId, mtu);
    this.characteristics = await le.characteristics(deviceId);
    for (const source of this.characteristicsWith('Notify')) {
      logFailure(le.startNotification(deviceId, source), '开启通知失败 ');
    }
  }

  private characteristicsWith(property: CharacteristicProperty): Characteristic[] {
    return this.characteristics.filter(({ properties }) => properties.includes(property));
  }

  private async transmit(data: Command, withResponse: boolean): Promise<void> {
    PrintLogUtl.i(withResponse ? '开始写数据withResponse' : '开始写数据WithoutResponse');
    // The kind of write selects the characteristic, and the first match is used. A printer that
    // offers just one kind rejects the other as not writable.
    const [target] = this.characteristicsWith(withResponse ? 'Write' : 'WriteWithoutResponse');
    if (!target) throw new PrintError(i18n.t('_print.sdk.notWritable'));
    await bluetooth.le.write(this.currConnDeviceId, target, fromBase64(data), withResponse);
    PrintLogUtl.i('写数据完成');
    // Keeps the earliest time: later writes leave it alone until someone sets it back to 0.
    this.firstWriteTime ||= Date.now();
  }

  private async reconnect(attempt: number): Promise<void> {
    PrintLogUtl.e(`写数据失败,正在第${attempt}次重连重试...`);
    this.startScan();
    PrintLogUtl.i('写数据失败,正在重新扫描设备...');
    // The new scan has just emptied `devices`. The pause lets the printer be seen again; otherwise
    // `connect` would skip the password.
    await sleep(RECONNECT_PAUSE_MS);
    // The id can be empty by now, since a scan with Bluetooth off stops the service. The next
    // attempt then fails for lack of a characteristic.
    if (this.currConnDeviceId) await this.connect(this.currConnDeviceId);
  }
}
