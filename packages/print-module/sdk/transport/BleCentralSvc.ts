/*
 * Connects to printers over Bluetooth LE, keeps what is needed to write to each of them, and
 * reports scan results and lost links. The base class decides when to connect, and this class does
 * the radio work: open the link, register the printer, find its write target, then send the
 * password. Two maps describe a connected printer, `connectedDevices` from the base class and
 * `connectedDeviceServices` here, and `forgetPrinter` clears both. A failed write closes the link,
 * so the next `writeByDevice` connects afresh. Radio events arrive through the subscriptions made
 * in `initializeManager`, so `start` must run before scans can report anything.
 */
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { i18n } from '@client/base/i18n/i18n';
import { loadStored } from '@client/base/storage/loadStored';
import { recordOf as isRecordOf } from '@client/base/storage/shapes';
import { bluetooth } from '@client/platform/bluetooth';
import type { Peripheral } from '@client/platform/bluetooth/types';
import { fromBase64, toBase64 } from '@client/platform/bytes';
import { type Command, PIECE_SIZE } from '../commands/PrinterCommandSvc';
import { BluetoothManagerEventType, ConnectState, HistoryDevicesKey } from '../constants';
import { osRules } from '../osRules';
import { PrintCode, PrintError, radioFailure } from '../PrintError';
import { describeError, logFailure, PrintLogUtl } from '../PrintLogUtl';
import { printerLogMd, printMd } from '../printMd';
import { storeQuietly } from '../recordStore';
import { sleep, withTimeout } from '../timers';
import type { PrinterDevice, ScanCallback } from '../types';
import { advertisedMac } from './advertisedMac';
import { CommunicateBase } from './CommunicateBase';

const SCAN_SECONDS = 5;
const CONNECT_TIMEOUT_MS = 19_000;
/** A slower write is back-pressure of the printer, not a failure. */
const SLOW_WRITE_MS = 3000;
/**
 * The hard limit for one write. Reaching it counts as a failure, and `writeToLink` then drops the
 * link.
 */
const WRITE_TIMEOUT_MS = 45_000;

const MAC_ADDRESS = /^([0-9a-f]{2}:){5}[0-9a-f]{2}$/i;

/** Both texts are empty when the printer has no writable characteristic. */
export interface WriteTarget {
  seviceId: string;
  characteristicsId: string;
}

/**
 * Builds the record that the rest of the SDK uses from what the radio reports. Under the `trim`
 * rule one trailing L is cut, so `AB-1L` becomes `AB-1`. The raw advertisement stands in for
 * missing manufacturer data, and with neither the field holds the encoding of zero bytes.
 */
function recordOf({ id, name, manufacturerData, rawData }: Peripheral): PrinterDevice {
  return {
    id,
    name: osRules().leName === 'trim' ? name.replace(/L$/, '') : name,
    address: id,
    manufacturerData: toBase64(manufacturerData ?? rawData ?? new Uint8Array()),
  };
}

/** The Bluetooth LE transport. */
export class BleCentralSvc extends CommunicateBase {
  readonly pieceSize = PIECE_SIZE;
  /** The printers that were ever connected, by device id. */
  historyDevices: Partial<Record<string, { name: string; mac: string }>> = {};
  /**
   * Write targets by device id. An entry with empty texts means that the printer was set up but
   * can't be written to, while a missing entry means that it was not set up.
   */
  readonly connectedDeviceServices = new Map<string, WriteTarget>();
  slowWriteCount = 0;
  lastWriteCostMs = 0;

  async start(): Promise<void> {
    // The subscription list doubles as the started flag. `stopService` empties it, so a later
    // `start` initializes again.
    if (!this.subscriptions.length) await this.initializeManager();
  }

  async initializeManager(): Promise<void> {
    const { le } = bluetooth;
    this.historyDevices =
      (await loadStored(HistoryDevicesKey, isRecordOf<BleCentralSvc['historyDevices']>())) ?? {};
    await le.start();
    // Removes subscriptions of an earlier run. Otherwise each radio event would be handled twice.
    this.stopService();
    this.subscriptions = [
      le.onStateChanged((state) => this.bleManagerDidUpdateState({ state })),
      le.onPeripheralFound((peripheral) => this.handleDiscoverPeripheral(peripheral)),
      le.onPeripheralLost((peripheral) => this.handleDisconnectedPeripheral({ peripheral })),
      le.onNotification(({ bytes }) => this.notifyHandler(toBase64(bytes))),
      le.onScanStopped(() => {
        this.isScanning = false;
      }),
    ];
  }

