/*
 * Searches for Bluetooth devices and publishes the list, the busy state and a problem text for the
 * page to observe. `search` asks for the permissions in turn, adds the paired devices first and
 * then those that a discovery finds. `stop` ends a running discovery, or keeps one from starting.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { bluetooth } from '@client/platform/bluetooth';
import type { ClassicDevice } from '@client/platform/bluetooth/types';
import { action, makeObservable, observable, runInAction } from 'mobx';
import type { SmartScanner } from '@/core/scan/SmartScannerStore';

/** The Bluetooth devices in range. They do not say whether they are scanners, so all named ones are listed. */
@injectable()
export class ScannerSearchStore {
  /**
   * Only replacing the array is observed, so `add` builds a new one instead of pushing.
   */
  @observable.ref devices: readonly SmartScanner[] = [];
  @observable isSearching = false;
  /** Why the search cannot work, or finds only paired devices. */
  @observable problem?: string;

  /**
   * Remembers a `stop` that comes while the permission prompts are still open, when there is no
   * discovery to cancel yet.
   */
  private isWanted = false;

  constructor() {
    makeObservable(this);
  }

  async search(): Promise<void> {
    if (this.isSearching) return;
    this.isWanted = true;
    runInAction(() => {
      this.isSearching = true;
      this.problem = undefined;
    });
    // A rejection becomes a message here, so the busy state is reset after a failure too.
    const problem = await this.findDevices().catch((error) => {
      kwlog(`search scanners error: ${error}`);
      return i18n.t('loadFailedRetry');
    });
    runInAction(() => {
      this.isSearching = false;
      this.problem = problem;
    });
  }

  /** A running discovery makes connecting slow. */
  async stop(): Promise<void> {
    this.isWanted = false;
    if (!this.isSearching) return;
    await bluetooth.classic.cancelDiscovery().catch((error) => kwlog(`cancelDiscovery error: ${error}`));
  }

  /** Resolves with the problem, if there is one. */
  private async findDevices(): Promise<string | undefined> {
    const { permissions, classic } = bluetooth;
    if (!(await permissions.requestBluetooth())) return i18n.t('allowBluetoothForScanner');
    if (!(await classic.isEnabled()) && !(await classic.requestEnable()))
      return i18n.t('_scan.turnOnBluetooth');
    // Listed before location is requested, so paired devices stay available when it is refused.
    for (const device of await classic.bondedDevices()) this.add(device);
    if (!(await permissions.requestLocation()) || !(await permissions.isLocationOn()))
      return i18n.t('turnOnLocationAndRetry');
    if (!this.isWanted) return undefined;
    const unsubscribe = classic.onDeviceFound((device) => this.add(device));
    // Unsubscribes after success, failure or cancellation alike.
    await classic.discover().finally(unsubscribe);
    return undefined;
  }

  /**
   * Skips nameless devices and known addresses: a paired device that is discovered again appears
   * once.
   */
  @action private add({ id: mac, name }: ClassicDevice) {
    if (name && !this.devices.some((device) => device.mac === mac))
      this.devices = [...this.devices, { mac, name }];
  }
}
