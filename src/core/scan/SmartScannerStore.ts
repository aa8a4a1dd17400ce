import { onGlobalDataClear, singleton } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { i18n } from '@client/base/i18n/i18n';
import { loadStored } from '@client/base/storage/loadStored';
import { localStorage } from '@client/base/storage/localStorage';
import { recordOf } from '@client/base/storage/shapes';
import { bluetooth } from '@client/platform/bluetooth';
import type { Unsubscribe } from '@client/platform/Listeners';
import { smartScannerModule } from '@client/platform/smart-scanner';
import { tellScan, waitingScreens } from '@client/vek-component/scan/scanChannel';
import { action, makeObservable, observable } from 'mobx';
import { UserStore } from '@/core/session/UserStore';

export interface SmartScanner {
  mac: string;
  name?: string;
}

const RETRY_MS = 2000;
const LAST_SCANNER_KEY = 'lastSmartScanner';

/** The connection to the shop's Bluetooth barcode scanner. It ends with the session. */
@singleton()
export class SmartScannerStore {
  /** The scanner that was last asked to connect. */
  @observable.ref scanner?: SmartScanner;
  @observable.ref currConnScanner?: SmartScanner;
  @observable isConnecting = false;

  /** Counts connects and disconnects, so that an overtaken attempt changes nothing. */
  private attempt = 0;
  private observers = 0;
  /** Set while a lost scanner is awaited. */
  private retry?: ReturnType<typeof setTimeout>;

  constructor(readonly userStore: UserStore) {
    makeObservable(this);
    const stopWatching = smartScannerModule.onLost((mac) => {
      if (mac !== this.currConnScanner?.mac) return;
      this.setState({ currConnScanner: undefined });
      this.awaitScanner();
    });
    // A page of the kits can't observe this store. It waits for scans with `usePDAScan` alone.
    const stopCodes = smartScannerModule.onCode((code) => {
      if (!this.observers) tellScan(code, true);
    });
    const stopListening = onGlobalDataClear(() => {
      stopListening();
      stopWatching();
      stopCodes();
      this.release();
    });
  }

  /** Reports a failure itself. */
  async connectScanner(target: SmartScanner): Promise<void> {
    if (!(await bluetooth.permissions.requestBluetooth()))
      return alertHelper.alert(i18n.t('allowBluetoothForScanner'));
    if (this.scanner && this.scanner.mac !== target.mac) await this.release();
    await this.connect(target).catch((error) => {
      kwlog(`connectScanner error: ${error}`);
      alertHelper.alert(i18n.t('_scan.connectFailed'));
    });
  }

  /** Also forgets the scanner, so that it is not reconnected. */
  async disconnectScanner(): Promise<void> {
    await Promise.all([this.release(), localStorage.remove({ key: LAST_SCANNER_KEY })]);
  }

  /**
   * Calls `handler` with each code. Codes without a handler go to `tellScan`. A page that starts to listen also reconnects
   * the scanner used last.
   */
  addObserver(handler: (code: string) => void): Unsubscribe {
    this.reconnect();
    const stop = smartScannerModule.onCode(handler);
    this.observers += 1;
    return () => {
      stop();
      this.observers -= 1;
    };
  }

  removeObserver(handle: Unsubscribe): void {
    handle();
  }

  /** Asks for no permission and shows no failure: the scanner is often just switched off. */
  async reconnect(): Promise<void> {
    if (!bluetooth.isAvailable) return;
    const { attempt } = this;
    const last = await loadStored(LAST_SCANNER_KEY, recordOf<SmartScanner>());
    if (!last || this.currConnScanner || this.isConnecting || attempt !== this.attempt) return;
    await this.connect(last).catch((error) => kwlog(`reconnect scanner error: ${error}`));
  }

  /** Scanners fall asleep, and the next press of their trigger wakes them. A page that waits for scans must hear it. */
  private awaitScanner() {
    clearTimeout(this.retry);
    this.retry = setTimeout(async () => {
      if (waitingScreens.get()) await this.reconnect();
      if (this.retry && !this.currConnScanner) this.awaitScanner();
    }, RETRY_MS);
  }

  private async connect(target: SmartScanner): Promise<void> {
    const attempt = ++this.attempt;
    this.setState({ scanner: target, isConnecting: true });
    try {
      await smartScannerModule.connetWithDeviceId(target.mac);
    } catch (error) {
      if (attempt !== this.attempt) return;
      this.setState({ isConnecting: false, currConnScanner: undefined });
      throw error;
    }
    if (attempt === this.attempt) {
      this.setState({ isConnecting: false, currConnScanner: target });
      await localStorage.save({ key: LAST_SCANNER_KEY, data: target });
    } else if (this.scanner?.mac !== target.mac) await smartScannerModule.disConnectDeviceId(target.mac);
  }

  private async release(): Promise<void> {
    const { scanner } = this;
    this.attempt += 1;
    clearTimeout(this.retry);
    this.retry = undefined;
    this.setState({ scanner: undefined, currConnScanner: undefined, isConnecting: false });
    if (!scanner) return;
    await smartScannerModule
      .disConnectDeviceId(scanner.mac)
      .catch((error) => kwlog(`disconnect scanner error: ${error}`));
  }

  @action private setState(
    state: Partial<Pick<SmartScannerStore, 'scanner' | 'currConnScanner' | 'isConnecting'>>,
  ) {
    Object.assign(this, state);
  }
}