  bleManagerDidUpdateState(event: { state: string }): void {
    PrintLogUtl.i(`蓝牙状态发生变化${event.state}`);
    DeviceEventEmitter.emit(BluetoothManagerEventType.BluetoothManagerDidUpdateState, event);
    // With the adapter off all links are gone, so the base class forgets every printer at once and
    // doesn't wait for a loss event from each.
    if (event.state === 'off') this.adapterSwitchedOff();
  }

  handleDiscoverPeripheral(peripheral: Peripheral): void {
    if (this.isZrDeviceByName(peripheral)) this.printerFound(recordOf(peripheral));
  }

  handleDisconnectedPeripheral(event: { peripheral: string }): void {
    PrintLogUtl.i(` onDeviceDisconnected 蓝牙连接断开 ${JSON.stringify(event)}`);
    this.printerLost(event.peripheral);
  }

  /** Resolves at once. A scan that can't start is only logged. */
  async startScan(callback?: ScanCallback): Promise<void> {
    PrintLogUtl.i('开始扫描蓝牙设备');
    // A refusal throws before the callback and `devices` are replaced, so the results of the
    // previous scan stay available.
    if (osRules().asksBeforeLeScan && !(await this.requestBlePermission())) {
      throw new PrintError(i18n.t('_print.sdk.permissionRefused'), PrintCode.noPermission);
    }
    this.scanResultCallBack = callback;
    this.devices.clear();
    // Not awaited by the caller. `isScanning` turns true once the radio has accepted the scan, and
    // the scan-stopped event resets it.
    const started = bluetooth.le.scan(SCAN_SECONDS).then(() => {
      this.isScanning = true;
      PrintLogUtl.i('开始扫描蓝牙设备成功');
    });
    logFailure(started, '扫描蓝牙设备失败 ');
  }

  async stopScan(): Promise<void> {
    this.isScanning = false;
    await bluetooth.le.stopScan();
  }

  /**
   * Rejects unless the printer is linked, registered and, where needed, unlocked with the
   * password. Callers go through `connect` of the base class, which lets parallel calls share one
   * run.
   */
  protected async openConnection(deviceId: string, stopScanAfterwards: boolean): Promise<void> {
    PrintLogUtl.i(`开始蓝牙连接 设备= ${deviceId}`);
    if (!deviceId) {
      PrintLogUtl.i('蓝牙id不正确,请检查');
      throw new PrintError(i18n.t('_print.sdk.checkBluetooth'));
    }
    try {
      // `devices` can't tell: a new scan empties it, and connecting again would print the password.
      if ((await this.isConnect(deviceId)) && this.connectedDeviceServices.has(deviceId)) {
        PrintLogUtl.i(`蓝牙已经连接,不需要重新连接 ${deviceId}`);
        return;
      }
      PrintLogUtl.i('蓝牙未连接,开始连接');
      const started = Date.now();
      this.connectingDeviceId = deviceId;
      PrintLogUtl.i('正在连接蓝牙...');
      // Registration has to precede the password step: `senPwdReal` takes the printer's name from
      // `connectedDevices` and writes through the target stored here. Without it the password
      // would be skipped silently.
      await this.monitorBroadcast(await this.openLink(deviceId));
      PrintLogUtl.i('自动停止扫描');
      if (stopScanAfterwards) await this.stopScan();
      await this.senPwdReal(deviceId);
      printerLogMd(ConnectState.connect, deviceId);
      PrintLogUtl.i('蓝牙已连接');
      PrintLogUtl.i(`蓝牙连接耗时->${Date.now() - started}`);
      this.announceConnections();
    } catch (error) {
      PrintLogUtl.i(`蓝牙连接失败->${describeError(error)}`);
      // Undoes what `monitorBroadcast` may have registered. If the write target stayed, a later
      // connect on a link still open would return early, although the password step had not
      // succeeded.
      this.forgetPrinter(deviceId);
      // Closes a link that has opened, or cancels a connect that is still pending.
      logFailure(bluetooth.le.disconnect(deviceId), '断开蓝牙失败 ');
      logFailure(this.startScan(), '扫描蓝牙设备失败 ');
      // The cleanup above isn't awaited, so the caller gets the cause without waiting for the
      // disconnect or the new scan. Errors that `radioFailure` doesn't recognize become the
      // general message.
      throw radioFailure(error) ?? new PrintError(i18n.t('_print.sdk.cannotConnect'));
    } finally {
      // Runs on the early return and on failure too, so no device stays marked as connecting.
      this.connectingDeviceId = '';
    }
  }

