/*
 * Opens, keeps and closes the Bluetooth links to printers, both when a user matches one and when a
 * print needs one. Either way leads through `connect`, which starts the SDK before it opens the
 * link; a match gets at most one retry, whereas a print keeps trying until its time runs out.
 * Disconnects pass through one helper that logs errors instead of rejecting. At most one delayed
 * release is pending, and work that needs a link must cancel it first, or the timer would cut that
 * link.
 */
import { i18n } from '@client/base/i18n/i18n';
import { startBackgroundTimer } from '@client/platform/background-timer';
import { bluetooth } from '@client/platform/bluetooth';
import { toError } from '@client/platform/crash-report/toError';
import { deviceInfo } from '@client/platform/device';
import { BTType } from '../sdk/constants';
import { osRules } from '../sdk/osRules';
import { codeOf, PrintCode, PrintError, unavailableError } from '../sdk/PrintError';
import { storeQuietly } from '../sdk/recordStore';
import { sleep, withTimeout } from '../sdk/timers';
import type { PrinterDevice } from '../sdk/types';
import { A80Watch } from './A80Watch';
import { connectErrors } from './connectErrors';
import { disconnectDelay } from './modelRules';
import { type PrintBleState, StoredKey } from './PrintBleState';
import type { PrintReports } from './PrintReports';

const CONNECT_TIMEOUT_MS = 20_000;
const RETRY_PAUSE_MS = 2000;

/** Each match and each print connection has its own flag, which its time-out lowers. */
interface Attempt {
  /**
   * Needed because the time-out only rejects the caller's promise; the work behind it runs on
   * until it reads this flag.
   */
  pleaseRetry: boolean;
}

/** Matches, connects and releases printers. */
export class PrinterConnection {
  readonly a80: A80Watch;
  /**
   * A count rather than a flag, since matches can overlap: when the first of two ends it falls to
   * 1 and `isMatching` stays true.
   */
  private runningMatches = 0;
  /**
   * Undefined while no release is pending.
   */
  private cancelStopTimer?: () => void;

  constructor(
    private readonly state: PrintBleState,
    private readonly reports: PrintReports,
  ) {
    this.a80 = new A80Watch(state);
  }

  get isMatching(): boolean {
    return this.runningMatches > 0;
  }

  /** Connects a found printer once and makes it the matched one. The current type takes its name. */
  async detectBleDevice({ address, name }: Pick<PrinterDevice, 'address' | 'name'>): Promise<void> {
    const { state } = this;
    const attempt = { pleaseRetry: true };
    this.runningMatches += 1;
    this.cancelRelease();
    try {
      await state.startSdk();
      // A printer that is already connected is let go first, so that the match proves a fresh
      // connection.
      if (state.currentConnectBle().some(({ id }) => id === address)) await this.disconnectQuietly(address);
      await withTimeout(this.matchBleDevice(address, attempt), CONNECT_TIMEOUT_MS, () => {
        attempt.pleaseRetry = false;
        return connectErrors.timedOut();
      });
    } catch (error) {
      // Neither disconnect is awaited, so the error reaches the caller at once. The second one
      // concerns the printer matched before, as the state has not changed yet.
      if (osRules().disconnectsAfterFailedMatch) {
        void this.disconnectQuietly(address);
        void this.disConnect();
      }
      throw error;
    } finally {
      this.runningMatches -= 1;
    }

    // Reached only after a successful connection; a failed match leaves the previously matched
    // printer in place.
    state.setCurrMatchBleDeviceID(address);
    state.currentPrintName = name;
    const type = state.currDefaultPrinterType;
    if (type) state.selectDefaultPrinterType({ ...type, printername: name });
    // For BLE in the one-to-many model the connection only served to prove the match and is closed
    // again. Otherwise it stays open and is reported.
    if (state.btType === BTType.BLE && state.bleOne2MoreModel) await this.disConnect();
    else void this.reports.postConnectSuccess();
    state.options.matchedBleDevice?.(type?.id);
  }

  async connect(deviceId: string): Promise<void> {
    const { state } = this;
    await state.startSdk();
    state.logHandle('正在连接....');
    // Taken after the SDK has started, so the measured time covers the connection alone. A failed
    // attempt leaves the previous measurement standing.
    const started = Date.now();
    await state.tavroPrintSvc.connect(deviceId, false);
    state.bleConnectTime = Date.now() - started;
    state.logHandle(`本次连接耗时${state.bleConnectTime}ms`);
    this.a80.addA80FreeObserver();
  }

  /** Connects the matched printer, trying again every 2 s for up to 20 s. */
  connectToDevice(): Promise<void> {
    const attempt = { pleaseRetry: true };
    // The device id is fixed here, so a match made during the retries does not redirect them.
    return withTimeout(
      this.keepConnecting(this.state.currMatchBleDeviceID, attempt),
      CONNECT_TIMEOUT_MS,
      () => {
        attempt.pleaseRetry = false;
        return connectErrors.unreachable();
      },
    );
  }

  /** Disconnects the matched printer. Never rejects. */
  async disConnect(): Promise<void> {
    this.state.logHandle('disConnect');
    await this.disconnectQuietly(this.state.currMatchBleDeviceID);
    this.a80.reset();
  }

