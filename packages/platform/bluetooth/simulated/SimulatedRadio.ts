/*
 * Runs scans and links for one radio of a simulated phone and reports them through listener lists
 * that the subclasses expose. A scan is a set of timers, one per device and one for its end.
 * `open` stores a device in `links` and hands it a link object, through which the device delivers
 * data or drops the connection. `close` undoes this and also releases a connect that is still
 * waiting for an answer.
 */
import { Listeners } from '../../Listeners';
import { BluetoothError } from '../BluetoothError';
import type { DeviceData } from '../types';
import type { SimulatedDevice } from './SimulatedDevice';

export interface SimulatedPhone {
  readonly devices: readonly SimulatedDevice[];
  readonly isEnabled: boolean;
  promptToEnable(): boolean;
  /** Throws without the permission or with the adapter off. */
  assertReady(): void;
}

/** The time between two devices that a scan finds. */
const FIND_INTERVAL_MS = 20;

const delay = (milliseconds: number) =>
  milliseconds ? new Promise((resolve) => setTimeout(resolve, milliseconds)) : undefined;

/** Scans and links, which work alike on both radios. */
export abstract class SimulatedRadio {
  /** How many scans were started. */
  scanCount = 0;
  protected readonly found = new Listeners<SimulatedDevice>();
  protected readonly scanEnded = new Listeners();
  protected readonly lost = new Listeners<string>();
  protected readonly data = new Listeners<DeviceData>();
  protected readonly enabledChanged = new Listeners<boolean>();
  protected readonly links = new Map<string, SimulatedDevice>();
  /**
   * By device id, the function that wakes a connect to a device that never answers.
   */
  private readonly pendingConnects = new Map<string, () => void>();
  private scanTimers: ReturnType<typeof setTimeout>[] = [];

  constructor(
    protected readonly phone: SimulatedPhone,
    private readonly radio: 'classic' | 'le',
  ) {}

  get isScanning(): boolean {
    return this.scanTimers.length > 0;
  }

  reset(): void {
    // Listeners go first, so that the scan ended by `closeAll` is not reported to them.
    for (const listeners of [this.found, this.scanEnded, this.lost, this.data, this.enabledChanged]) {
      listeners.clear();
    }
    this.closeAll();
    this.pendingConnects.clear();
    this.scanCount = 0;
  }

  adapterChanged(): void {
    // Links end here without a `lost` event; a running scan still reports its end, before the new
    // adapter state.
    if (!this.phone.isEnabled) this.closeAll();
    this.enabledChanged.emit(this.phone.isEnabled);
  }

  async isConnected(id: string): Promise<boolean> {
    return this.links.has(id);
  }

  protected get devices(): SimulatedDevice[] {
    return this.phone.devices.filter(({ radios }) => radios.includes(this.radio));
  }

  protected beginScan(milliseconds: number): void {
    // A running scan is ended first, so its listeners hear `scanEnded` before the new one begins.
    this.endScan();
    this.scanCount += 1;
    // The third device is found after 60 ms, if it is on at that moment. The end timer keeps the
    // list filled even with no devices in range, which `isScanning` relies on.
    this.scanTimers = [
      ...this.devices.map((device, index) =>
        setTimeout(() => device.isOn && this.found.emit(device), (index + 1) * FIND_INTERVAL_MS),
      ),
      setTimeout(() => this.endScan(), milliseconds),
    ];
  }

  protected endScan(): void {
    if (!this.isScanning) return;
    for (const timer of this.scanTimers) clearTimeout(timer);
    this.scanTimers = [];
    this.scanEnded.emit();
  }

  protected async open(id: string): Promise<SimulatedDevice> {
    this.phone.assertReady();
    const device = this.devices.find((each) => each.id === id);
    if (device && this.links.has(id)) return device;
    // `close` resolves this wait. The check below then fails on `neverAnswers`, so a cancelled
    // connect rejects with `connectFailed`.
    if (device?.neverAnswers) await new Promise<void>((cancel) => this.pendingConnects.set(id, cancel));
    await delay(device?.connectDelayMs ?? 0);
    // Checked after the delay, so a device switched off meanwhile also refuses.
    if (!device?.isOn || device.isTaken || device.neverAnswers) {
      throw new BluetoothError('connectFailed', `Connection to ${id} failed`);
    }
    this.links.set(id, device);
    device.opened({ deliver: (bytes) => this.deliver({ id, bytes }), drop: () => this.close(id) });
    return device;
  }

  protected close(id: string): boolean {
    this.pendingConnects.get(id)?.();
    this.pendingConnects.delete(id);
    this.links.get(id)?.closed();
    const wasOpen = this.links.delete(id);
    // Cancelling a pending connect closes no link and therefore emits nothing.
    if (wasOpen) this.lost.emit(id);
    return wasOpen;
  }

  protected linked(id: string): SimulatedDevice {
    this.phone.assertReady();
    const device = this.links.get(id);
    if (!device) throw new BluetoothError('notConnected', `Not connected to ${id}`);
    return device;
  }

  protected async transmit(id: string, bytes: Uint8Array): Promise<void> {
    await delay(this.linked(id).writeDelayMs);
    // Looked up again, because the link may have ended during the delay; the write then rejects
    // instead of reaching the device.
    this.linked(id).receive(bytes);
  }

  protected deliver(data: DeviceData): void {
    this.data.emit(data);
  }

  private closeAll(): void {
    this.endScan();
    for (const device of this.links.values()) device.closed();
    this.links.clear();
  }
}