  /**
   * Closes the radio link but leaves both maps alone. They are cleared when the radio reports the
   * loss and `handleDisconnectedPeripheral` passes it to `printerLost`.
   */
  protected async closeConnection(deviceId: string, stopScanAfterwards: boolean): Promise<void> {
    PrintLogUtl.i(`开始断开设备蓝牙连接 ${deviceId}`);
    if (!deviceId) {
      PrintLogUtl.i('当前无设备连接中,无需断开');
    } else if (await this.isConnect(deviceId)) {
      await bluetooth.le.disconnect(deviceId);
      PrintLogUtl.i(`已断开蓝牙连接 ${deviceId}`);
      if (stopScanAfterwards) await this.stopScan();
    } else {
      PrintLogUtl.i('当前无设备未连接,无需断开');
    }
  }

  protected async writeToLink(id: string, data: Command): Promise<void> {
    const target = this.connectedDeviceServices.get(id);
    // Covers a printer that was never set up as well as one whose target has empty texts. The link
    // stays open, since connecting again would not make the printer writable.
    if (!target?.characteristicsId) {
      PrintLogUtl.i(`${id} 没有获取到可用特征，打印失败`);
      throw new PrintError(i18n.t('_print.sdk.notWritable'));
    }
    try {
      await this.write(id, target, fromBase64(data));
    } catch (error) {
      PrintLogUtl.i(`写数据失败,打印失败 ：${error}`);
      // After a failure it is unknown how much the printer took, so the link is given up. The next
      // `writeByDevice` finds it closed and connects again, including the password. The password
      // itself is also written through this method, so its failure passes here before
      // `openConnection` handles it.
      logFailure(this.disconnect(id), '断开蓝牙失败 ');
      throw radioFailure(error) ?? new PrintError(i18n.t('_print.sdk.linkLost'));
    }
  }

  /** Registers a printer whose link has opened, starts its notifications and finds its write target. */
  async monitorBroadcast(device: PrinterDevice): Promise<WriteTarget> {
    const { id } = device;
    PrintLogUtl.i(`保存连接设备 ${id}`);
    // The address must be looked up before `saveDevice`, which overwrites the history entry that
    // `getDeviceMac` falls back on.
    const connected = { ...device, mac: await this.getDeviceMac(id) };
    this.saveDevice(connected);
    this.printerConnected(connected);

    let target: WriteTarget = { seviceId: '', characteristicsId: '' };
    // The first characteristic with `Write` becomes the target and ends the search. One that has
    // both properties gets its notifications started first, because that check comes earlier in
    // the loop.
    for (const { service, characteristic, properties } of await bluetooth.le.characteristics(id)) {
      if (properties.includes('Notify')) {
        // Not awaited and not fatal: a printer without working notifications can still print.
        logFailure(bluetooth.le.startNotification(id, { service, characteristic }), '开启通知失败 ');
      }
      if (properties.includes('Write')) {
        target = { seviceId: service, characteristicsId: characteristic };
        break;
      }
    }
    PrintLogUtl.i(`保存服务特征：${id} ${target.seviceId} ${target.characteristicsId}`);
    // Stored even when nothing writable was found. `writeToLink` then fails with its own message,
    // and `openConnection` still recognizes the link as set up.
    this.connectedDeviceServices.set(id, target);
    return target;
  }

  async requestBlePermission(): Promise<boolean> {
    const isGranted = await bluetooth.permissions.requestBluetooth();
    PrintLogUtl.i(isGranted ? '用户同意蓝牙权限' : '用户不同意开启蓝牙权限');
    return isGranted;
  }

  isConnect(deviceId: string): Promise<boolean> {
    return bluetooth.le.isConnected(deviceId);
  }

  /** On Android the id is the address; elsewhere it comes from the advertisement, or from an earlier one. */
  async getDeviceMac(deviceId: string): Promise<string> {
    // An id such as `dc:0d:30:00:00:01` is returned unchanged, in either letter case. An id of
    // another form goes on to the advertisement of the current scan and then to the history; with
    // neither, the result is empty.
    if (MAC_ADDRESS.test(deviceId)) return deviceId;
    return (
      advertisedMac(this.devices.get(deviceId)?.manufacturerData) ||
      (this.historyDevices[deviceId]?.mac ?? '')
    );
  }