  /** Disconnects the printer with that name, device id or MAC address; without a key, all of them. Never rejects. */
  async disConnectByDevice(key = ''): Promise<void> {
    const { state } = this;
    const connected = state.currentConnectBle();
    state.logHandle(`disConnectByDevice${key}连接中${JSON.stringify(connected)}`);
    // With no open link the key is not consulted: a connection still being made is ended, or else
    // the matched printer is disconnected.
    if (!connected.length) {
      const { connectingDeviceId } = state.tavroPrintSvc.communicateSvc;
      state.logHandle(`----断开蓝牙--${connectingDeviceId}`);
      if (!connectingDeviceId) state.logHandle(`----断开111蓝牙--${state.currMatchBleDeviceID}`);
      await this.disconnectQuietly(connectingDeviceId || state.currMatchBleDeviceID);
    } else if (key) {
      // A key that fits no connected printer yields undefined, for which the helper does nothing.
      await this.disconnectQuietly(connected.find(({ name, id, mac }) => [name, id, mac].includes(key))?.id);
    } else {
      await Promise.all(connected.map(({ id }) => this.disconnectQuietly(id)));
    }
    if (!key) this.a80.reset();
  }

  /** Releases the printers after the current model's delay; in the one-to-one model only with `force`. */
  backgroundDisConnect(force = false): void {
    const { currDefaultPrinterType: type, disConnectDelayConfig, bleOne2MoreModel } = this.state;
    const delay = disconnectDelay(type?.id, disConnectDelayConfig);
    this.state.logHandle(`当前设备：${JSON.stringify(type)} 延时断开时间 ${delay}`);
    // Returns before cancelling, so a release that is already pending keeps its timer.
    if (!bleOne2MoreModel && !force) return;
    this.cancelRelease();
    // A delay of zero, or none, releases the printers immediately.
    if (delay) this.cancelStopTimer = startBackgroundTimer(() => void this.disConnectByDevice(), delay);
    else void this.disConnectByDevice();
  }

  /**
   * Can be called at any time; without a pending release it does nothing.
   */
  cancelRelease(): void {
    this.cancelStopTimer?.();
    this.cancelStopTimer = undefined;
  }

  /** In the one-to-one model this connects the matched printer, and rejects if that fails. */
  async setBleOne2MoreModel(isOneToMany = true): Promise<void> {
    const { state } = this;
    // Set and stored before the connection is tried, so the chosen model stands even if connecting
    // then fails.
    state.bleOne2MoreModel = isOneToMany;
    void storeQuietly(StoredKey.connectModel, isOneToMany ? '1' : '0');
    if (!state.currMatchBleDeviceID) return;
    this.cancelRelease();
    await (isOneToMany ? this.disConnect() : this.connect(state.currMatchBleDeviceID));
  }

  /** Rejects if this device has no Bluetooth, or lacks a permission that the system asks for before printing. */
  async checkPermission(): Promise<void> {
    if (!bluetooth.isAvailable) throw unavailableError();
    const { asksBeforePrintFrom } = osRules();
    // Only the major version counts: with a threshold of 12, "11.4" becomes 11 and returns without
    // asking, while "12.1" becomes 12 and asks. A system without a threshold is never asked here.
    if (!asksBeforePrintFrom || Number.parseInt(deviceInfo.systemVersion, 10) < asksBeforePrintFrom) return;
    if (await bluetooth.permissions.requestBluetooth().catch(() => false)) return;
    throw new PrintError(i18n.t('_print.connect.needsBluetooth', { app: this.state.getApplicationName() }));
  }

  private async matchBleDevice(deviceId: string, attempt: Attempt, isRetry = false): Promise<void> {
    try {
      await this.connect(deviceId);
    } catch (error) {
      this.state.logHandle(`蓝牙连接失败${toError(error).message}`);
      const code = codeOf(error);
      // The check for undefined matters: where the system names no code to retry, an error without
      // a code would otherwise equal it and be retried.
      const isTransient = code !== undefined && code === osRules().retriedMatchCode;
      // Whatever the cause, the caller sees the same match error. `isRetry` limits a match to two
      // attempts.
      if (isRetry || !attempt.pleaseRetry || !isTransient) throw connectErrors.matchFailed();
      this.state.logHandle('重试匹配一次');
      return this.matchBleDevice(deviceId, attempt, true);
    }
    // The user has been told that this match timed out.
    if (!attempt.pleaseRetry) await this.disconnectQuietly(deviceId);
  }

  private async keepConnecting(deviceId: string, attempt: Attempt): Promise<void> {
    // If each attempt fails after 1 s, attempts start at 0, 3, 6 and so on up to 18 s; the flag
    // falls at 20 s and the loop ends after its pause at 21 s. It then resolves, unnoticed, as the
    // caller has already been rejected.
    while (attempt.pleaseRetry) {
      try {
        // Without `await` the rejection would skip the catch below and end the retries.
        return await this.connect(deviceId);
      } catch (error) {
        const code = codeOf(error);
        // These three conditions will not pass by waiting, so they end the loop at once; any other
        // error leads to another attempt.
        if (code === PrintCode.noPermission) throw connectErrors.noPermission();
        if (code === PrintCode.adapterOff) throw connectErrors.adapterOff();
        if (code === PrintCode.unavailable) throw error;
      }
      await sleep(RETRY_PAUSE_MS);
    }
  }

  /**
   * Without an id it does nothing, so callers need not check whether a printer is matched.
   */
  private async disconnectQuietly(deviceId?: string): Promise<void> {
    try {
      if (deviceId) await this.state.tavroPrintSvc.disconnect(deviceId);
    } catch (error) {
      this.state.logHandle(`断开蓝牙 error--${toError(error).message}`);
    }
  }
}