  /**
   * Replaces the earlier entry, so a printer that was renamed keeps its latest name. The store
   * isn't awaited, and connecting goes on meanwhile.
   */
  saveDevice({ id, name, mac = '' }: PrinterDevice): void {
    this.historyDevices[id] = { name, mac };
    void storeQuietly(HistoryDevicesKey, this.historyDevices);
  }

  onReply(deviceId: string, listener: (bytes: Uint8Array) => void) {
    // Notifications of all connected printers arrive through one event, so the id picks out those
    // of this printer. The caller has to unsubscribe, as `stopService` doesn't know this listener.
    return bluetooth.le.onNotification(({ id, bytes }) => id === deviceId && listener(bytes));
  }

  /**
   * Keeps the two maps in step, whether one link is lost, a connect fails or the adapter is
   * switched off.
   */
  protected override forgetPrinter(deviceId: string): void {
    super.forgetPrinter(deviceId);
    this.connectedDeviceServices.delete(deviceId);
  }

  private async openLink(deviceId: string): Promise<PrinterDevice> {
    // The inner error only reaches the log as text; `openConnection` turns it into a `PrintError`.
    // The timeout is reported here because the later steps can't tell it from other failures.
    await withTimeout(bluetooth.le.connect(deviceId), CONNECT_TIMEOUT_MS, () => {
      printerLogMd(ConnectState.timeout, deviceId);
      return new Error('连接超时');
    });
    const { leSettleMs } = osRules();
    if (leSettleMs) await sleep(leSettleMs);
    // The record comes from the radio and not from `devices`, which may lack this printer if a new
    // scan has just emptied it.
    const peripheral = (await bluetooth.le.connectedPeripherals()).find(({ id }) => id === deviceId);
    if (!peripheral) throw new Error(`${deviceId} is not among the connected peripherals`);
    const device = recordOf(peripheral);
    // Must happen before `monitorBroadcast`, which reads the manufacturer data from this map to
    // find the address.
    this.devices.set(deviceId, device);
    return device;
  }

  /**
   * Waits for the printer's answer, but no longer than the hard limit. Losing the race doesn't
   * cancel the radio write; the disconnect in `writeToLink` follows.
   */
  private async write(deviceId: string, target: WriteTarget, bytes: Uint8Array): Promise<void> {
    const started = Date.now();
    const warn = () =>
      PrintLogUtl.i(
        `写数据慢: 已等待 ${SLOW_WRITE_MS}ms 仍未收到打印机应答，判定为打印机背压，继续等待至 ${WRITE_TIMEOUT_MS}ms`,
      );
    // Ordinary timers: a background timer can't be cancelled natively, and a bill has hundreds of writes.
    const timers = [setTimeout(warn, SLOW_WRITE_MS)];
    const timeOut = new Promise<never>((_, reject) => {
      timers.push(setTimeout(() => reject(new Error('写数据超时')), WRITE_TIMEOUT_MS));
    });
    const destination = { service: target.seviceId, characteristic: target.characteristicsId };
    try {
      await Promise.race([bluetooth.le.write(deviceId, destination, bytes, true), timeOut]);
    } finally {
      // Needed after success and failure alike. A timer left running would log a slow write that
      // had long finished, or keep hundreds of timers alive during a bill.
      for (const timer of timers) clearTimeout(timer);
    }
    this.lastWriteCostMs = Date.now() - started;
    // Reached by successful writes only. One that takes 3200 ms is reported here, while one that
    // hits the hard limit has already thrown and isn't counted.
    if (this.lastWriteCostMs >= SLOW_WRITE_MS) this.reportSlowWrite(deviceId, bytes.length);
  }

  private reportSlowWrite(deviceId: string, bytes: number): void {
    // Counts over all printers of this transport, not per device.
    this.slowWriteCount += 1;
    const { lastWriteCostMs: costMs, slowWriteCount } = this;
    PrintLogUtl.i(
      `写数据慢: 本次耗时 ${costMs}ms（软阈值 ${SLOW_WRITE_MS}ms），累计慢写 ${slowWriteCount} 次`,
    );
    printMd('slowWrite', {
      deviceId,
      costMs,
      slowWriteCount,
      softWarnMs: SLOW_WRITE_MS,
      hardTimeoutMs: WRITE_TIMEOUT_MS,
      bytes,
    });
  }
}
